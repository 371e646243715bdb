using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A drum that turns with every shot, swings out to the left and is filled round by round: which rounds are in it is the game's to
/// say.
/// </summary>
internal sealed class Revolver : HeldWeapon
{
    private const int Chambers = 6;
    private const float DrumRadius = 0.0125f;
    private const float DrumHeight = 0.0305f;

    /// <summary>How far the drum swings out, in degrees.</summary>
    private const float Out = 82f;

    /// <summary>Below the barrel: there the drum swings.</summary>
    private static readonly Vector3 s_hinge = new(-0.004f, 0.008f, 0.060f);

    /// <summary>Muzzle down and away, so that one looks into the chambers.</summary>
    private static readonly Spot s_loading = Spot.Eye(0.080f, -0.042f, 0.365f, 30f, -24f, 28f);
    private static readonly Spot s_emptying = Spot.Eye(0.050f, -0.050f, 0.34f, -52f, -26f, 18f);

    /// <summary>
    /// A round between thumb and two fingers, seen from the round. The hand comes from the left and below, palm up, so that the
    /// chambers stay in sight: that is said before the eye and turned into the weapon's space.
    /// </summary>
    private static readonly Spot s_pinch = new Hold
    {
        Side = -1f, Middle = new(0f, 0f, -0.004f), Fingers = Seen(0.86f, 0.34f, 0.38f), Palm = Seen(-0.25f, 0.90f, 0.35f), Depth = 0.016f,
        Along = 0.146f, Shift = 0.014f, ThumbTip = Seen(-0.004f, 0.0095f, -0.005f), ThumbPole = Seen(-0.6f, 1f, -0.5f),
        IndexTip = Seen(0.004f, -0.0115f, 0.002f), Solids = [new(new(0f, 0f, 0.008f), new(0.007f, 0.007f, 0.020f), 0.006f)],
    }.Solve();

    public override string ReloadState => "Reload open";

    private static Spot Pouch => Spot.Eye(-0.13f, -0.36f, 0.26f, -20f, 35f, -50f) with { Shape = s_pinch.Shape };

    protected override void Describe()
    {
        Build(BuildFrame);
        AddPart("drum", new(0f, DrumHeight, 0.022f), BuildDrum);
        for (int i = 0; i < Chambers; i++)
        {
            (float sine, float cosine) = MathF.SinCos((i * MathF.Tau / Chambers) + (MathF.PI / 2f));
            Vector3 chamber = new(cosine * DrumRadius, DrumHeight + (sine * DrumRadius), -0.0012f);
            AddPart($"round{i + 1}", chamber, p => p.Round(chamber, 0.0056f, 0.037f), "drum");
        }

        AddPart("hammer", new(0f, 0.026f, -0.034f), p => p.Profile(0.0075f, 0.001f, Blued, new(-0.040f, 0.022f), new(-0.022f, 0.034f),
            new(-0.022f, 0.050f), new(-0.030f, 0.052f), new(-0.044f, 0.062f), new(-0.050f, 0.058f), new(-0.040f, 0.044f)));
        AddPart("trigger", new(0f, 0.003f, 0.018f), p => p.Profile(0.0070f, 0.001f, Steel, new(0.012f, 0.005f), new(0.023f, 0.005f),
            new(0.0200f, -0.008f), new(0.0255f, -0.020f), new(0.0200f, -0.0205f), new(0.0130f, -0.008f)));

        RightHold = new Hold
        {
            Middle = new(0f, -0.034f, -0.044f), Fingers = new(-0.22f, -0.26f, 0.94f), Palm = new(-0.95f, 0f, -0.22f), Depth = 0.0315f,
            Along = 0.066f, ThumbTip = new(-0.0205f, 0.004f, -0.020f), ThumbPole = new(-0.5f, 1f, -0.1f),
            ThumbWay = new(-1f, 0.05f, 0.12f), IndexTip = new(0.001f, -0.008f, 0.0290f), Fan = 0.5f,
            Solids =
            [
                new(new(0f, -0.034f, -0.046f), new(0.0145f, 0.060f, 0.0220f), 0.009f, 16f),
                new(new(0f, 0.026f, 0.02f), new(0.0125f, 0.024f, 0.055f), 0.003f),
            ],
        };
        LeftHold = Holds.Second(new(-0.002f, -0.044f, -0.034f), new(-0.024f, -0.004f, 0.018f));
        Ready = Spot.Eye(0.092f, -0.116f, 0.42f, -1.5f, -3.5f, 3f);
        Sight = new(0f, 0.0650f, -0.012f);
        Relief = 0.39f;
        AimedShare = 0.6f;
        Times = (0.55f, 0.40f, 0.22f);
        Recoil = new Recoil { Back = 0.040f, Lift = 17f, Aside = 1.4f, Roll = 4f, Attack = 0.046f, Pivot = new(0.03f, -0.05f, -0.11f) };
        Mark("muzzle", new(0f, 0.0415f, 0.192f));
    }

