using Emberwold.Engine;

namespace Emberwold;

/// <summary>How far one line of a quest's checklist has come.</summary>
public sealed class QuestPartStateVariable : WorldMachineDatabaseVariable
{
    [Authored] private QuestPartState state;

    public QuestPartState State
    {
        get => state;
        set => state = value;
    }

    internal override WorldMachineDatabaseVariable Copy() => new QuestPartStateVariable { state = state };
}
