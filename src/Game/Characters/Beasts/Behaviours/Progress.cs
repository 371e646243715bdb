using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Notices that somebody who walks gets no farther: nobody stands before a fence for good.</summary>
public sealed class Progress
{
    private const float Patience = 2.5f;
    private const float Step = 0.4f;

    private Vector3 place;
    private double since;

    public void Begin(Vector3 position) => (place, since) = (position, Time.Now);

    public bool IsStuck(Vector3 position)
    {
        if (Vector3.DistanceSquared(position, place) > Step * Step)
        {
            Begin(position);
        }

        return Time.Now - since > Patience;
    }
}
