using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// The grenade that a person throws. It stays in his hand until it is told where to fly, warns those near it once it lies there,
/// and leaves its blast behind.
/// </summary>
public sealed class GrenadeScript : Component
{
    [Authored] private float timeTilExplode = 3f;

    /// <summary>Takes its place when it goes off.</summary>
    [Authored] private Entity? explosion;

    /// <summary>Who is nearer than this runs, and as far again as the buffer says.</summary>
    [Authored] private float warningRadius = 7f;
    [Authored] private float runAwayBuffer = 3f;

    /// <summary>Seconds in which nobody has understood yet what has come flying.</summary>
    [Authored] private float timeUntilWarningCanBeGiven = 1f;

    /// <summary>Layers of what hides the grenade from people.</summary>
    [Authored] private LayerMask layerMask;

    private bool hasTouched;
    private bool canBeWarnedYet;
    private bool warned;

    /// <summary>Throws it in the arc that comes down at a place.</summary>
    public void SetTarget(Vector3 pos)
    {
        if (Entity.Get<RigidBody>() is not { } body)
        {
            return;
        }

        body.IsKinematic = false;
        body.UseGravity = true;
        Vector3 way = pos - Transform.Position;
        Vector3 level = way with { Y = 0f };
        float distance = level.Length();
        float seconds = MathF.Sqrt(MathF.Max(0f, (distance - way.Y) / (Physics.Gravity.Y * -0.5f)));
        if (distance > 0f && seconds > 0f)
        {
            // As fast upwards as ahead: 45°.
            Transform.Rotation = Angles.Look(level);
            float speed = distance / seconds;
            body.AddImpulse(((level / distance) + Vector3.UnitY) * (speed * body.Mass));
        }

        StartRoutine(Burn());
        StartRoutine(AwaitWarning());
    }

    protected override void OnCreated()
    {
        if (Entity.Get<RigidBody>() is { } body)
        {
            body.UseGravity = false;
        }
    }

    protected override void OnContact(in Contact contact)
    {
        hasTouched = true;
        WarnOthers();
    }

    private IEnumerator<Wait> Burn()
    {
        yield return Wait.Seconds(timeTilExplode);
        if (explosion != null)
        {
            explosion.Copy(Transform.Position, Transform.Rotation);
        }
        else
        {
            Log.Warning("No explosion object assigned to grenade!", this);
        }

        Objects.Destroy(Entity);
    }

    /// <summary>A grenade that lies still reports no new contacts, so the warning has to be awaited here.</summary>
    private IEnumerator<Wait> AwaitWarning()
    {
        yield return Wait.Seconds(timeUntilWarningCanBeGiven);
        canBeWarnedYet = true;
        WarnOthers();
    }

    private void WarnOthers()
    {
        ControllerScript? controller = ControllerScript.CurrentController;
        if (warned || !canBeWarnedYet || !hasTouched || controller == null)
        {
            return;
        }

        warned = true;
        for (int i = 0; i < controller.currentTargets.Count; i++)
        {
            Target other = controller.currentTargets[i];
            if (other.transform != null
                && Vector3.DistanceSquared(other.transform.Position, Transform.Position) < warningRadius * warningRadius
                && !Physics.LineCast(Transform.Position, other.transform.Position, out _, layerMask, TriggerRule.Ignore))
            {
                other.targetScript.WarnOfGrenade(Transform, warningRadius + runAwayBuffer);
            }
        }
    }
}
