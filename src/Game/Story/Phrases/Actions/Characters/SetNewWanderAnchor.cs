using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>A character lives about an object of the level from now on: he walks there, and goes on with his life.</summary>
[Phrase("{npc} lives about {anchor}")]
[Phrase("live about {anchor}")]
public sealed class SetNewWanderAnchor : CharacterAction
{
    [Authored] private SceneObjectReference anchor = new();

    protected override string NoMind => NotFound;

    protected override void Act(BaseScript mind)
    {
        PeacefulBehaviour? peace = FindPeace(mind, NotFound);
        if (peace != null)
        {
            peace.wanderBehaviour?.SetNewWanterTarget(anchor);
        }
    }
}
