using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// A place behind something: who crouches there isn't seen, and from the sight point he can fire. It stands half a metre above
/// the ground, or any tuft of grass would count as cover, and behind something 0.9 to 1.1 m high. Nodes keep 1.1 m apart.
/// </summary>
public sealed class CoverNodeScript : Component
{
    /// <summary>Where one fires from, by the node's axes: forward, up, right.</summary>
    public Vector3 SightNodeOffSet = new(0f, 0.95f, 0f);

    /// <summary>What hides somebody; what blocks sight in the level, where nothing is authored.</summary>
    public LayerMask layerMask;
    public bool isActive = true;

    /// <summary>Open to the side that the wall isn't on.</summary>
    public bool isAdvancedCover = true;

    /// <summary>Degrees round the wall's direction from which on an enemy is on the open side.</summary>
    public float angleForAdvancedCover = 100f;
    public bool shouldAutoChooseDirection = true;

    /// <summary>The direction from the node to its wall.</summary>
    public Vector3 advancedCoverDirection = Vector3.UnitZ;

    private const float FarthestWall = 50f;

    /// <summary>Whether a fighter has taken this cover.</summary>
    public bool occupied { get; set; }

    public Vector3 myPosition { get; private set; }

    public Vector3 sightNodePosition { get; private set; }

    /// <summary>To which side of the wall one fires: −1, 0 over it, 1.</summary>
    public int faceDir { get; private set; }

    /// <summary>Whether the cover hides a fighter from this position and lets him fire at it.</summary>
    public bool ValidCoverCheck(Vector3 targetPos)
    {
        return isActive && IsBlocked(myPosition, targetPos) && !IsBlocked(sightNodePosition, targetPos);
    }

    /// <summary>Whether the cover still hides a fighter from this position.</summary>
    public bool CheckForSafety(Vector3 targetPos)
    {
        bool isOpen = isAdvancedCover
            && Angles.Between(advancedCoverDirection, sightNodePosition - targetPos) <= angleForAdvancedCover * 0.5f;
        return !isOpen && IsBlocked(myPosition, targetPos);
    }

    public void ActivateNode(float t) => StartRoutine(EnableThisNode(t));

    public void DeActivateNode() => isActive = false;

    protected override void OnStarted()
    {
        ControllerScript? register = ControllerScript.CurrentController;
        if (register == null)
        {
            return;
        }

        layerMask = layerMask == LayerMask.None ? register.GetLayerMask : layerMask;
        myPosition = Transform.Position;
        sightNodePosition = myPosition + (Transform.Forward * SightNodeOffSet.X) + (Transform.Up * SightNodeOffSet.Y)
            + (Transform.Right * SightNodeOffSet.Z);
        if (shouldAutoChooseDirection)
        {
            AutoSetCoverDirection();
        }

        Vector3 aside = new(advancedCoverDirection.Z, 0f, -advancedCoverDirection.X);
        faceDir = (int)MathF.Round(Vector3.Dot((sightNodePosition - myPosition) with { Y = 0f }, aside));
        register.RegisterCover(this);
    }

    protected override void OnRemoved() => ControllerScript.CurrentController.IfExists()?.UnregisterCover(this);

    private void AutoSetCoverDirection()
    {
        float closest = FarthestWall;
        ReadOnlySpan<Vector3> axes = [Transform.Right, -Transform.Right, -Transform.Forward, Transform.Forward];
        foreach (Vector3 axis in axes)
        {
            if (Physics.RayCast(myPosition, axis, closest, out CastHit hit, layerMask, TriggerRule.Ignore))
            {
                closest = hit.Distance;
                advancedCoverDirection = axis;
            }
        }
    }

    private bool IsBlocked(Vector3 place, Vector3 enemy) => CoverLine.IsBlocked(place, enemy, layerMask);

    private IEnumerator<Wait> EnableThisNode(float t)
    {
        yield return Wait.Seconds(t);
        isActive = true;
    }
}
