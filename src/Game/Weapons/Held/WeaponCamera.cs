using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Draws the weapon in hand over the world, so that no wall cuts it, with an angle of its own: hands look right at 46°, whatever
/// the player sees of the world.
/// </summary>
public sealed class WeaponCamera : Singleton<WeaponCamera>
{
    [Authored] private LayerMask mask;
    [Authored] private float fieldOfView = 46f;

    private Camera view = null!;
    private Camera world = null!;
    private float usualWorld;

    public bool ShouldRenderWeapon => view.CullingMask != LayerMask.None;

    /// <summary>Shows or hides weapon and hands, which aren't seen through a telescope.</summary>
    public void SetWeaponRenderingState(bool visible) => view.CullingMask = visible ? mask : LayerMask.None;

    /// <summary>
    /// Where something has to be to be seen where this camera shows it: what leaves the weapon is drawn by the world's.
    /// </summary>
    public Vector3 FindInWorld(Vector3 place)
    {
        const float HalfDegree = MathF.PI / 360f;
        float wider = MathF.Tan(world.FieldOfView * HalfDegree) / MathF.Tan(view.FieldOfView * HalfDegree);
        Vector3 seen = Transform.PointToLocal(place);
        return Transform.PointToWorld(seen with { X = seen.X * wider, Y = seen.Y * wider });
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        view = Entity.Get<Camera>()!;
        world = Transform.Parent!.Entity.Get<Camera>()!;
        usualWorld = world.FieldOfView;
    }

    /// <summary>The world's picture may get another texture at any time.</summary>
    protected override void OnLate()
    {
        view.Target = world.Target;
        view.Aspect = world.Aspect;
        view.FieldOfView = fieldOfView * world.FieldOfView / usualWorld;
    }
}
