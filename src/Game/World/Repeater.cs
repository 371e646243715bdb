using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Shows a template again and again, as yards need it: where it stands itself or, with a reach, wherever a ray from there meets
/// something, turned along the surface's normal.
/// </summary>
public sealed class Repeater : Component
{
    [Authored] private Entity? template;

    /// <summary>Seconds from one to the next.</summary>
    [Authored] private Vector2 pause = new(1f, 1f);

    /// <summary>Seconds after which each goes.</summary>
    [Authored] private float life = 4f;

    /// <summary>Metres; 0 for no ray.</summary>
    [Authored] private float reach;

    /// <summary>Degrees by which a ray strays at most.</summary>
    [Authored] private float spread = 5f;

    private float _wait;

    protected override void OnStarted()
    {
        if (template != null)
        {
            World.Current.GetSystem<Drawing>().WarmUp(template!);
        }
    }

    protected override void OnFrame()
    {
        _wait -= World.Current.Clock.Frame;
        if (_wait > 0f || template == null)
        {
            return;
        }

        _wait = Chance.Between(pause.X, pause.Y);
        if (reach <= 0f)
        {
            Show(Transform.Position, Transform.Rotation, null);
            return;
        }

        var stray = new Vector3(Chance.Between(-spread, spread), Chance.Between(-spread, spread), 0f);
        Vector3 way = Vector3.Transform(Vector3.UnitZ, Transform.Rotation * Angles.ToRotation(stray));
        if (Physics.RayCast(Transform.Position, way, reach, out CastHit hit, Physics.SeenLayers, TriggerRule.Ignore))
        {
            Show(hit.Point, Angles.Look(hit.Normal), hit.Collider.Transform);
        }
    }

    private void Show(Vector3 place, Quaternion rotation, Transform? on)
    {
        Entity shown = template!.Copy(place, rotation);
        if (on != null)
        {
            shown.Transform.SetParent(on);
        }

        Objects.Destroy(shown, life);
    }
}
