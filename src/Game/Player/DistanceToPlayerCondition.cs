/*
 * Compares the straight-line distance between the player and this object with the authored range
 * and flips the result when inverse is set; without a player it is false, even when inverse is
 * set.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public sealed class DistanceToPlayerCondition : ConditionBehaviour
{
    /// <summary>Holds outside the range instead.</summary>
    [Authored] private bool inverse;
    [Authored] private RangedFloat distance = new(0f, 500f, 0f, 500f);

    public override int Complexity => 50;

    public override bool IsSatisfied
    {
        get
        {
            Player? player = Player.Instance;
            return player != null && distance.IsInValueRange(
                Vector3.Distance(player.Transform.Position, Transform.Position)) != inverse;
        }
    }
}