    protected override void AddActs()
    {
        base.AddActs();
        Add("fire", Fire(Ready, 1f));
        Add("fire-aimed", Fire(Aimed, AimedShare));
        Add("open", Open());
        for (int i = 1; i <= Chambers; i++)
        {
            Add($"load-{i}", Load(i));
        }

        Add("close", Close());
    }

    protected override void AddStates(WeaponCycle cycle)
    {
        AddFire(cycle);
        const string Speed = "reload_speed";
        cycle.Add("Reload open", "open", Speed, $"{{ $type: \"DropBullets\", delay: 0.54 }}, {WeaponCycle.ForbidAiming}", [new CycleWay("Load 1") { After = 1f }]);
        foreach (int i in Enumerable.Range(1, Chambers))
        {
            CycleWay end = new("Reload close") { After = 1f };
            IEnumerable<CycleWay> ways = i < Chambers ? [new CycleWay($"Load {i + 1}", $"Ammo to reload > {i}") { After = 1f }, end] : [end];
            string show = $"{{ $type: \"ReloadStateHandler\" }}, {{ $type: \"ActivateBullet\", index: {i - 1}, delay: 0 }}";
            cycle.Add($"Load {i}", $"load-{i}", Speed, show, ways);
        }

        cycle.Add("Reload close", "close", Speed, WeaponCycle.AllowAiming, [new CycleWay("Idle") { After = 1f, Fade = 0.08f }]);
    }

    private static Vector3 Seen(float x, float y, float z)
    {
        return Vector3.Transform(new Vector3(x, y, z), Quaternion.Conjugate(s_loading.Turned));
    }

    private static void BuildFrame(Shape s)
    {
        // A window for the drum: top strap, back, floor.
        s.Profile(0.0150f, 0.0015f, Steel, new(-0.020f, 0.058f), new(0.074f, 0.058f), new(0.074f, 0.051f), new(-0.020f, 0.051f));
        s.Profile(0.0200f, 0.002f, Steel, new(-0.040f, 0.050f), new(-0.018f, 0.058f), new(-0.002f, 0.058f), new(-0.002f, 0.004f),
            new(-0.036f, 0.004f), new(-0.050f, 0.026f));
        s.Profile(0.0170f, 0.002f, Steel, new(-0.006f, 0.012f), new(0.074f, 0.012f), new(0.074f, 0.002f), new(0.010f, -0.002f),
            new(-0.030f, -0.002f));
        s.Profile(0.0170f, 0.002f, Steel, new(0.046f, 0.058f), new(0.078f, 0.058f), new(0.078f, 0.004f), new(0.046f, 0.004f));
        s.Pipe(0f, 0.0415f, 0.074f, 0.190f, 0.0098f, Steel, 12);
        s.Profile(0.0070f, 0.001f, Steel, new(0.076f, 0.058f), new(0.186f, 0.056f), new(0.186f, 0.046f), new(0.076f, 0.046f));
        s.Profile(0.0120f, 0.002f, Steel, new(0.076f, 0.034f), new(0.160f, 0.034f), new(0.170f, 0.026f), new(0.160f, 0.020f),
            new(0.076f, 0.020f));
        s.Band(0.0090f, 0.0034f, Worn(Steel), new(0.046f, 0.003f), new(0.044f, -0.016f), new(0.034f, -0.026f), new(0.008f, -0.027f),
            new(-0.010f, -0.018f));
        s.Profile(0.0045f, 0.0008f, Black, new(0.160f, 0.055f), new(0.170f, 0.0655f), new(0.182f, 0.0655f), new(0.184f, 0.055f));
        s.Block(new(0f, 0.0630f, 0.1685f), new(0.0030f, 0.0038f, 0.0012f), Orange);
        s.Block(new(-0.0062f, 0.0610f, -0.012f), new(0.0066f, 0.0066f, 0.008f), Black);
        s.Block(new(0.0062f, 0.0610f, -0.012f), new(0.0066f, 0.0066f, 0.008f), Black);

        // A grip that grows towards its foot.
        s.Profile(0.0290f, 0.006f, Walnut, new(-0.044f, 0.030f), new(-0.012f, 0.003f), new(-0.022f, -0.030f), new(-0.036f, -0.086f),
            new(-0.082f, -0.078f), new(-0.068f, -0.030f), new(-0.054f, 0.014f));
        s.Block(new(0f, -0.030f, -0.045f), new(0.0305f, 0.008f, 0.008f), Brass);
    }

    private static void BuildDrum(Shape p)
    {
        for (int i = 0; i < Chambers; i++)
        {
            // Flutes between the chambers.
            (float sine, float cosine) = MathF.SinCos(i * MathF.Tau / Chambers);
            (float between, float aside) = MathF.SinCos((i + 0.5f) * MathF.Tau / Chambers);
            Vector2 chamber = new Vector2(cosine, sine) * DrumRadius;
            p.Bar(chamber.X, DrumHeight + chamber.Y, 0.0005f, 0.0435f, 0.0082f, Steel, 9);
            p.Bar(chamber.X, DrumHeight + chamber.Y, -0.0004f, 0.0008f, 0.0064f, Black, 9);
            p.Bar(aside * 0.0085f, DrumHeight + (between * 0.0085f), 0.001f, 0.043f, 0.0085f, Blued, 7);
        }

        p.Bar(0f, DrumHeight, -0.001f, 0.070f, 0.0030f, Worn(Steel), 7);
    }

