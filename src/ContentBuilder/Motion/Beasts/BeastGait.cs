/*
 * Turns one gait of an animal into a stance for any moment of its stride, with ways and heights in
 * lengths of a leg. The constructor does the costly work once: FindBob works out how the weight
 * moves chest and hips, then FitLegs tries the whole stride again and again and corrects the
 * fields that GetStance reads. After that, Apply has GetStance make a stance, in which PlanPaw
 * sets each paw, and puts it on the pose. Cycle counts strides, and only its fraction matters.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Walk, trot or gallop. The paws come first: while one is down it moves back at exactly the body's speed. What the legs bear
/// then moves hips and chest up and down as its weight would, so heavy bodies look heavy.
/// </summary>
internal sealed class BeastGait
{
    private const int Samples = 48;
    private const int Gallop = 2;

    /// <summary>When front left, front right, hind left and hind right touch down, as parts of a stride.</summary>
    private static readonly float[][] s_phases = [[0.25f, 0.75f, 0f, 0.5f], [0.5f, 0f, 0f, 0.5f], [0.50f, 0.64f, 0f, 0.13f]];
    /// <summary>
    /// The part of a stride for which each paw is down. At 0.63 the two walking paws of an end
    /// overlap; at 0.42 a trot is off the ground for 0.08 after each pair.
    /// </summary>
    private static readonly float[] s_grounded = [0.63f, 0.42f, 0.25f];
    private static readonly float[] s_lifts = [0.10f, 0.17f, 0.26f];

    private readonly BeastPlan _plan;
    private readonly int _gait;
    private readonly float _way;
    private readonly float[] _hipsBob;
    private readonly float[] _chestBob;
    private float _hipsHeight;
    private float _chestHeight;
    private float _frontAhead;
    private float _hindAhead;

    public BeastGait(BeastPlan plan, Rig rig, int gait)
    {
        _plan = plan;
        _gait = gait;
        // The order counts: FindBob needs Length, and FitLegs calls GetStance, which needs the
        // way, both curves and the place of the steps.
        Length = plan.GetCycle(gait);
        _way = plan.Speeds[gait] * Length / plan.Leg;
        _chestBob = FindBob(0);
        _hipsBob = FindBob(2);
        _hindAhead = gait == Gallop ? 0.06f : 0.02f;
        FitLegs(rig);
    }

    /// <summary>Seconds of a stride.</summary>
    public float Length { get; }

    public Vector3 Stride => new(0f, 0f, _plan.Speeds[_gait] * Length);

    public void Apply(RigPose pose, float cycle) => GetStance(cycle).Apply(pose, _plan);

    private static float Read(float[] curve, float cycle)
    {
        // The curve closes on itself: cycle 0.99 gives place 47.52, between samples 47 and 0. The
        // remainder below also catches a fraction that was rounded up to 1.
        float place = Turn.Fraction(cycle) * Samples;
        int index = (int)place % Samples;
        return float.Lerp(curve[index], curve[(index + 1) % Samples], place - MathF.Floor(place));
    }

    private BeastStance GetStance(float cycle)
    {
        float hips = Read(_hipsBob, cycle) + _hipsHeight, chest = Read(_chestBob, cycle) + _chestHeight;
        BeastStance stance = _gait switch { 0 => Walk(cycle), Gallop => Bound(cycle), _ => Trot(cycle) };
        // The height comes from the curves and replaces the gait's own; Rise is then how far the
        // chest stands above the hips.
        stance.Hips.Y = hips;
        stance.Rise = chest - hips;
        // A greater Neck lowers the head, which makes up for a chest that rises.
        stance.Neck += (chest - hips) * 60f;
        float aside = (_gait switch { 0 => 0.02f, Gallop => 0.03f, _ => 0.05f }) * _plan.FrontTrack / 0.1f * 0.63f / _plan.Leg;
        stance.FrontLeft = PlanPaw(ref stance, cycle, 0, aside);
        stance.FrontRight = PlanPaw(ref stance, cycle, 1, -aside);
        stance.HindLeft = PlanPaw(ref stance, cycle, 2, aside);
        stance.HindRight = PlanPaw(ref stance, cycle, 3, -aside);
        return stance;
    }

    private static BeastStance Walk(float cycle)
    {
        float nod = Turn.Cosine((cycle * 2f) - 0.1f);
        return Sway(cycle, 1f) with
        {
            Neck = 9f + (3f * nod), Head = new Vector3(8f + (2f * Turn.Cosine((cycle * 2f) + 0.05f)),
                -2f * Turn.Cosine(cycle + 0.05f), 0f),
            Ears = 8f, Tail = 6f, TailCurl = 2f,
        };
    }

    private static BeastStance Trot(float cycle) => Sway(cycle, 0.45f) with
    {
        Neck = 6f, Head = new Vector3(6f + (2f * Turn.Cosine((cycle * 2f) + 0.05f)), -Turn.Cosine(cycle + 0.05f), 0f),
        Ears = 8f, Tail = 20f + (5f * Turn.Cosine(cycle * 2f)), TailCurl = 2f,
    };

    private BeastStance Bound(float cycle) => new()
    {
        Hips = new Vector3(0f, 0f, 0.05f * Turn.Cosine(cycle)), Flex = _plan.Suppleness * Turn.Cosine(cycle + 0.04f),
        Neck = 20f, Head = new Vector3(12f + (2f * Turn.Cosine((cycle * 2f) + 0.05f)), 0f, 0f),
        Jaw = 12f + (4f * Turn.Cosine(cycle)),
        Ears = 45f, Tail = 44f + (12f * Turn.Cosine(cycle - 0.1f)), TailCurl = 6f * Turn.Cosine(cycle - 0.25f),
    };

    private static BeastStance Sway(float cycle, float share) => new()
    {
        Hips = new Vector3(share * 0.018f * Turn.Sine(cycle + 0.1f), 0f, 0f), Bend = share * 5f * Turn.Cosine(cycle + 0.05f),
        Roll = share * 2.5f * Turn.Sine(cycle + 0.05f), NeckYaw = share * -4f * Turn.Cosine(cycle + 0.05f),
        TailYaw = share * 9f * Turn.Sine(cycle - 0.05f),
    };

    private Vector3 PlanPaw(ref BeastStance stance, float cycle, int leg, float aside)
    {
        bool isFront = leg < 2;
        float phase = Turn.Fraction(cycle - s_phases[_gait][leg]), grounded = s_grounded[_gait], way = _way * grounded;
        float ahead = isFront ? _frontAhead : _hindAhead, leaving = isFront ? 40f : 30f, landing = isFront ? -16f : -10f;
        if (phase < grounded)
        {
            // On the ground z falls evenly by way during the grounded part, at the rate of a whole
            // stride per cycle, so the paw keeps its place under a moving body. In the middle of
            // the step it is at ahead.
            float share = phase / grounded;
            stance.Lean[leg] = float.Lerp(landing, leaving, Turn.Ramp(0.1f, 1f, share));
            stance.Pitch[leg] = 38f * Turn.Ramp(0.72f, 1f, share);
            return new Vector3(aside, 0f, (way * (0.5f - share)) + ahead);
        }

        // In the air it leaves and arrives with the ground's speed.
        float flight = (phase - grounded) / (1f - grounded), t2 = flight * flight, t3 = t2 * flight,
            slope = _way * (1f - grounded) * 0.5f;
        // Starts at ahead − way / 2, where the step on the ground ended, and arrives at ahead +
        // way / 2, where the next begins. The second term is zero at both ends.
        float z = ahead + (way * ((3f * t2) - (2f * t3) - 0.5f)) - (slope * ((2f * t3) - (3f * t2) + flight));
        float y = s_lifts[_gait] * MathF.Pow(MathF.Sin(MathF.PI * MathF.Pow(flight, 0.8f)), 1.3f);
        float folded = (isFront ? 88f : 52f) * (_gait == 0 ? 0.75f : 1f);
        // Each ramp starts with the value at which the one before ended: Lean goes from leaving
        // over folded to landing, Pitch from 38 over 80 to 0. Changed on one side only, the leg
        // would jerk at touchdown or lift.
        stance.Lean[leg] = flight < 0.4f
            ? float.Lerp(leaving, folded, Turn.Ramp(0f, 0.4f, flight))
            : float.Lerp(folded, landing, Turn.Ramp(0.4f, 0.96f, flight));
        stance.Pitch[leg] = flight < 0.35f
            ? float.Lerp(38f, 80f, Turn.Ramp(0f, 0.35f, flight))
            : float.Lerp(80f, 0f, Turn.Ramp(0.35f, 0.95f, flight));
        return new Vector3(aside, y, z);
    }

    /// <summary>
    /// Both legs of an end bear its weight only while they are down, most in the middle of their step. The rest is falling:
    /// acceleration is gravity × (load − 1), solved by its first three waves.
    /// </summary>
    private float[] FindBob(int firstLeg)
    {
        float[] load = new float[Samples], bob = new float[Samples];
        float mean = 0f;
        for (int i = 0; i < Samples; i++)
        {
            for (int leg = firstLeg; leg < firstLeg + 2; leg++)
            {
                float share = Turn.Fraction(((float)i / Samples) - s_phases[_gait][leg]) / s_grounded[_gait];
                // A leg bears as half a sine wave: nothing at touchdown, 1 at midstep, nothing
                // when it lifts. A share of 1 or more means it is in the air.
                load[i] += share < 1f ? MathF.Sin(MathF.PI * share) : 0f;
            }

            // Divided by this mean, the load averages 1, so over a stride it cancels gravity and
            // the trunk neither climbs nor sinks.
            mean += load[i] / Samples;
        }

        // Walking and trotting, the two legs of an end are half a stride apart, so the first and
        // third waves cancel out and the second does the work.
        for (int wave = 1; wave <= 3; wave++)
        {
            float a = 0f, b = 0f;
            for (int i = 0; i < Samples; i++)
            {
                a += load[i] / mean * Turn.Cosine((float)(i * wave) / Samples) * 2f / Samples;
                b += load[i] / mean * Turn.Sine((float)(i * wave) / Samples) * 2f / Samples;
            }

            // Integrating a wave twice divides it by its frequency squared and turns its sign.
            // With a stride of 1 s the first wave gives 9.81 / 39.5 = 0.25 m for each unit of
            // load, the second a quarter of that. Dividing by Leg makes it lengths of a leg.
            float frequency = wave * 2f * MathF.PI / Length, height = -9.81f / (frequency * frequency) / _plan.Leg * _plan.Bounce;
            for (int i = 0; i < Samples; i++)
            {
                bob[i] += height * ((a * Turn.Cosine((float)(i * wave) / Samples))
                    + (b * Turn.Sine((float)(i * wave) / Samples)));
            }
        }

        return bob;
    }

    /// <summary>
    /// Looks for the highest trunk, and the place of the steps below it, at which no planted paw is out of reach.
    /// </summary>
    private void FitLegs(Rig rig)
    {
        // Each round measures what the last one corrected, since GetStance reads the fields that
        // Fit changes.
        for (int round = 0; round < 24; round++)
        {
            Vector4 before = default, behind = default;
            for (int i = 0; i < 24; i++)
            {
                float cycle = i / 24f;
                Vector4 stretch = GetStance(cycle).Apply(new RigPose(rig), _plan);
                for (int leg = 0; leg < 4; leg++)
                {
                    float share = Turn.Fraction(cycle - s_phases[_gait][leg]) / s_grounded[_gait];
                    // Only a paw on the ground counts: in the first half of its step the leg
                    // reaches ahead, in the second behind.
                    before[leg] = share < 0.5f ? MathF.Max(before[leg], stretch[leg]) : before[leg];
                    behind[leg] = share is >= 0.5f and < 1f ? MathF.Max(behind[leg], stretch[leg]) : behind[leg];
                }
            }

            Fit(MathF.Max(before.X, before.Y), MathF.Max(behind.X, behind.Y), ref _frontAhead, ref _chestHeight);
            Fit(MathF.Max(before.Z, before.W), MathF.Max(behind.Z, behind.W), ref _hindAhead, ref _hipsHeight);
        }

        static void Fit(float before, float behind, ref float ahead, ref float height)
        {
            // With 1.04 before and 0.99 behind, the steps move back by 0.015 and the trunk sinks
            // by 0.02. Heights start at zero and only fall, so legs that reach easily leave the
            // trunk where it is.
            ahead -= (before - behind) * 0.3f;
            height -= MathF.Max(0f, MathF.Max(before, behind) - 0.99f) * 0.4f;
        }
    }
}
