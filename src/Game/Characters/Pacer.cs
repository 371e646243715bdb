using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Walks a body from point to point without end, on whatever ground lies there, and turns it on the spot at each: to look at
/// bodies and their clips in a yard.
/// </summary>
public sealed class Pacer : Component
{
    /// <summary>Degrees a second.</summary>
    private const float TurnSpeed = 140f;

    [Authored] private List<Vector3> way = new();
    [Authored] private float speed = 1.4f;

    /// <summary>The parameter of the animator that wants to know the speed.</summary>
    [Authored] private string speedKey = "Forward";

    private Animator? animator;
    private int next;

    protected override void OnStarted() => animator = Entity.GetInChildren<Animator>();

    protected override void OnFrame()
    {
        if (way.Count == 0 || Time.Frame <= 0f)
        {
            return;
        }

        Vector3 missing = (way[next] - Transform.Position) with { Y = 0f };
        if (missing.Length() < 0.1f)
        {
            next = (next + 1) % way.Count;
            return;
        }

        float heading = Transform.EulerAngles.Y;
        float turn = Angles.Difference(heading, MathF.Atan2(missing.X, missing.Z) * 180f / MathF.PI);
        float step = Math.Clamp(turn, -TurnSpeed * Time.Frame, TurnSpeed * Time.Frame);
        Transform.EulerAngles = new Vector3(0f, heading + step, 0f);
        bool isAhead = MathF.Abs(turn) < 40f;
        animator!.SetFloat(speedKey, isAhead ? speed : 0f, 0.15f, Time.Frame);
        if (isAhead)
        {
            Vector3 place = Transform.Position + (Transform.Forward * MathF.Min(speed * Time.Frame, missing.Length()));
            Vector3 above = place + (Vector3.UnitY * 0.6f);
            bool hasGround = Physics.RayCast(above, -Vector3.UnitY, 1.5f, out CastHit hit, 1, TriggerRule.Ignore);
            Transform.Position = hasGround ? hit.Point : place;
        }
    }
}
