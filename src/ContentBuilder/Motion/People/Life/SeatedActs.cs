/*
 * Makes the clips of people on a seat, each a list of timed stances handed to a FollowThrough.
 * Nearly all stances are copies of Seated with a few parts replaced, so a change to Seated moves
 * feet, hips and hands in many clips at once. Standing and Halfway lead to and from the seat and
 * also serve LyingActs. A loop has the same stance at its first and last key, so that it closes
 * without a jump.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What people do on a seat of 0.41 m. The body stands in the seat's middle, and those who sit down or get up do so from 0.34 m
/// before it.
/// </summary>
internal static class SeatedActs
{
    /// <summary>
    /// The hips' point lies 0.135 m above the seat, thus at 0.545 m.
    /// </summary>
    private const float Seat = 0.41f;

    /// <summary>Upright, hands on the knees.</summary>
    public static readonly Stance Seated = new()
    {
        Hips = new(0f, Seat + 0.135f, -0.03f),
        HipsTurn = new(-6f, 0f, 0f),
        Trunk = new(20f, 0f, 0f),
        Head = new(6f, 0f, 0f),
        LeftFoot = new StanceFoot(new(-0.17f, 0f, 0.40f), 0f, -12f),
        RightFoot = new StanceFoot(new(0.16f, 0f, 0.33f), 0f, 14f),
        LeftHand = OnKnee(-1f, 0.29f),
        RightHand = OnKnee(1f, 0.26f),
    };

    /// <summary>Elbows on the knees, hands folded.</summary>
    private static readonly Stance s_bent = Seated with
    {
        Trunk = new(40f, 0f, 0f),
        Head = new(10f, 0f, 0f),
        LeftHand = LifeHand.Of(-1f, new(0.045f, 0.70f, 0.50f), new(-0.6f, -0.35f, 0.8f), new(-0.3f, 1f, 0.2f), new(1f, -0.7f, 0f), 0.45f),
        RightHand = LifeHand.Of(1f, new(0.03f, 0.72f, 0.47f), new(-0.6f, -0.35f, 0.8f), new(-0.3f, 1f, 0.2f), new(1f, -0.7f, 0f), 0.45f),
    };

    /// <summary>
    /// sit-down ends in Seated, where stand-up, sit and sit-laugh begin. The other loops begin in a
    /// stance of their own.
    /// </summary>
    public static IEnumerable<LifeAct> MakeAll() =>
    [
        SitDown(), StandUp(), Sit(), Warm(), Eat(), Smoke(), Tell(), Laugh(), Doze(), PlayCards(), PlayFlute(),
    ];

    /// <summary>
    /// Works for either side, as LifeHand.Of turns x round for the left. Each hand lies a little
    /// behind its own foot: 0.29 to 0.40 on the left, 0.26 to 0.33 on the right.
    /// </summary>
    private static StanceHand OnKnee(float x, float ahead)
    {
        return LifeHand.Of(x, new(0.16f, 0.665f, ahead), new(-0.25f, -0.3f, 1f), new(-1f, 0.1f, -0.1f), new(1f, -0.35f, -0.4f));
    }

    /// <summary>Before the seat.</summary>
    public static Stance Standing()
    {
        Stance idle = PersonActs.Idle(0f);
        // The feet are those of Seated, so they stay in place while the body goes down or up. The
        // head and the directions of the hands remain from the idle stance.
        return idle with
        {
            Hips = new(0f, 0.875f, 0.34f),
            HipsTurn = default,
            Trunk = default,
            LeftFoot = Seated.LeftFoot,
            RightFoot = Seated.RightFoot,
            LeftHand = idle.LeftHand with { Palm = new(-0.30f, 0.80f, 0.39f) },
            RightHand = idle.RightHand with { Palm = new(0.30f, 0.80f, 0.38f) },
        };
    }

    /// <summary>Between both: the hips go back before they go down, and one hand feels for the seat.</summary>
    public static Stance Halfway() => Standing() with
    {
        Hips = new(0f, 0.72f, 0.12f),
        HipsTurn = new(24f, -4f, 0f),
        Trunk = new(26f, -6f, 0f),
        Head = new(34f, -24f, 0f),
        LeftHand = LifeHand.Of(-1f, new(0.16f, 0.72f, 0.38f), new(-0.2f, -0.7f, 0.7f), new(-1f, 0f, 0f), new(1f, 0.2f, -0.4f), 0.2f),
        RightHand = LifeHand.Of(1f, new(0.30f, 0.60f, 0.02f), new(0.1f, -1f, -0.1f), new(-0.3f, 0f, 1f), new(0.5f, 0.4f, -1f), 0.1f),
    };

    /// <summary>
    /// The trunk goes further than it has to, to 34 degrees at 1.1 s, and only then comes up to the
    /// 20 of Seated. The head turns to look back for the seat first.
    /// </summary>
    private static LifeAct SitDown()
    {
        Stance up = Standing();
        return new("sit-down", 1.9f, false, new FollowThrough(1.9f, false, 1.7f,
            (0f, up), (0.28f, up with { Head = new(22f, -34f, 0f), Trunk = new(6f, -10f, 0f) }), (0.72f, Halfway()),
            (1.1f, Seated with { Trunk = new(34f, 0f, 0f), Head = new(16f, -8f, 0f) }), (1.55f, Seated), (1.9f, Seated)));
    }

    /// <summary>
    /// The trunk leans to 46 degrees while the hips are still on the seat, to bring the weight over
    /// the feet. Halfway looks round for the seat, which is of no use here, so its head is replaced
    /// to look ahead.
    /// </summary>
    private static LifeAct StandUp()
    {
        Stance up = Standing();
        return new("stand-up", 1.6f, false, new FollowThrough(1.6f, false, 1.8f,
            (0f, Seated), (0.35f, Seated with { Trunk = new(46f, 0f, 0f), Head = new(18f, 0f, 0f) }),
            (0.8f, Halfway() with { Head = new(6f, 0f, 0f) }), (1.2f, up), (1.6f, up)));
    }

    /// <summary>
    /// Two keys of Seated close the loop, after a while bent over the knees.
    /// </summary>
    private static LifeAct Sit() => new("sit", 8f, true, new FollowThrough(8f, true, 0.8f,
        (0f, Seated), (2f, Seated with { Head = new(4f, 22f, 2f) }), (3.6f, s_bent), (6.4f, s_bent with { Head = new(14f, -10f, 0f) }),
        (7.6f, Seated), (8f, Seated)));

    private static LifeAct Warm()
    {
        // A shift moves the hands against each other: 0.02 puts the left one at 0.88 and the right
        // one at 0.86. The value apart is each palm's distance from the middle.
        Stance At(float shift, float apart = 0.15f) => Seated with
        {
            Trunk = new(30f, 0f, 0f),
            Head = new(10f, 0f, 0f),
            LeftHand = LifeHand.AtFire(-1f, 0.86f + shift, apart),
            RightHand = LifeHand.AtFire(1f, 0.88f - shift, apart),
        };
        // Takes only trunk, head, hips and feet from At. The palms are 2.2 cm from the middle on
        // either side, and the shift slides one ahead while the other goes back.
        Stance Rub(float shift) => At(0f) with
        {
            LeftHand = LifeHand.Of(-1f, new(0.022f, 0.84f, 0.43f + shift), new(-0.15f, 0.5f, 1f), new(0f, 1f, -0.4f), new(0.8f, -1f, 0f), 0.1f),
            RightHand = LifeHand.Of(1f, new(0.022f, 0.84f, 0.43f - shift), new(-0.15f, 0.5f, 1f), new(0f, 1f, -0.4f), new(0.8f, -1f, 0f), 0.1f),
        };
        // The strokes are 0.25 s apart. A loop has 12 frames a second, so each gets about three;
        // much quicker ones would be lost between frames.
        return new("sit-warm", 8f, true, new FollowThrough(8f, true, 1f,
            (0f, At(0f)), (1.6f, At(0.02f)), (3f, At(-0.02f, 0.17f) with { Head = new(8f, 12f, 0f) }), (3.7f, Rub(0.025f)),
            (3.95f, Rub(-0.03f)), (4.2f, Rub(0.03f)), (4.45f, Rub(-0.03f)), (4.7f, Rub(0.03f)), (5.4f, At(0.01f)), (8f, At(0f))));
    }

    private static LifeAct Eat()
    {
        Stance held = Seated with
        {
            Trunk = new(24f, 0f, 0f), Head = new(14f, 0f, 0f), LeftHand = LifeHand.InLap(-1f), RightHand = LifeHand.InLap(1f),
        };
        // The head rises from 14 to 6 degrees while the trunk leans in, so that mouth and hand
        // meet.
        Stance bite = held with { Trunk = new(27f, 0f, 0f), Head = new(6f, 0f, 0f), RightHand = LifeHand.AtMouth(1f) };
        // The bite is over after 1.8 s, and the rest of the loop is for chewing and a look aside.
        return new("sit-eat", 6f, true, new FollowThrough(6f, true, 1.2f,
            (0f, held), (0.6f, bite), (1f, bite with { Head = new(9f, 0f, 0f) }), (1.8f, held),
            (3.6f, held with { Head = new(2f, 20f, 0f) }), (5.2f, held), (6f, held)));
    }

    private static LifeAct Smoke()
    {
        Stance held = Seated with { Trunk = new(14f, 0f, 0f), Head = default };
        // Higher and nearer than the hand that eats, 1.14 and 0.25 against 1.085 and 0.29, because
        // the trunk leans only 14 degrees here and not 27.
        Stance draw = held with { RightHand = LifeHand.AtMouth(1f, 1.14f, 0.25f) };
        // The head goes back after the draw, while the hand sinks to the knee again.
        return new("sit-smoke", 8f, true, new FollowThrough(8f, true, 0.9f,
            (0f, held), (1f, draw), (2.2f, draw with { Head = new(4f, 0f, 0f) }), (3.4f, held with { Head = new(-12f, 6f, 0f) }),
            (5f, held with { Head = new(-8f, 8f, 0f) }), (8f, held)));
    }

    /// <summary>Somebody tells of a beast: so big it was, and with such claws.</summary>
    private static LifeAct Tell()
    {
        Stance calm = Seated with { Trunk = new(12f, 0f, 0f), Head = default };
        // The value apart counts from the middle to one palm, so 0.50 shows a beast one metre
        // wide.
        Stance Size(float apart, float up, float trunk, float look = 0f) => calm with
        {
            Trunk = new(trunk, 0f, 0f),
            Head = new(0f, look, 0f),
            LeftHand = LifeHand.Of(-1f, new(apart, up, 0.42f), new(0.1f, 0.35f, 1f), new(0f, 1f, -0.3f), new(0.8f, -1f, 0f), 0.1f),
            RightHand = LifeHand.Of(1f, new(apart, up, 0.42f), new(0.1f, 0.35f, 1f), new(0f, 1f, -0.3f), new(0.8f, -1f, 0f), 0.1f),
        };
        // Fingers up and half closed. The hands stay where they are, and the lunge comes from the
        // trunk alone.
        Stance Claws(float trunk, float look) => calm with
        {
            Trunk = new(trunk, 0f, 0f),
            Head = new(-2f, look, 0f),
            LeftHand = LifeHand.Of(-1f, new(0.33f, 1.17f, 0.44f), new(-0.1f, 0.9f, 0.45f), new(-1f, 0.2f, 0f), new(0.9f, -1f, 0f), 0.5f),
            RightHand = LifeHand.Of(1f, new(0.33f, 1.17f, 0.44f), new(-0.1f, 0.9f, 0.45f), new(-1f, 0.2f, 0f), new(0.9f, -1f, 0f), 0.5f),
        };
        // The trunk gives way from 20 to 6 degrees as the hands part. It then jumps from 2 to 28
        // within 0.6 s for the claws.
        return new("sit-tell", 7f, true, new FollowThrough(7f, true, 1.3f,
            (0f, calm), (0.5f, Size(0.20f, 0.95f, 20f)), (1.2f, Size(0.50f, 1.02f, 6f)), (2.3f, Size(0.51f, 1f, 8f, 16f)),
            (2.9f, Claws(2f, 0f)), (3.5f, Claws(28f, 6f)), (4.5f, Claws(26f, -10f)), (5.6f, calm), (7f, calm)));
    }

    private static LifeAct Laugh()
    {
        // Negative values lean back, positive ones ahead. The hands remain on the knees
        // throughout.
        Stance Back(float trunk, float head) => Seated with { Trunk = new(trunk, 0f, 0f), Head = new(head, 0f, 4f) };
        // The shaking is made of small returns between the big swings, as in −4, 2, −3 and then
        // 32, 26, 31 degrees.
        return new("sit-laugh", 6f, true, new FollowThrough(6f, true, 1.4f,
            (0f, Seated), (0.4f, Back(-4f, -22f)), (0.7f, Back(2f, -14f)), (1f, Back(-3f, -21f)), (1.5f, Back(32f, 18f)),
            (1.9f, Back(26f, 12f)), (2.3f, Back(31f, 16f)), (3f, Back(-2f, -16f)), (3.5f, Back(22f, 12f)), (5f, Seated), (6f, Seated)));
    }

    private static LifeAct Doze()
    {
        // Arms crossed: a negative x in LifeHand.Of takes each hand past the middle, the right one
        // to −0.12 and the left one to 0.10.
        Stance asleep = Seated with
        {
            Trunk = new(22f, 0f, 5f),
            Head = new(46f, 6f, 12f),
            RightHand = LifeHand.Of(1f, new(-0.12f, 0.83f, 0.25f), new(-1f, 0.1f, -0.1f), new(0f, 1f, 0.3f), new(1f, -0.9f, 0.1f), 0.4f),
            LeftHand = LifeHand.Of(-1f, new(-0.10f, 0.79f, 0.22f), new(-1f, 0f, 0f), new(0f, 1f, 0.3f), new(1f, -0.9f, 0.1f), 0.4f),
        };
        // The head sinks for 6.4 s and jerks up within 0.4 s, from 54 to 20 degrees, before it
        // drops again. The breath fits twice into the 9 s.
        return new("sit-doze", 9f, true, new FollowThrough(9f, true, 0.8f,
            (0f, asleep), (6.4f, asleep with { Head = new(54f, 6f, 14f), Trunk = new(26f, 0f, 6f) }),
            (6.8f, asleep with { Head = new(20f, 2f, 4f), Trunk = new(18f, 0f, 2f) }), (9f, asleep))) { Breath = 4.5f };
    }

    /// <summary>At a table: he looks at his cards, lays one down, and looks at who has to follow.</summary>
    private static LifeAct PlayCards()
    {
        // The right hand keeps the cards in front of the chest for the whole clip, and the left
        // one does the playing.
        Stance held = Seated with
        {
            Trunk = new(16f, 0f, 0f),
            Head = new(16f, 0f, 0f),
            RightHand = LifeHand.Of(1f, new(0.06f, 0.97f, 0.36f), new(-1f, 0.2f, 0.15f), new(0.05f, 1f, -0.25f), new(1f, -0.9f, 0f), 0.6f),
            LeftHand = LifeHand.Of(-1f, new(0.16f, 0.80f, 0.42f), new(-0.5f, -0.1f, 1f), new(-1f, 0.3f, 0f), new(1f, -0.6f, -0.3f)),
        };
        // The left palm comes to within a few centimetres of the cards, 8 cm above the right one.
        Stance picks = held with
        {
            LeftHand = LifeHand.Of(-1f, new(0.02f, 1.05f, 0.38f), new(-1f, 0.35f, 0.2f), new(-0.2f, 0.6f, -0.8f), new(1f, -0.7f, 0f), 0.5f),
        };
        // The trunk leans 8 degrees further, since the hand has to reach 0.58 ahead.
        Stance lays = held with
        {
            Trunk = new(24f, 4f, 0f),
            Head = new(18f, 0f, 0f),
            LeftHand = LifeHand.Of(-1f, new(0.04f, 0.82f, 0.58f), new(-0.2f, -0.35f, 1f), new(-1f, 0.2f, 0f), new(1f, -0.5f, -0.2f), 0.4f),
        };
        // Picking and laying are each keyed twice, so that the hand stops there for a moment.
        return new("sit-cards", 10f, true, new FollowThrough(10f, true, 1.2f,
            (0f, held), (1.4f, held with { Head = new(18f, 8f, 4f) }), (2.2f, picks), (2.7f, picks), (3.2f, lays), (3.6f, lays), (4.4f, held),
            (5.2f, held with { Head = new(-2f, 0f, -3f) }), (7.6f, held with { Head = new(-4f, 12f, 4f) }), (8.6f, held), (10f, held)));
    }

    /// <summary>Both hands are on the flute, which goes down from the mouth, and he sways with the tune.</summary>
    private static LifeAct PlayFlute()
    {
        // Sway runs from −1 to 1, nod is in degrees, and finger is in metres along the flute.
        Stance At(float sway, float nod, float finger)
        {
            var tool = new Vector3(sway * 0.012f, 1.063f, 0.455f);
            // The flute tilts by the same three degrees as the trunk below, so both sway as one.
            Quaternion turned = Turn.Of(new(-62f, 0f, sway * 3f));
            // Both hands are placed from the flute and so cannot leave it. They are 0.14 m apart
            // along it, and a finger of 0.004 brings them to 0.132.
            return Seated with
            {
                Trunk = new(12f, sway * 4f, sway * 3f),
                Head = new(8f + nod, 0f, sway * 4f),
                RightHand = LifeHand.Around(1f, tool, turned, -0.04f + finger, new(-0.9f, 0f, 0.3f), new(1f, -0.8f, 0f)),
                LeftHand = LifeHand.Around(-1f, tool, turned, 0.1f - finger, new(-0.9f, 0f, 0.3f), new(1f, -0.7f, 0f)),
            };
        }

        // A beat is 0.9 s long, and eight of them fill the loop. The fingers move on every second
        // beat.
        return new("sit-flute", 7.2f, true, new FollowThrough(7.2f, true, 1.1f,
            (0f, At(0f, 0f, 0f)), (0.9f, At(1f, 5f, 0.004f)), (1.8f, At(0.3f, -2f, 0f)), (2.7f, At(-0.8f, 4f, 0.004f)), (3.6f, At(0f, -3f, 0f)),
            (4.5f, At(0.8f, 6f, 0.004f)), (5.4f, At(0f, 0f, 0f)), (6.3f, At(-1f, 5f, 0.004f)), (7.2f, At(0f, 0f, 0f))));
    }
}
