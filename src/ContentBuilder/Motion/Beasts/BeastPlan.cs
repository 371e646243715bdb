using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// All that tells one four-legged animal from another: joints as (z, y) in metres, rings of the trunk, colours, gaits. Bones,
/// shape and clips follow from it.
/// </summary>
internal sealed record BeastPlan
{
    public required Vector3 Fur { get; init; }

    public required Vector3 Dark { get; init; }

    public required Vector3 Light { get; init; }

    public Vector3 Eyes { get; init; } = Tones.Hex(0x140F0D);

    /// <summary>How much the eyes shine by themselves.</summary>
    public float EyeGlow { get; init; }

    public Vector3 Mouth { get; init; } = Tones.Hex(0x8E3A30);

    public Vector3 Teeth { get; init; } = Tones.Hex(0xE2DAC4);

    /// <summary>None for those on paws.</summary>
    public Vector3? Hooves { get; init; }

    public required Vector2 Hips { get; init; }

    public required Vector2 Spine { get; init; }

    public required Vector2 Chest { get; init; }

    public required Vector2 Neck { get; init; }

    public required Vector2 Head { get; init; }

    public required Vector2 Jaw { get; init; }

    public required Vector2[] Tail { get; init; }

    public required float[] TailRadii { get; init; }

    /// <summary>Shoulder blade, shoulder, elbow, wrist, knuckles.</summary>
    public required Vector2[] Front { get; init; }

    /// <summary>Hip, knee, heel, knuckles.</summary>
    public required Vector2[] Hind { get; init; }

    /// <summary>Half the distance between left and right legs.</summary>
    public float FrontTrack { get; init; } = 0.1f;

    public float HindTrack { get; init; } = 0.1f;

    public required BodyRing[] Trunk { get; init; }

    public required BodyRing[] Skull { get; init; }

    public required BodyRing[] Chin { get; init; }

    /// <summary>Width and depth of a front leg at blade, shoulder, upper arm, elbow, forearm, wrist, foot.</summary>
    public required Vector2[] FrontRadii { get; init; }

    /// <summary>The same at hip, thigh, knee, shin, heel, foot.</summary>
    public required Vector2[] HindRadii { get; init; }

    /// <summary>Half the width, the height and the length of a paw.</summary>
    public required Vector3 Paw { get; init; }

    /// <summary>Kilogrammes. Small ones fall as one piece.</summary>
    public float Mass { get; init; }

    /// <summary>How much more than elsewhere a hit on the head hurts.</summary>
    public float HeadDamage { get; init; } = 1.8f;

    /// <summary>Metres a second of walk, trot and gallop.</summary>
    public required float[] Speeds { get; init; }

    /// <summary>Seconds of a stride at each gait, for legs of 0.63 m; longer ones swing slower.</summary>
    public float[] Cycles { get; init; } = [1f, 0.52f, 0.44f];

    /// <summary>Degrees by which the back bends in a gallop.</summary>
    public float Suppleness { get; init; } = 16f;

    /// <summary>How far the trunk falls between two steps: 1 is as a stone would.</summary>
    public float Bounce { get; init; } = 0.75f;

    /// <summary>Degrees by which neck and head hang lower than in the model.</summary>
    public float Carriage { get; init; }

    /// <summary>Degrees by which the mouth is always open.</summary>
    public float Gape { get; init; }

    /// <summary>How readily the tail rises: a wolf's does, a rat's trails.</summary>
    public float TailLift { get; init; } = 1f;

    /// <summary>From where to where, along the trunk, the dark of the back reaches down the flanks.</summary>
    public Vector2 Saddle { get; init; }

    /// <summary>For burnt ones, how hot a place is, 0 to 1; see <see cref="Charring"/>.</summary>
    public Func<Vector3, float>? Heat { get; init; }

    /// <summary>The height of the hips over the ground.</summary>
    public float Leg => Hind[0].Y;

    public float GetCycle(int gait) => Cycles[gait] * MathF.Sqrt(Leg / 0.63f);
}
