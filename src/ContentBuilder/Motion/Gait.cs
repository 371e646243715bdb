using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A cycle of walking or running in one direction. Feet are planned on the ground first: while one is down, it moves back at
/// exactly the body's speed. Hips, trunk and arms follow from that.
/// </summary>
internal sealed class Gait
{
    /// <summary>Metres a second for which the tables below are written.</summary>
    private static readonly float[] s_speeds = [0.9f, 1.5f, 3f, 4f, 5f, 6f];

    private readonly float _speed;
    private readonly float _grounded;
    private readonly float _angle;
    private readonly Vector3 _way;
    private readonly bool _goesBack;
    private readonly float _run;
    private readonly float _forward;
    private readonly float _hipsYaw;
    private readonly float _bob;
    private readonly float _lean;
    private readonly float _sideLean;
    private readonly float _armSwing;
    private readonly float _elbow;
    private readonly float _lift;
    private float _height = 0.895f;
    private float _ahead;
    private float _stretchBefore;
    private float _stretchBehind;

    /// <summary>Degrees count clockwise from straight ahead.</summary>
    public Gait(Rig rig, float speed, float degrees)
    {
        _speed = speed;
        _way = Vector3.Transform(Vector3.UnitZ, Turn.Y(degrees));
        Length = Look(1.20f, 1.02f, 0.74f, 0.68f, 0.64f, 0.58f);
        _grounded = Look(0.64f, 0.60f, 0.37f, 0.31f, 0.265f, 0.235f);
        _angle = degrees > 180f ? degrees - 360f : degrees;
        _goesBack = MathF.Abs(_angle) > 91f;

        // The hips turn by a part of the way's angle, the chest stays ahead: so legs never pass through each other.
        float turn = _goesBack ? _angle - (MathF.Sign(_angle) * 180f) : _angle;
        _hipsYaw = turn * 0.6f;
        _forward = MathF.Cos((_angle - _hipsYaw) * Turn.Radians);
        _run = Turn.Ramp(1.6f, 2.8f, speed);
        _bob = Look(0.016f, 0.020f, 0.026f, 0.028f, 0.026f, 0.022f);
        _lean = Look(1f, 2.5f, 7f, 10f, 13f, 20f) * (_goesBack ? -0.35f : MathF.Cos(_angle * Turn.Radians));
        _sideLean = MathF.Sin(_angle * Turn.Radians) * Look(0f, 1f, 3f, 4f, 5f, 6f);
        _armSwing = Look(14f, 22f, 30f, 36f, 42f, 54f);
        _elbow = Look(14f, 20f, 72f, 82f, 90f, 98f);
        _lift = Look(0.07f, 0.09f, 0.17f, 0.24f, 0.30f, 0.36f) * (_goesBack ? 0.6f : MathF.Abs(_angle) > 45f ? 0.8f : 1f);
        _ahead = float.Lerp(0.02f, -0.03f, _run) * (_goesBack ? -1f : 1f);
        FitLegs(rig);
    }

    /// <summary>Seconds of a cycle.</summary>
    public float Length { get; }

    /// <summary>The way over the ground in a cycle.</summary>
    public Vector3 Stride => _way * (_speed * Length);

