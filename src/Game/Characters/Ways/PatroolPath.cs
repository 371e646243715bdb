using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// One round for several people: the objects right below it are its places, in their order. For people with a name; whoever is
/// made anew by a load has his round from his template. For makers of levels: see PartsYard.
/// </summary>
public sealed class PatroolPath : Component
{
    [Authored] private List<BaseScript> aiToPatrol = new();

    protected override void OnCreated()
    {
        var points = new Transform[Transform.ChildCount];
        for (int i = 0; i < points.Length; i++)
        {
            points[i] = Transform.GetChild(i);
        }

        foreach (BaseScript mind in aiToPatrol)
        {
            if (mind != null)
            {
                mind.patrolNodes = points;
            }
        }
    }
}
