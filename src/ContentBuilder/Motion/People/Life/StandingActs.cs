/*
 * Makes the clips of people who stand, most of them from OnLeg, which puts the weight on one leg.
 * Crossed and the Lean that takes a stance then change hands or trunk and head of such a stance,
 * and each act strings the results together as timed keys. The loops end on their first stance;
 * only startle plays once and ends in another. OnLeg also serves WorkActs, so a change there
 * reaches the work clips too.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What people do on their feet with empty hands: they rest, listen, tell, warm themselves, read.</summary>
internal static class StandingActs
{
    /// <summary>
    /// Lean without arguments is the act at the wall; the other Lean only bends a stance.
    /// </summary>
    public static IEnumerable<LifeAct> MakeAll() => [Rest(), Talk(), Listen(), Warm(), Ponder(), Lean(), Startle()];

    /// <summary>The weight is on one leg: that hip is higher, and the shoulders lean the other way.</summary>
    public static Stance OnLeg(float x, float look = 0f, float nod = 2f) => new()
    {
        Hips = new(x * 0.052f, 0.868f, -0.005f),
        HipsTurn = new(1f, -x * 5f, x * 4.5f),
        Trunk = new(0.5f, x * 3f, -x * 8f),
        Head = new(nod, look, x * 2f),
        LeftFoot = x < 0f ? new StanceFoot(new(-0.075f, 0f, -0.02f), 0f, -10f) : new StanceFoot(new(-0.17f, 0f, 0.10f), 0f, -28f),
        RightFoot = x > 0f ? new StanceFoot(new(0.075f, 0f, -0.02f), 0f, 10f) : new StanceFoot(new(0.17f, 0f, 0.10f), 0f, 28f),
        LeftHand = StanceHand.Hanging(-1f) with { Palm = new(-0.315f + (x * 0.03f), 0.795f, 0.04f) },
        RightHand = StanceHand.Hanging(1f) with { Palm = new(0.315f + (x * 0.03f), 0.795f, 0.04f) },
    };

    /// <summary>
    /// Replaces the hands only, so it fits either leg. Both x are negative and thus cross the
    /// middle. The right arm lies over the left one, 5 cm higher and 4.5 cm further ahead.
    /// </summary>
    private static Stance Crossed(Stance stance) => stance with
    {
        RightHand = LifeHand.Of(1f, new(-0.155f, 1.135f, 0.235f), new(-1f, 0.25f, -0.15f), new(0f, 1f, 0.3f), new(1f, -0.9f, 0.1f), 0.35f),
        LeftHand = LifeHand.Of(-1f, new(-0.13f, 1.085f, 0.19f), new(-1f, 0f, 0.1f), new(0f, 1f, 0.2f), new(1f, -0.9f, 0.1f), 0.4f),
    };

    private static Stance Lean(Stance stance, float trunk, float head, float look = 0f, float tilt = 0f)
    {
        // The trunk is added to, but the head is replaced, so the nod and tilt from OnLeg are
        // lost. The shoulders follow a look by a third or so: a look of 6 turns them by 1.8
        // degrees.
        return stance with { Trunk = stance.Trunk + new Vector3(trunk, look * 0.3f, 0f), Head = new(head, look, tilt) };
    }

    /// <summary>Somebody who has time shifts from one leg to the other, hands crossed or on the hip.</summary>
    private static LifeAct Rest() => new("rest", 16f, true, new FollowThrough(16f, true, 0.8f,
        (0f, Crossed(OnLeg(-1f))), (2.5f, Crossed(OnLeg(-1f, -18f, 4f))), (4.5f, Crossed(OnLeg(-1f, 14f, 2f))),
        (6f, OnLeg(-1f, 4f)), (7.4f, OnLeg(1f, 20f)), (8.4f, OnLeg(1f, 8f) with { RightHand = LifeHand.OnHip(1f) }),
        (11f, OnLeg(1f, -20f, 4f) with { RightHand = LifeHand.OnHip(1f) }), (13f, OnLeg(1f, 10f) with { RightHand = LifeHand.OnHip(1f) }),
        (14.4f, OnLeg(1f)), (15.4f, Crossed(OnLeg(-1f))), (16f, Crossed(OnLeg(-1f)))));

    /// <summary>A gesture rises quickly, is held, and sinks slowly.</summary>
    private static LifeAct Talk()
    {
        Stance calm = OnLeg(1f);
        // A hand that a key does not name hangs down as in calm, which is how the gestures end at
        // 4.2 and 6.8 s. The second round uses the left hand, with the right one on the hip.
        return new("tell", 7.5f, true, new FollowThrough(7.5f, true, 1.25f,
            (0f, Lean(calm, 0f, 2f)),
            (0.55f, Lean(calm, 4f, 3f, 2f) with { RightHand = LifeHand.Open(1f, 0.25f, 1.10f, 0.36f) }),
            (1.15f, Lean(calm, 4f, 5f, 4f, 4f) with { RightHand = LifeHand.Open(1f, 0.34f, 1.15f, 0.40f, 0.1f) }),
            (1.75f, Lean(calm, 5f, 2f, 2f) with
            {
                RightHand = LifeHand.Open(1f, 0.22f, 1.07f, 0.36f), LeftHand = LifeHand.Open(-1f, 0.22f, 1.04f, 0.33f),
            }),
            (2.45f, Lean(calm, 2f, -3f, -4f, -6f) with
            {
                RightHand = LifeHand.Open(1f, 0.40f, 1.12f, 0.34f, 0.2f), LeftHand = LifeHand.Open(-1f, 0.40f, 1.10f, 0.32f, 0.2f),
            }),
            (3.2f, Lean(calm, 2f, -2f, -4f, -6f) with
            {
                RightHand = LifeHand.Open(1f, 0.39f, 1.10f, 0.34f, 0.2f), LeftHand = LifeHand.Open(-1f, 0.39f, 1.08f, 0.32f, 0.2f),
            }),
            (4.2f, Lean(calm, 1f, 4f)),
            (5.1f, Lean(calm, 5f, 5f, 0f, 3f) with { LeftHand = LifeHand.Open(-1f, 0.19f, 1.08f, 0.36f), RightHand = LifeHand.OnHip(1f) }),
            (5.8f, Lean(calm, 5f, 1f, 6f) with { LeftHand = LifeHand.Open(-1f, 0.27f, 1.15f, 0.40f), RightHand = LifeHand.OnHip(1f) }),
            (6.8f, Lean(calm, 0f, 2f)), (7.5f, Lean(calm, 0f, 2f))));
    }

    private static LifeAct Listen()
    {
        Stance hears = Crossed(OnLeg(-1f));
        // Two quick nods, to 11 and to 9 degrees, each up again within about 0.4 s. Later the head
        // tilts over to the other side, from 4 to −5, before it returns for the loop.
        return new("listen", 7f, true, new FollowThrough(7f, true, 1.1f,
            (0f, Lean(hears, 2f, 2f, 0f, 4f)), (1.4f, Lean(hears, 2f, 2f, 0f, 5f)), (1.65f, Lean(hears, 3f, 11f, 0f, 5f)),
            (1.95f, Lean(hears, 2f, 1f, 0f, 4f)), (2.2f, Lean(hears, 3f, 9f, 0f, 4f)), (2.6f, Lean(hears, 1f, 1f, 0f, 2f)),
            (4.6f, Lean(hears, 0f, -2f, 6f, -5f)), (5.8f, Lean(hears, 0f, -1f, 4f, -4f)), (7f, Lean(hears, 2f, 2f, 0f, 4f))));
    }

    /// <summary>Palms to the fire, and now and then he rubs them.</summary>
    private static LifeAct Warm()
    {
        // The hips go back 3 cm to balance the lean. The hands start at different heights, and a
        // shift moves them against each other: 0.015 brings both to 1.035.
        Stance At(float shift, float look = 0f) => PersonActs.Idle(0f) with
        {
            Hips = new(0f, 0.862f, -0.03f),
            Trunk = new(9f, 0f, 0f),
            Head = new(16f, look, 0f),
            LeftHand = LifeHand.Of(-1f, new(0.17f, 1.02f + shift, 0.43f), new(-0.1f, 0.75f, 0.6f), new(-1f, 0.1f, 0f), new(1f, -1f, -0.3f)),
            RightHand = LifeHand.Of(1f, new(0.17f, 1.05f - shift, 0.42f), new(-0.1f, 0.75f, 0.6f), new(-1f, 0.1f, 0f), new(1f, -1f, -0.3f)),
        };
        // The fingers point up here, so the palms rub up and down, not ahead and back as on the
        // seat. A shift of 0.05 puts them at 1.03 and 1.13.
        Stance Rub(float shift) => At(0f) with
        {
            LeftHand = LifeHand.Of(-1f, new(0.028f, 1.08f - shift, 0.32f), new(-0.12f, 0.75f, 0.6f), new(-0.1f, 0.6f, -0.8f), new(1f, -0.7f, -0.2f)),
            RightHand = LifeHand.Of(1f, new(0.028f, 1.08f + shift, 0.32f), new(-0.12f, 0.75f, 0.6f), new(-0.1f, 0.6f, -0.8f), new(1f, -0.7f, -0.2f)),
        };
        // Strokes follow each other every 0.2 s, which leaves only two or three frames for each at
        // the 12 a second of a loop.
        return new("warm", 7f, true, new FollowThrough(7f, true, 1.1f,
            (0f, At(0f)), (1.8f, At(0.015f, 14f)), (3.2f, At(0f)), (3.6f, Rub(0.05f)), (3.8f, Rub(-0.05f)), (4f, Rub(0.05f)),
            (4.2f, Rub(-0.05f)), (4.4f, Rub(0.05f)), (4.6f, Rub(-0.05f)), (5.2f, At(-0.01f)), (7f, At(0f))));
    }

    /// <summary>Reads with a hand at the chin.</summary>
    private static LifeAct Ponder()
    {
        // The right hand stays at the chin, and the left arm lies across below it. Only the head
        // moves, so its turns have to stay small or the chin leaves the hand.
        Stance At(float up, float look, float tilt) => OnLeg(1f) with
        {
            Head = new(up, look, tilt),
            RightHand = LifeHand.Of(1f, new(0.035f, 1.445f, 0.185f), new(-0.35f, 1f, -0.1f), new(-0.4f, 0.6f, -0.9f), new(0.5f, -1f, 0.35f)),
            LeftHand = LifeHand.Of(-1f, new(-0.13f, 1.12f, 0.25f), new(-1f, 0.1f, -0.05f), new(0f, 1f, 0.3f), new(1f, -0.8f, 0f)),
        };
        // The eyes follow three lines: from −10 to about 10 in some 1.5 s, then back in 0.4 s,
        // with the head lower for each line. At 6.4 s he looks up to think.
        return new("ponder", 8f, true, new FollowThrough(8f, true, 0.9f,
            (0f, At(-6f, -10f, 5f)), (1.5f, At(-5f, 10f, 5f)), (1.9f, At(0f, -10f, 4f)), (3.4f, At(0f, 10f, 4f)), (3.8f, At(5f, -9f, 2f)),
            (5.4f, At(6f, 8f, 2f)), (6.4f, At(-8f, 2f, 8f)), (8f, At(-6f, -10f, 5f))));
    }

    /// <summary>The wall is 0.17 m behind the body's middle.</summary>
    private static LifeAct Lean()
    {
        // The feet are 0.22 and 0.30 ahead while the hips stay near the middle and tip back by 10
        // degrees, so the back comes to the wall.
        Stance leans = Crossed(OnLeg(1f)) with
        {
            Hips = new(0.02f, 0.835f, 0.03f),
            HipsTurn = new(-10f, 0f, 2f),
            Trunk = new(2f, 0f, -3f),
            Head = new(2f, 14f, 0f),
            RightFoot = new StanceFoot(new(0.09f, 0f, 0.22f), 0f, 12f),
            LeftFoot = new StanceFoot(new(-0.11f, 0f, 0.30f), 0f, -16f),
        };
        // Only the head has keys of its own, because the back and feet must not slide.
        return new("lean", 8f, true, new FollowThrough(8f, true, 0.7f,
            (0f, leans), (3f, leans with { Head = new(4f, -20f, 2f) }), (5.5f, leans with { Head = new(10f, -6f, 0f) }), (8f, leans)));
    }

    /// <summary>Back, hands up, and then wary.</summary>
    private static LifeAct Startle()
    {
        // The right foot goes back from −0.02 to −0.24, and the hips follow by about 10 cm. The
        // hands are not named and hang as in calm.
        Stance calm = OnLeg(1f), wary = calm with
        {
            Hips = new(0f, 0.845f, -0.10f),
            HipsTurn = new(4f, -14f, 0f),
            Trunk = new(6f, 6f, 0f),
            Head = default,
            RightFoot = new StanceFoot(new(0.17f, 0f, -0.24f), 0f, 30f),
            LeftFoot = new StanceFoot(new(-0.12f, 0f, 0.06f), 0f, -6f),
        };
        // The jump back takes 0.13 s, about three frames at the 24 a second of an act that plays
        // once. The trunk is thrown back to −14 there and then bends ahead to 6. The act ends in
        // wary, not in calm, so what follows it must start from there.
        return new("startle", 1.6f, false, new FollowThrough(1.6f, false, 2.6f,
            (0f, calm),
            (0.13f, wary with
            {
                Hips = new(0f, 0.875f, -0.09f), Trunk = new(-14f, 8f, 0f), Head = new(-8f, 0f, 4f),
                LeftHand = LifeHand.Open(-1f, 0.30f, 1.30f, 0.34f, 1f), RightHand = LifeHand.Open(1f, 0.33f, 1.28f, 0.30f, 1f),
            }),
            (0.55f, wary with
            {
                LeftHand = LifeHand.Open(-1f, 0.26f, 1.20f, 0.36f, 0.9f), RightHand = LifeHand.Open(1f, 0.28f, 1.16f, 0.32f, 0.9f),
            }),
            (1.1f, wary), (1.6f, wary)));
    }
}