    /// <summary>The pose at a part of the cycle; at 0 the left foot touches down.</summary>
    public void Apply(RigPose pose, float cycle)
    {
        // A walk is lowest with both feet down, a run in the middle of a step.
        float step = (cycle - (_run < 0.5f ? 0.02f : _grounded * 0.5f)) * 2f;
        float height = _height - (_bob * (_run < 0.5f ? 1f : 1.2f) * Turn.Cosine(step));
        float sway = Turn.Cosine(cycle - (_grounded * 0.5f));
        float back = _goesBack ? -1f : 1f;
        float twist = float.Lerp(6f, 7f, _run) * (1f - (MathF.Abs(_hipsYaw) / 70f));
        float hipsYaw = _hipsYaw + (twist * Turn.Cosine(cycle) * back);
        float chestYaw = -twist * 1.15f * Turn.Cosine(cycle) * back;
        float roll = float.Lerp(4f, 4.5f, _run) * sway;

        pose.Place("hips", new Vector3(-sway * float.Lerp(0.026f, 0.012f, _run), height, 0f));
        pose.Turn("hips", Turn.Y(hipsYaw) * Turn.X(_lean * 0.45f) * Turn.Z((roll * 0.9f) - (_sideLean * 0.4f)));
        pose.Turn("spine", Turn.Y(float.Lerp(hipsYaw, chestYaw, 0.4f)) * Turn.X(_lean * 0.8f) * Turn.Z((roll * 0.1f) - (_sideLean * 0.7f)));
        Quaternion chestRoll = Turn.Z((-roll * 0.45f) - _sideLean);
        pose.Turn("chest", Turn.Y(chestYaw) * Turn.X((_lean * 1.05f) + (_run * 1.5f * Turn.Cosine(step))) * chestRoll);
        pose.Turn("neck", Turn.Y(chestYaw * 0.4f) * Turn.X(_lean * 0.6f) * Turn.Z(-_sideLean * 0.4f));
        pose.Turn("head", Turn.X((_lean * 0.12f) + (_run * 1.2f * Turn.Cosine(step + 0.1f))));

        _stretchBefore = _stretchBehind = 0f;
        MoveLimbs(pose, -1f, cycle, chestYaw, chestRoll, twist * Turn.Cosine(cycle));
        MoveLimbs(pose, 1f, cycle + 0.5f, chestYaw, chestRoll, twist * Turn.Cosine(cycle));
        CoatTail.Hang(pose);
    }

    private void MoveLimbs(RigPose pose, float x, float phase, float chestYaw, Quaternion chestRoll, float twist)
    {
        string side = x < 0f ? "L" : "R";
        PlanFoot(phase, x, out Vector3 ankle, out float pitch, out bool isDown);
        Vector3 knee = Vector3.Transform(Vector3.UnitZ, Turn.Y(_hipsYaw + (x * 6f) + (0.3f * twist)));
        float stretch = pose.Reach("thigh" + side, "shin" + side, "foot" + side, ankle, knee, Vector3.UnitZ);
        if (isDown && Turn.Fraction(phase) < _grounded * 0.5f)
        {
            _stretchBefore = MathF.Max(_stretchBefore, stretch);
        }
        else if (isDown)
        {
            _stretchBehind = MathF.Max(_stretchBehind, stretch);
        }

        Quaternion toe = Turn.Y(_hipsYaw + (x * 5f));
        pose.Turn("foot" + side, toe * Turn.X(pitch));
        pose.Turn("toes" + side, toe * Turn.X(pitch <= 0f ? pitch : isDown ? 0f : pitch * 0.75f));

        // Each arm swings against its leg; the elbows of runners are bent and swing in front of the body.
        float swing = _armSwing * Turn.Cosine(phase + 0.47f) * (_goesBack ? -0.6f : 1f) * (1f - (0.35f * MathF.Abs(_hipsYaw) / 54f));
        pose.Turn("collar" + side, Turn.Y(chestYaw - (x * swing * 0.12f)) * Turn.X(_lean * 1.05f) * chestRoll);
        Quaternion chest = Turn.Y(chestYaw) * Turn.X(_lean * 0.5f);
        float ahead = -swing - float.Lerp(0f, 4f, _run) + float.Lerp(0f, 10f, _run);
        pose.Turn("arm" + side, chest * Turn.Y(x * float.Lerp(0f, -6f, _run)) * Turn.X(ahead) * Turn.Z(-x * float.Lerp(22f, 15f, _run)));
        float bend = (_elbow * (1f + (0.18f * Turn.Cosine(phase + 0.47f)))) + (float.Lerp(6f, 0f, _run) * MathF.Max(0f, Turn.Cosine(phase + 0.5f)));
        Quaternion hanging = Turn.Z(x * 30f);
        Quaternion forearm = pose.GetRotation("arm" + side)
            * Quaternion.CreateFromAxisAngle(Vector3.Transform(Vector3.UnitX, hanging), -bend * Turn.Radians)
            * Quaternion.CreateFromAxisAngle(Vector3.Transform(-Vector3.UnitY, hanging), -x * float.Lerp(4f, 16f, _run) * Turn.Radians);
        pose.Turn("forearm" + side, forearm);
        pose.Turn("hand" + side, forearm * Turn.Y(-x * 10f));
        Stance.Close(pose, x, float.Lerp(0.3f, 0.74f, _run));
    }

