using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Gives a captain the squad that a level has for him. For people with a name: whoever is made anew by a load is in no squad. For
/// makers of levels: see PartsYard.
/// </summary>
public sealed class SquadMemberSetter : Component
{
    [Authored] private CaptainScript? captain;
    [Authored] private FormationFollower[] squadMembers = [];

    protected override void OnCreated()
    {
        if (captain != null)
        {
            captain.squadMembers = squadMembers;
        }
    }
}
