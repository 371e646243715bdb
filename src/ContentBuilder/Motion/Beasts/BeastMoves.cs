/*
 * Gives each move of an animal as a function from a time in seconds to a stance. Moves with a
 * course hand Play a row of stances and get a blend for that time; steady ones vary a single
 * stance with waves and ramps. Breathing and small tremors are laid on top. All stances are copies
 * of s_base or of the three made from it, so a change there reaches every move.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What four-legged animals do besides going: each is a row of stances at their times, in seconds. The same rows serve all of
/// them, since ways count in lengths of a leg.
/// </summary>
internal static class BeastMoves
{
    /// <summary>
    /// Must stay above the other stances: static fields are set in the order in which they are
    /// written, and the three below copy this one. What a copy doesn't name keeps the value given
    /// here.
    /// </summary>
    private static readonly BeastStance s_base = new()
    {
        Neck = 2f, Head = new(5f, 0f, 0f), Ears = 4f, FrontRight = new(0f, 0f, 0.04f), HindLeft = new(0f, 0f, 0.05f),
            HindRight = new(0f, 0f, -0.09f),
    };

    /// <summary>
    /// The hips sink by 0.72 of a leg, while Bend, Neck and TailYaw roll the animal up. LieDown
    /// ends in this stance and Sleep begins with it, so the two join.
    /// </summary>
    private static readonly BeastStance s_lying = s_base with
    {
        Hips = new(0f, -0.72f, 0f), Neck = 58f, Head = new(12f, 0f, 0f), Bend = 24f, Ears = 30f, Tail = -4f, TailYaw = -46f,
        FrontLeft = new(0f, 0f, 0.30f), FrontRight = new(0f, 0f, 0.36f), HindLeft = new(-0.08f, 0f, 0.30f),
        HindRight = new(0.12f, 0f, 0.26f),
        Lean = new(-66f, -66f, -60f, -60f),
    };

    /// <summary>
    /// Rise counts from the hips: −0.44 + 0.34 leaves the chest only 0.10 below its standing
    /// height.
    /// </summary>
    private static readonly BeastStance s_sitting = s_base with
    {
        Hips = new(0f, -0.44f, -0.05f), Rise = 0.34f, HindLeft = new(-0.04f, 0f, 0.14f), HindRight = new(0.04f, 0f, 0.12f),
        Lean = new(0f, 0f, -44f, -44f),
    };

    /// <summary>
    /// A greater Neck lowers the head: 92 here, against −34 in Howl.
    /// </summary>
    private static readonly BeastStance s_eating = s_base with
    {
        Rise = -0.24f, Neck = 92f, Head = new(66f, 0f, 0f), Ears = 24f, Tail = -6f,
        FrontLeft = new(-0.05f, 0f, 0.20f), FrontRight = new(0.05f, 0f, -0.02f), Lean = new(-14f, 6f, 0f, 0f),
    };

    /// <summary>8 s: it breathes, looks about, flicks an ear and shifts its weight.</summary>
    public static BeastStance Stand(float time)
    {
        // It is 1 from 1.8 to 3.0 s, 0 from 3.7 to 4.6, −1 from 5.1 to 6.4 and 0 again at 7.2. The
        // four ramps must cancel, or the head wouldn't come back.
        float glance = Turn.Ramp(1.2f, 1.8f, time) - Turn.Ramp(3.0f, 3.7f, time) - Turn.Ramp(4.6f, 5.1f, time)
            + Turn.Ramp(6.4f, 7.2f, time);
        // The waves fit whole into 8 s, with one sway, four short wags and four breaths, so the
        // end meets the beginning.
        return Breathe(s_base with
        {
            Hips = new(0.02f * Turn.Sine(time / 8f), 0f, 0f), NeckYaw = 14f * glance, Head = new(5f, 20f * glance, 5f * glance),
            Ears = 4f + (30f * (Pulse(time, 2.4f) + Pulse(time, 5.7f))), Roll = 1.5f * Turn.Sine(time / 8f),
            TailYaw = (6f * Turn.Sine(time / 2f)) + (10f * Turn.Sine(time / 8f)),
        }, time, 0.5f, 0.012f);
    }

    /// <summary>5 s: something was heard. Head up, ears ahead, a paw stays in the air.</summary>
    public static BeastStance Look(float time)
    {
        BeastStance alert = s_base with { Neck = -20f, Head = new(-2f, 0f, 0f), Ears = -14f, Rise = 0.03f, Tail = 12f };
        BeastStance pointing = alert with { FrontLeft = new(0f, 0.14f, 0.05f), Lean = new(46f, 0f, 0f, 0f),
            Pitch = new(70f, 0f, 0f, 0f) };
        // Changes only neck and head, so the paw that pointing lifts stays up from 0.9 to 3.7 s
        // while the animal looks about.
        BeastStance Towards(float neck, float head, float roll) => pointing with { NeckYaw = neck, Head = new(-2f, head, roll) };
        return Breathe(Play(
            time, (0f, s_base), (0.35f, alert), (0.9f, Towards(-24f, -26f, 0f)), (2f, Towards(-26f, -22f, -9f)),
            (2.6f, Towards(22f, 26f, 0f)),
            (3.7f, Towards(22f, 30f, 8f)), (4.2f, alert), (5f, s_base)), time, 0.8f, 0.008f);
    }

    /// <summary>6 s: it follows a trail with its nose.</summary>
    public static BeastStance Sniff(float time)
    {
        BeastStance Low(float neck, float neckYaw, float headYaw) => s_eating with
        {
            Rise = -0.16f, Neck = neck, NeckYaw = neckYaw, Head = new(44f, headYaw, 0f), Ears = 8f,
        };
        BeastStance stance = Play(
            time, (0f, s_base), (0.8f, Low(82f, 0f, 0f)), (1.8f, Low(82f, -20f, -14f)), (3f, Low(82f, 18f, 18f)),
            (4.1f, Low(88f, -8f, 0f)),
            (4.8f, Low(88f, -8f, 0f)), (6f, s_base));
        // Four nods a second are too quick for keys so far apart, so they are added after the
        // blend. A ramp from 5.2 to 4.8 falls as time goes on: the nodding is gone by 5.2 s.
        stance.Head.X += 2.5f * Turn.Sine(time * 4f) * Turn.Ramp(0.6f, 1f, time) * Turn.Ramp(5.2f, 4.8f, time);
        return stance;
    }

    /// <summary>4 s: it tears at something on the ground and swallows.</summary>
    public static BeastStance Eat(float time)
    {
        BeastStance Tug(float roll) => s_eating with { Neck = 76f, Head = new(40f, 0f, roll), Hips = new(0f, 0f, -0.06f),
            Rise = -0.16f };
        BeastStance chewing = s_eating with { Neck = 66f, Head = new(28f, 0f, 0f) };
        BeastStance stance = Play(
            time, (0f, s_eating), (0.5f, s_eating with { Jaw = 22f }), (0.8f, s_eating), (1.05f, Tug(14f)), (1.3f, s_eating),
            (1.55f, Tug(-16f)),
            (2f, chewing), (3.4f, chewing), (4f, s_eating));
        // Without its sign the wave opens the jaw twice in each turn, three times a second, and
        // never pushes it past closed.
        stance.Jaw += 12f * MathF.Abs(Turn.Sine(time * 1.5f)) * Turn.Ramp(1.9f, 2.1f, time) * Turn.Ramp(3.4f, 3.2f, time);
        return stance;
    }

    /// <summary>1.7 s: the hind legs fold first.</summary>
    public static BeastStance LieDown(float time)
    {
        // The third stance is already lying, but with the neck still up, so the head goes down
        // last.
        return Play(time, (0f, s_base), (0.55f, s_sitting),
            (1.15f, s_lying with { Neck = 14f, Head = new(8f, 0f, 0f), Bend = 10f }), (1.7f, s_lying));
    }

    /// <summary>6 s: upright on its haunches. It looks aside, and back again.</summary>
    public static BeastStance Sit(float time)
    {
        float glance = Turn.Ramp(2f, 2.5f, time) - Turn.Ramp(4.4f, 5f, time);
        return Breathe(s_sitting with
        {
            Neck = -14f, NeckYaw = 20f * glance, Head = new(6f, 26f * glance, -5f * glance), Ears = 4f + (24f * Pulse(time, 3.2f)),
            TailYaw = 8f * Turn.Sine(time / 3f),
        }, time, 0.5f, 0.012f);
    }

    /// <summary>5 s, rolled up, breathing slowly.</summary>
    public static BeastStance Sleep(float time) => Breathe(s_lying, time, 0.2f, 0.022f);

    /// <summary>5 s: the head goes up with the voice, sways, and comes down with the last of the breath.</summary>
    public static BeastStance Howl(float time)
    {
        BeastStance breath = s_base with { Neck = 22f, Head = new(14f, 0f, 0f), Rise = -0.05f, Ears = 20f };
        BeastStance Call(float head, float jaw, float yaw) => s_base with
        {
            Neck = -34f, NeckYaw = yaw, Head = new(head, 0f, 0f), Jaw = jaw, Ears = 62f, Hips = new(0f, -0.05f, 0f),
                Rise = 0.12f, Tail = -8f,
        };
        BeastStance stance = Play(
            time, (0f, s_base), (0.6f, breath), (1.25f, Call(-58f, 24f, 0f)), (2.6f, Call(-64f, 17f, 7f)),
            (3.7f, Call(-54f, 12f, -7f)),
            (4.3f, Call(-20f, 0f, 0f) with { Neck = -14f }), (5f, s_base));
        // A quiver of five waves a second while the voice lasts: the ramps keep it at zero before
        // 1.2 s and after 3.7 s.
        stance.Jaw += 1.5f * Turn.Sine(time * 5f) * Turn.Ramp(1.2f, 1.4f, time) * Turn.Ramp(3.7f, 3.5f, time);
        return stance;
    }

    /// <summary>3 s: low on its legs, ears back, teeth bare. Whoever sees that has a moment left.</summary>
    public static BeastStance Threaten(float time)
    {
        // There is no way in from s_base: the pose is there from the first moment. In 3 s the sway
        // makes one turn, the breath three and the jaw eighteen, so it repeats without a jump.
        float sway = Turn.Sine(time / 3f);
        BeastStance stance = Breathe(s_base with
        {
            Hips = new(0.03f * sway, -0.10f, -0.08f), Rise = -0.10f, Flex = 9f, Neck = 30f, NeckYaw = 5f * sway,
            Head = new(-16f, 0f, 4f * sway), Jaw = 15f, Ears = 74f, Tail = 34f, TailYaw = 5f * Turn.Sine(time),
            FrontLeft = new(-0.05f, 0f, 0.10f), FrontRight = new(0.05f, 0f, 0.02f),
        }, time, 1f, 0.012f);
        stance.Jaw += 3f * Turn.Sine(time * 6f);
        return stance;
    }

    /// <summary>0.8 s: it gathers itself, leaps, and the teeth close at 0.36 s.</summary>
    public static BeastStance Bite(float time)
    {
        BeastStance coiled = s_base with
        {
            Hips = new(0f, -0.20f, -0.24f), Rise = -0.04f, Neck = 8f, Head = new(2f, 0f, 0f), Jaw = 14f, Ears = 70f, Tail = 20f,
                Flex = 8f,
        };
        BeastStance flying = s_base with
        {
            Hips = new(0f, -0.04f, 0.30f), Rise = 0.14f, Neck = 10f, Head = new(-14f, 0f, 0f), Jaw = 46f, Ears = 76f, Tail = 44f,
                Flex = -8f,
            FrontLeft = new(0f, 0.22f, 0.55f), FrontRight = new(0f, 0.16f, 0.42f), Lean = new(10f, 20f, 44f, 40f),
            Pitch = new(30f, 30f, 40f, 34f),
        };
        BeastStance Closed(float yaw, float roll) => flying with
        {
            Hips = new(0f, -0.04f, 0.42f), Rise = -0.03f, Neck = 22f, NeckYaw = yaw, Head = new(16f, 0f, roll), Jaw = 0f,
            FrontLeft = new(0f, 0f, 0.62f), FrontRight = new(0f, 0f, 0.46f), Lean = new(-12f, -4f, 46f, 42f),
            Pitch = new(0f, 0f, 44f, 40f),
        };
        BeastStance back = s_base with { Hips = new(0f, 0f, 0.12f), Rise = 0.02f, FrontLeft = new(0f, 0.07f, 0.3f),
            FrontRight = new(0f, 0f, 0.24f) };
        // Jaw goes from 46 to 0 between 0.32 and 0.37 s, which makes the moment of the bite:
        // whatever is timed to it must move with these keys. The two keys after that shake the
        // prey, with the neck turned by 10 and the head rolled by 20 to either side.
        return Play(
            time, (0f, s_base), (0.20f, coiled), (0.32f, flying), (0.37f, Closed(0f, 0f)), (0.44f, Closed(10f, 20f)),
            (0.52f, Closed(-10f, -20f)),
            (0.66f, back), (0.8f, s_base));
    }

    /// <summary>1 s: it rears for an arm or a throat. The teeth close at 0.44 s.</summary>
    public static BeastStance Leap(float time)
    {
        BeastStance coiled = s_base with { Hips = new(0f, -0.30f, -0.16f), Neck = 0f, Head = new(-10f, 0f, 0f), Jaw = 10f,
            Ears = 70f, Flex = 10f };
        // The hips stay near standing height while Rise lifts the chest by 0.62 of a leg, and the
        // front paws go up with it.
        BeastStance high = s_base with
        {
            Hips = new(0f, 0.02f, 0.26f), Rise = 0.62f, Neck = 14f, Head = new(-8f, 0f, 0f), Jaw = 46f, Ears = 76f, Tail = -20f,
            FrontLeft = new(0f, 0.74f, 0.34f), FrontRight = new(0f, 0.66f, 0.26f), Lean = new(8f, 14f, 36f, 30f),
            Pitch = new(26f, 30f, 30f, 26f),
        };
        BeastStance landed = s_base with
        {
            Hips = new(0f, -0.1f, 0.2f), Rise = -0.14f, Neck = 16f, Head = new(12f, 0f, 0f), FrontLeft = new(0f, 0f, 0.34f),
                FrontRight = new(0f, 0f, 0.26f),
        };
        // From 0.40 to 0.45 s only jaw and head change, so the teeth close at the top of the leap.
        return Play(
            time, (0f, s_base), (0.24f, coiled), (0.40f, high), (0.45f, high with { Jaw = 0f, Head = new(16f, 0f, 0f) }),
            (0.56f, high with { Jaw = 4f, Head = new(-8f, 0f, 18f), Rise = 0.5f }), (0.76f, landed), (1f, s_base));
    }

    /// <summary>0.9 s: the head goes down and tears upwards, with all the weight behind it. The tusks hit at 0.40 s.</summary>
    public static BeastStance Toss(float time)
    {
        BeastStance low = s_base with { Hips = new(0f, -0.06f, -0.2f), Rise = -0.22f, Neck = 30f, Head = new(26f, 0f, -14f),
            Ears = 40f };
        BeastStance hit = s_base with
        {
            Hips = new(0f, -0.06f, 0.42f), Rise = 0.28f, Neck = -32f, Head = new(-34f, 0f, 22f), Jaw = 10f, Ears = 60f,
                Tail = 60f,
            FrontLeft = new(0f, 0f, 0.42f), FrontRight = new(0f, 0f, 0.30f), Lean = new(0f, 0f, 40f, 34f),
            Pitch = new(0f, 0f, 30f, 26f),
        };
        // Made from low, so the head stays down while the hips already go 0.42 of a leg ahead. The
        // whole swing upwards falls between this key and hit.
        BeastStance charging = low with { Hips = new(0f, -0.06f, 0.22f), FrontLeft = new(0f, 0.12f, 0.34f) };
        return Play(
            time, (0f, s_base), (0.24f, low), (0.33f, charging), (0.42f, hit), (0.54f, hit with { Head = new(-34f, 0f, 8f) }),
            (0.9f, s_base));
    }

    /// <summary>0.5 s: thrown aside by a blow from the left (−1) or the right (1).</summary>
    public static BeastStance Flinch(float time, float from)
    {
        // Every sideways value is multiplied by from, so −1 turns them all round. With 1 the hips
        // go to negative x, away from a blow from the right.
        BeastStance struck = s_base with
        {
            Hips = new(-from * 0.12f, -0.12f, 0f), Rise = -0.05f, Roll = from * 9f, Bend = from * 16f, Neck = 16f,
                NeckYaw = from * 20f,
            Head = new(-16f, 0f, from * 20f), Jaw = 26f, Ears = 70f, Tail = -14f, TailYaw = from * 20f, Flex = 10f,
        };
        return Play(time, (0f, s_base), (0.08f, struck), (0.17f, struck with { Jaw = 8f, Head = new(-16f, 0f, from * -6f) }),
            (0.5f, s_base));
    }

    private static BeastStance Breathe(BeastStance stance, float time, float rate, float depth)
    {
        // Breath is zero at time 0 and whenever time × rate is half or whole, so a move that
        // repeats needs a whole number of breaths: 0.5 × 8 s gives four in Stand. A depth of 0.012
        // moves Rise by that part of a leg, and Neck and Flex by up to 0.72.
        float breath = depth * Turn.Sine(time * rate);
        return stance with { Rise = stance.Rise + breath, Neck = stance.Neck - (60f * breath),
            Flex = stance.Flex + (60f * breath) };
    }

    /// <summary>
    /// A peak of 1 at the given time, falling evenly to 0 within 0.12 s on both sides. Pulse(2.34,
    /// 2.4) is a half, which adds 15 to the ears in Stand.
    /// </summary>
    private static float Pulse(float time, float at) => MathF.Max(0f, 1f - (MathF.Abs(time - at) / 0.12f));

    /// <summary>
    /// Keys are written in rising time, from 0 to the full length of the move.
    /// </summary>
    private static BeastStance Play(float time, params ReadOnlySpan<(float Time, BeastStance Stance)> keys)
    {
        return Turn.At(time, keys, BeastStance.Blend);
    }
}