    /// <summary>The foot rolls over the heel at first and over the ball at the end; in the air it follows a curve.</summary>
    private void PlanFoot(float phase, float x, out Vector3 ankle, out float pitch, out bool isDown)
    {
        phase = Turn.Fraction(phase);
        Vector3 aside = Vector3.Transform(Vector3.UnitX, Turn.Y(_hipsYaw))
            * (x * float.Lerp(0.105f, 0.075f, _run * (1f - (MathF.Abs(_hipsYaw) / 60f))));
        float forward = MathF.Max(0f, _forward);
        float backward = MathF.Max(0f, -_forward);
        float toeUp = float.Lerp(20f, 9f, _run) * forward;
        float heelUp = float.Lerp(46f, 52f, _run) * forward;
        isDown = phase < _grounded;
        if (isDown)
        {
            float share = phase / _grounded;
            float push = MathF.Pow(Turn.Ramp(0.45f, 1.12f, share) / Turn.Ramp(0.45f, 1.12f, 1f), 1.2f);
            pitch = (-toeUp * (1f - Turn.Ramp(0f, 0.16f, share))) + (heelUp * push)
                + (backward * ((28f * (1f - Turn.Ramp(0f, 0.3f, share))) - (12f * Turn.Ramp(0.7f, 1f, share))));
            ankle = Plant(share, aside, pitch);
            return;
        }

        float flight = (phase - _grounded) / (1f - _grounded);
        float leaving = heelUp - (backward * 12f);
        float landing = -toeUp + (backward * 28f);
        Vector3 from = Plant(1f, aside, leaving);
        Vector3 to = Plant(0f, aside, landing);
        Vector3 speed = _way * (_speed * (1f - _grounded) * Length * 0.55f);
        float t2 = flight * flight, t3 = t2 * flight;
        ankle = (from * ((2f * t3) - (3f * t2) + 1f)) + (to * ((-2f * t3) + (3f * t2)))
            - (speed * (t3 - (2f * t2) + flight)) - (speed * 0.55f * (t3 - t2));
        ankle.Y = float.Lerp(from.Y, to.Y, Turn.Ramp(0f, 0.85f, flight))
            + (_lift * MathF.Pow(MathF.Sin(MathF.PI * MathF.Pow(flight, 0.82f)), 1.25f));
        float middle = (float.Lerp(38f, 62f, _run) * forward) + (backward * 20f) + (leaving * 0.3f);
        pitch = flight < 0.3f
            ? float.Lerp(leaving, middle, Turn.Ramp(0f, 0.3f, flight))
            : float.Lerp(middle, landing, Turn.Ramp(0.3f, 0.94f, flight));
    }

    private Vector3 Plant(float share, Vector3 aside, float pitch)
    {
        Vector3 flat = (_way * ((_speed * _grounded * Length * (0.5f - share)) + _ahead)) + aside;
        var ankle = new Vector3(0f, 0.09f, -0.01f);
        var pivot = new Vector3(0f, 0f, pitch > 0f ? 0.12f : -0.08f);
        return flat + Vector3.Transform(pivot + Vector3.Transform(ankle - pivot, Turn.X(pitch)), Turn.Y(_hipsYaw));
    }

    /// <summary>
    /// Looks for the highest hips, and the place of the steps below them, at which no planted foot is out of reach. By hand
    /// that ends in squatting or floating.
    /// </summary>
    private void FitLegs(Rig rig)
    {
        for (int round = 0; round < 30; round++)
        {
            float before = 0f, behind = 0f;
            for (int i = 0; i < 24; i++)
            {
                Apply(new RigPose(rig), i / 24f);
                before = MathF.Max(before, _stretchBefore);
                behind = MathF.Max(behind, _stretchBehind);
            }

            _ahead -= (before - behind) * 0.35f;
            float worst = MathF.Max(before, behind);
            if (worst <= 0.997f && MathF.Abs(before - behind) < 0.01f)
            {
                return;
            }

            if (worst > 0.995f)
            {
                _height -= MathF.Max(0.001f, (worst - 0.995f) * 0.45f);
            }
        }
    }

    /// <summary>The value of a table at this gait's speed.</summary>
    private float Look(params ReadOnlySpan<float> table)
    {
        for (int i = 0; i < s_speeds.Length - 1; i++)
        {
            if (_speed <= s_speeds[i + 1])
            {
                float share = Math.Clamp((_speed - s_speeds[i]) / (s_speeds[i + 1] - s_speeds[i]), 0f, 1f);
                return float.Lerp(table[i], table[i + 1], share);
            }
        }

        return table[^1];
    }
}
