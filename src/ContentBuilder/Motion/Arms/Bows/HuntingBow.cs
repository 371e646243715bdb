using System;
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Held slanting. As long as the trigger is held it stays drawn; let go, it looses, and the hand fetches the next arrow.
/// </summary>
internal sealed class HuntingBow : HeldWeapon
{
    private const float Tip = 0.56f, TipBack = -0.135f, Nock = 0.062f;

    /// <summary>How far the string is drawn, and by how many degrees the halves of a limb bend then: as many as the string allows.</summary>
    private const float Pull = 0.33f, Bend = 2f, TipBend = 11f;

    /// <summary>Where the outer half of a limb begins, by height and depth.</summary>
    private const float Knee = 0.24f, KneeDepth = 0.020f;

    private static readonly string[] s_springs = ["limbA", "tipA", "stringA", "limbB", "tipB", "stringB"];

    /// <summary>Turned up a little, so that an arrow meets the middle of the view 15 m away.</summary>
    private static readonly Spot s_aimed = Spot.Eye(0.035f, -0.145f, 0.68f, -2.5f, -0.2f, -18f);

    public override CycleWay[] Uses => [new CycleWay("Draw string", "Fire")];

    protected override void Describe()
    {
        Build(s =>
        {
            s.Profile(0.0260f, 0.006f, Walnut, new(-0.014f, -0.058f), new(0.014f, -0.058f), new(0.012f, 0.050f), new(-0.012f, 0.050f));
            s.Block(new(0.0100f, 0.0560f, 0f), new(0.0140f, 0.0060f, 0.0160f), Brass);
        });
        foreach ((string side, float way) in new[] { ("A", 1f), ("B", -1f) })
        {
            AddPart("limb" + side, new(0f, way * 0.05f, 0f), p => BuildLimb(p, way));
            AddPart("tip" + side, new(0f, way * Knee, KneeDepth), p => BuildTip(p, way), "limb" + side);

            // Two halves, a little longer than they need to be: drawn, they meet in the fingers.
            AddPart("string" + side, new(0f, way * Tip, TipBack), p => p.Tube(
                new(0f, way * Tip, TipBack), new(0f, way > 0f ? 0.022f : 0.088f, TipBack), 0.0013f, 0.0013f, 5, Bowmanship.Cord),
                "tip" + side);
        }

        Vector3 nock = new(0f, Nock, TipBack);
        AddPart("arrow", nock, p => p.Arrow(nock, 0.745f, 0.0034f, 0.085f, Oak));
        LeftHold = new Hold
        {
            Side = -1f, Middle = new(0f, -0.004f, 0f), Fingers = new(0.62f, -0.05f, 0.78f), Palm = new(0.78f, 0f, -0.62f), Depth = 0.031f,
            Along = 0.064f, ThumbTip = new(-0.004f, 0.040f, 0.024f), ThumbPole = new(-0.6f, 1f, 0f),
            Solids = [new(Vector3.Zero, new(0.0130f, 0.070f, 0.0140f), 0.007f)],
        };
        RightHold = new Hold
        {
            Middle = nock, Fingers = new(-0.80f, 0.10f, 0.60f), Palm = new(-0.55f, -0.05f, -0.80f), Depth = 0.020f, Along = 0.125f,
            Shift = 0.004f, ThumbTip = nock + new Vector3(0.020f, 0f, -0.006f), ThumbPole = new(0.3f, 1f, -0.6f),
            Solids = [new(nock, new(0.006f, 0.060f, 0.006f), 0.005f)],
        };
        IsZoomable = false;
        Ready = Spot.Eye(-0.035f, -0.165f, 0.52f, 2f, 7f, -40f);
        Running = Spot.Eye(-0.02f, -0.20f, 0.50f, 10f, 14f, -58f);
        Times = (0.6f, 0.45f, 0.2f);
        Recoil = new Recoil { Back = -0.018f, Lift = -3f, Roll = -4f, Attack = 0.05f, Pivot = default };
    }