    private Spot Drum(float swing, float spin)
    {
        Quaternion turned = Turn.Z(swing);
        Vector3 at = s_hinge + Vector3.Transform(At("drum").At - s_hinge, turned);
        return new Spot("weapon", at, Quaternion.Normalize(turned * Turn.Z(spin)));
    }

    private Act Fire(Spot from, float size)
    {
        return new Act(this, 0.50f, from).Kick(0.034f, size)
            .Put("drum", Drum(0f, 60f)).Move("drum", 0f, 0.030f, Drum(0f, 0f), Pace.Fast)
            .Put("hammer", At("hammer", pitch: -20f)).Move("hammer", 0f, 0.022f, At("hammer", pitch: -38f))
            .Move("hammer", 0.024f, 0.034f, At("hammer"), Pace.Strike)
            .Put("trigger", At("trigger", pitch: 18f)).Move("trigger", 0.14f, 0.28f, At("trigger"))
            .Call(0.032f, "Shoot");
    }

    /// <summary>The drum swings out, the muzzle goes up, the palm strikes the rod and the cases fall.</summary>
    private Act Open()
    {
        HandShape flat = HandShape.Of(-1f, 12f, 16f, 8f, new Vector3(-0.35f, 0.7f, 0.6f));
        Quaternion palmBack = Turn.Between(Vector3.UnitZ, Vector3.UnitX, new(0.95f, 0.25f, 0.10f), new(0.1f, 0f, -1f));
        Spot strike = new("weapon", new(-0.100f, 0.010f, 0.094f), palmBack, flat);
        return new Act(this, 0.95f)
            .Move("weapon", 0f, 0.24f, s_loading.Moved(0f, 0.015f, 0.01f, -32f)).Move("weapon", 0.26f, 0.48f, s_emptying)
            .Move("weapon", 0.52f, 0.58f, s_emptying.Moved(0f, -0.016f, -0.006f, 4f), Pace.Fast).Move("weapon", 0.66f, 0.95f, s_loading)
            .Move("drum", 0.14f, 0.27f, Drum(Out, 0f), Pace.Over)
            .Move("handL", 0.05f, 0.20f, new Spot("weapon", new(-0.085f, -0.02f, 0f), Left.Turned, flat))
            .Move("handL", 0.26f, 0.47f, strike)
            .Move("handL", 0.51f, 0.555f, strike with { At = strike.At - new Vector3(0f, 0f, 0.022f) }, Pace.Strike)
            .Move("handL", 0.62f, 0.95f, Pouch)
            .Sound(0.14f, "Mechanics/DrumOpen");
    }

    /// <summary>
    /// Up from the pouch, in, and the drum turns on. The hand is led by the chamber: the round lies between its fingers until it is
    /// home.
    /// </summary>
    private Act Load(int number)
    {
        string round = $"round{number}";
        Spot open = Drum(Out, -60f * (number - 1));
        Vector3 chamber = open.At + Vector3.Transform(At(round).At, open.Turned);
        Spot Before(float way) => s_pinch with { At = chamber + s_pinch.At - new Vector3(0f, 0f, way) };
        return new Act(this, 0.44f, s_loading).Put("drum", open)
            .Move("weapon", 0.20f, 0.27f, s_loading.Moved(0f, -0.005f, 0.005f, 1.5f), Pace.Fast).Move("weapon", 0.30f, 0.43f, s_loading)
            .Move("drum", 0.30f, 0.42f, Drum(Out, -60f * number), Pace.Over)
            .Put("handL", Pouch).Move("handL", 0f, 0.17f, Before(0.055f)).Move("handL", 0.17f, 0.24f, Before(0.003f), Pace.Strike)
            .Move("handL", 0.27f, 0.44f, Pouch)
            .Put(round, s_pinch.Carrying("handL", default)).Jump(round, 0.24f, At(round)).Sound(0.22f, "Mechanics/RoundIn");
    }

    /// <summary>A flick of the wrist shuts it.</summary>
    private Act Close()
    {
        return new Act(this, 0.62f, s_loading).Put("drum", Drum(Out, 0f)).Put("handL", Pouch)
            .Move("weapon", 0f, 0.12f, s_loading.Moved(-0.012f, 0.006f, 0f, -6f, -6f, 16f))
            .Move("weapon", 0.13f, 0.21f, s_loading.Moved(0.02f, 0f, 0f, -12f, 8f, -26f), Pace.Strike)
            .Move("weapon", 0.25f, 0.60f, Ready).Move("drum", 0.14f, 0.215f, Drum(0f, 0f), Pace.Strike)
            .Move("handL", 0.20f, 0.56f, Left).Sound(0.19f, "Mechanics/DrumClose");
    }
}
