using Emberwold.Engine;

namespace Emberwold;

/// <summary>A place where the player arrives in a level, for every <see cref="Transfer"/> with the same tag.</summary>
public sealed class EntryPoint : Component
{
    [Authored, GivesName("arrival", IsOfLevel = true)] private string tag = "";

    public string Tag => tag;
}