    protected override void AddActs()
    {
        base.AddActs();
        Spot hand = Right with { At = Right.At + new Vector3(0f, 0f, -Pull) }, arrow = At("arrow", z: -Pull);
        Spot[] strained = [.. Strain("A", 1f), .. Strain("B", -1f)];

        // Drawn to the cheek: string, arrow and hand go back together.
        Act pull = new Act(this, 0.62f).Move("weapon", 0f, 0.42f, s_aimed)
            .Move("handR", 0.10f, 0.60f, hand).Move("arrow", 0.10f, 0.60f, arrow).Sound(0.06f, "Bows/Draw");
        Act loose = Strained(new Act(this, 0.42f, s_aimed));
        Add("drawn", Strained(new Act(this, 3f, s_aimed, true) { Drift = Breathe(0.4f) }));

        Spot open = hand with
        {
            At = hand.At + new Vector3(0.06f, -0.05f, -0.10f), Shape = HandShape.Of(1f, 34f, 44f, 24f, new Vector3(-0.35f, 0.62f, 0.7f)),
        };
        for (int i = 0; i < strained.Length; i++)
        {
            pull.Move(s_springs[i], 0.10f, 0.60f, strained[i]);
            loose.Move(s_springs[i], 0f, 0.035f, At(s_springs[i]), Pace.Strike);
        }

        Add("pull", pull);
        Add("loose", loose.Kick(0.01f)
            .Move("handR", 0f, 0.07f, open, Pace.Fast).Move("handR", 0.14f, 0.42f, Right).Move("weapon", 0.16f, 0.42f, Ready)
            .Jump("arrow", 0.1f, At("arrow")));

        // The quiver hangs at the hip, out of sight. There the arrow comes into the hand.
        Spot quiver = Spot.Eye(0.34f, -0.46f, 0.20f, 30f, -30f, 20f) with { Shape = Right.Shape };
        Add("nock", new Act(this, 0.85f).Move("handR", 0f, 0.26f, quiver)
            .Jump("arrow", 0.2f, Right.Carrying("handR", At("arrow").At)).Move("handR", 0.34f, 0.74f, Right)
            .Jump("arrow", 0.76f, At("arrow"))
            .Move("weapon", 0.1f, 0.4f, Ready.Moved(0.01f, 0.01f, -0.02f, 0f, 0f, 6f)).Move("weapon", 0.5f, 0.85f, Ready));

        Act Strained(Act act)
        {
            for (int i = 0; i < strained.Length; i++)
            {
                act.Put(s_springs[i], strained[i]);
            }

            return act.Put("handR", hand).Put("arrow", arrow);
        }
    }

    protected override void AddStates(WeaponCycle cycle)
    {
        cycle.Add("Draw string", "pull", "", new CycleWay("Drawn") { After = 1f });
        cycle.Add("Drawn", "drawn", "", new CycleWay("Fire", "!Fire"));
        cycle.Add("Fire", "loose", "FireStateHandler",
            new CycleWay("Nock", "Has arrow") { After = 1f }, new CycleWay("Idle") { After = 1f });
        cycle.Add("Nock", "nock", "ReloadStateHandler", new CycleWay("Idle") { After = 1f });
    }

    private static void BuildLimb(Shape p, float way)
    {
        AddBoards(p, way, new(0f, 0.045f), new(0.010f, 0.11f), new(0.016f, 0.17f), new(KneeDepth, Knee + 0.004f));
        p.Board(new(0f, way * 0.052f, 0f), new(0f, way * 0.066f, 0.003f), 0.0300f, 0.0190f, Red);
    }

    private static void BuildTip(Shape p, float way)
    {
        AddBoards(p, way, new(KneeDepth, Knee), new(0.002f, 0.36f), new(-0.052f, 0.47f), new(-0.118f, 0.555f), new(-0.128f, 0.590f));
        p.Board(new(0f, way * 0.500f, -0.075f), new(0f, way * 0.512f, -0.085f), 0.0200f, 0.0130f, Red);
    }

    /// <summary>Thinner and narrower towards the end, through points of depth and height.</summary>
    private static void AddBoards(Shape p, float way, params ReadOnlySpan<Vector2> line)
    {
        for (int i = 1; i < line.Length; i++)
        {
            float share = line[i].Y / 0.6f;
            p.Board(new(0f, way * line[i - 1].Y, line[i - 1].X), new(0f, way * line[i].Y, line[i].X), 0.030f - (0.016f * share),
                0.0150f - (0.0060f * share), i % 2 == 0 ? Oak : Oak * 0.93f);
        }
    }

    /// <summary>A limb bent back in two places, and its half of the string on the way to the fingers.</summary>
    private Spot[] Strain(string side, float way)
    {
        Spot limb = At("limb" + side, pitch: -way * Bend), tip = At("tip" + side, pitch: -way * TipBend);
        Vector3 fingers = Back(new(0f, Nock, TipBack - Pull), new(0f, way * 0.05f, 0f), limb.Turned);
        fingers = Back(fingers, new(0f, way * Knee, KneeDepth), tip.Turned);
        Vector3 cord = fingers - new Vector3(0f, way * Tip, TipBack);
        float pitch = MathF.Atan2(-way * cord.Z, -way * cord.Y) / Turn.Radians;
        return [limb, tip, At("string" + side, pitch: pitch)];

        static Vector3 Back(Vector3 point, Vector3 pivot, Quaternion turned) =>
            Vector3.Transform(point - pivot, Quaternion.Conjugate(turned)) + pivot;
    }
}
