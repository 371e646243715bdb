using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Moves the walker over the model as a hand would: hop by hop, a little to the left and to the right.</summary>
public sealed class WalkerHop : Component
{
    [Authored] private float length = 0.55f;
    [Authored] private float height = 0.14f;

    /// <summary>Degrees to either side.</summary>
    [Authored] private float tilt = 5f;

    private Vector3 last;
    private float way;

    protected override void OnEnabled() => last = Transform.Parent!.Position;

    protected override void OnLate()
    {
        Vector3 place = Transform.Parent!.Position;
        float step = Vector3.Distance(place, last) / length;
        last = place;

        // A figure that stops comes down at once.
        float before = way;
        way = step < 0.002f ? MathF.Round(way) : way + MathF.Min(step, 0.5f);
        if (MathF.Floor(way) > MathF.Floor(before))
        {
            Entity.Get<GlobalMapCharacterFootstepPlayer>()?.OnPlayFootstep();
        }

        float rise = MathF.Abs(MathF.Sin(way * MathF.PI));
        float side = MathF.Floor(way) % 2f == 0f ? 1f : -1f;
        Transform.LocalPosition = new Vector3(0f, rise * height, 0f);
        Transform.LocalRotation = Angles.ToRotation(new Vector3(0f, 0f, side * tilt * rise));
    }
}
