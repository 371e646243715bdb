/*
 * Models a hinged shotgun and animates its shots and reloads. Describe draws the parts in weapon
 * coordinates with the barrels shut and the hammers cocked; AddActs makes the clips from those
 * resting poses; AddStates and the two lists of uses bind clips to conditions. Barrel choice hangs
 * on the count of loaded shells: two means right, fewer means left, and a reload of one shell
 * keeps to that order. The shells hang on the barrels and serve both as the case thrown out and as
 * the fresh round, so Reload must bring each back to its resting place.
 */
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Two barrels that break over a hinge. The right one fires first; a reload changes what has been fired. Each barrel always has a
/// shell or its case in it.
/// </summary>
internal sealed class DoubleShotgun : HeldWeapon
{
    private const float Broken = 36f;
    private const float Bore = 0.0310f;
    /// <summary>
    /// Degrees about the hammer's pivot, leaning back. The resting pose has this turn built in, so
    /// a hammer falls by turning through -Cocked.
    /// </summary>
    private const float Cocked = -42f;

    /// <summary>
    /// Part name and distance from the middle; left is negative. Reload takes the side from the
    /// sign.
    /// </summary>
    private static readonly (string Shell, float X) s_left = ("shell1", -0.0122f);
    private static readonly (string Shell, float X) s_right = ("shell2", 0.0122f);

    /// <summary>
    /// The order counts, as later ways are wider. With two shells to load, both barrels are filled.
    /// With one shell and both barrels empty, the left is filled, because a count of 1 then fires
    /// left. Otherwise the right one, fired first, is the empty one. Plain "Fire" would hold for
    /// any count, so it must come after "Loaded &lt; 2".
    /// </summary>
    public override CycleWay[] Uses =>
    [
        new CycleWay("Reload", "Reload", "Ammo to reload > 1") { Fade = 0.06f },
        new CycleWay("Reload left", "Reload", "Loaded < 1") { Fade = 0.06f },
        new CycleWay("Reload right", "Reload") { Fade = 0.06f },
        new CycleWay("Fire left", "Fire", "Loaded < 2"), new CycleWay("Fire", "Fire"),
    ];

    public override CycleWay[] AimedUses => [new CycleWay("Fire left zoomed", "Fire", "Loaded < 2"), new CycleWay("Fire zoomed", "Fire")];

    /// <summary>
    /// A Bool stays set until it is taken back, which AddStates has to reckon with.
    /// </summary>
    protected override string ReloadParameter => "Bool";

    protected override void Describe()
    {
        Build(BuildStock);
        AddPart("lever", new(0f, 0.042f, 0.010f), p => p.Profile(0.0090f, 0.001f, Steel, new(0.016f, 0.041f), new(0.016f, 0.045f),
            new(-0.030f, 0.043f), new(-0.034f, 0.039f)));
        foreach ((string side, float x) in new[] { ("L", -0.0135f), ("R", 0.0135f) })
        {
            var pivot = new Vector3(x, 0.030f, -0.006f);
            // Row vectors, so read from left to right: pivot to the origin, turn, and back again.
            // The outline below is thus drawn as the fallen hammer.
            Matrix4x4 cocked = Matrix4x4.CreateTranslation(-pivot) * Matrix4x4.CreateFromQuaternion(Turn.X(Cocked))
                * Matrix4x4.CreateTranslation(pivot);
            AddPart("hammer" + side, pivot, p => p.Within(cocked, () => p.ProfileAt(x, 0.0075f, 0.001f, Steel, new(-0.012f, 0.026f),
                new(0.004f, 0.028f), new(0.003f, 0.046f), new(0.010f, 0.050f), new(0.006f, 0.055f), new(-0.012f, 0.060f),
                new(-0.018f, 0.056f), new(-0.008f, 0.046f))));
        }

        AddPart("barrels", new(0f, 0.004f, 0.070f), BuildBarrels);
        foreach ((string name, float x) in new[] { s_left, s_right })
        {
            // Hung on the barrels, so it drops with them; its resting place is the closed chamber.
            AddPart(name, new(x, Bore, 0.0585f), p =>
            {
                p.Bar(x, Bore, 0.0585f, 0.0605f, 0.0112f, Worn(Brass));
                p.Bar(x, Bore, 0.0605f, 0.0740f, 0.0100f, Brass);
                p.Bar(x, Bore, 0.0740f, 0.1250f, 0.0098f, Red);
                p.Bar(x, Bore, 0.0578f, 0.0590f, 0.0030f, Copper, 7);
            }, "barrels");
        }

        RightHold = Holds.Neck(new(0.003f, -0.013f, 0.0290f), new(0.0270f, -0.008f, -0.020f), 0.014f);
        LeftHold = Holds.Below(new(0f, 0.018f, 0.240f), new(0.0225f, 0.0225f, 0.12f));
        Ready = Spot.Eye(0.118f, -0.148f, 0.385f, -1.5f, -5.5f, 4f);
        Running = Spot.Eye(0.125f, -0.232f, 0.40f, -12f, -44f, 22f);

        // The line falls towards the bead: straight along the rib, the thumb would fill the view.
        Sight = new(0f, 0.0640f, 0.060f);
        // The line falls 0.016 over 0.530, about 1.7 degrees, while the rib itself falls only
        // 0.002. The point lies within the brass bead that BuildBarrels draws at 0.0462.
        Bead = new(0f, 0.0480f, 0.590f);
        Relief = 0.44f;
        AimedShare = 0.75f;
        Times = (0.65f, 0.48f, 0.26f);
        Recoil = new Recoil { Back = 0.072f, Lift = 9.5f, Aside = 1.2f, Roll = 3.5f, Attack = 0.052f, Pivot = new(0.02f, -0.06f, -0.30f) };
        // One mark for both barrels, midway between them.
        Mark("muzzle", new(0f, Bore, 0.602f));
    }

    protected override void AddActs()
    {
        base.AddActs();
        Add("fire", Fire("hammerR", Ready, 1f));
        Add("fire-aimed", Fire("hammerR", Aimed, AimedShare));
        Add("fire-left", Fire("hammerL", Ready, 1f));
        Add("fire-left-aimed", Fire("hammerL", Aimed, AimedShare));
        Add("reload", Reload(s_left, s_right));
        Add("reload-left", Reload(s_left));
        Add("reload-right", Reload(s_right));
    }

    protected override void AddStates(WeaponCycle cycle)
    {
        AddFire(cycle);
        // The suffix is the one in "Fire left" and "Fire left zoomed", the states that the uses
        // lead to.
        AddFire(cycle, from: " left");

        // The game takes "Reload" back when the state is left, which a fade would put off until after the next transition.
        foreach ((string state, string clip) in new[] { ("Reload", "reload"), ("Reload left", "reload-left"), ("Reload right", "reload-right") })
        {
            cycle.Add(state, clip, "reload_speed", "ReloadStateHandler", [new CycleWay("Idle") { After = 1f }]);
        }
    }

    private static void BuildStock(Shape s)
    {
        // Thin where the hand is, then high and narrow.
        s.Profile(0.0340f, 0.007f, Walnut, new(-0.030f, 0.032f), new(-0.005f, 0.030f), new(-0.005f, -0.002f), new(-0.050f, -0.010f),
            new(-0.110f, -0.026f), new(-0.108f, 0.010f), new(-0.062f, 0.024f));
        s.Profile(0.0400f, 0.009f, Walnut, new(-0.098f, 0.014f), new(-0.098f, -0.022f), new(-0.190f, -0.060f), new(-0.360f, -0.105f),
            new(-0.366f, 0.004f), new(-0.180f, 0.014f));
        s.Profile(0.0410f, 0.004f, Black, new(-0.360f, -0.106f), new(-0.366f, 0.005f), new(-0.378f, 0.004f), new(-0.372f, -0.107f));
        // An upright breech with a flat in front of it. The hinge of the barrels, at depth 0.070
        // and height 0.004, lies within that flat.
        s.Profile(0.0440f, 0.004f, Blued, new(-0.012f, 0.040f), new(0.060f, 0.043f), new(0.062f, 0.012f), new(0.078f, 0.010f),
            new(0.078f, -0.006f), new(0f, -0.008f), new(-0.026f, 0.006f));
        foreach (float x in new[] { -0.0222f, 0.0222f })
        {
            s.ProfileAt(x, 0.0012f, 0.0004f, Worn(Steel), new(0.002f, 0.030f), new(0.044f, 0.032f), new(0.050f, 0.010f), new(0.010f, 0.004f));
        }

        s.Band(0.0110f, 0.0036f, Worn(Blued), new(0.046f, -0.006f), new(0.044f, -0.026f), new(0.034f, -0.036f), new(-0.010f, -0.036f),
            new(-0.028f, -0.024f), new(-0.034f, -0.008f));
        // Two triggers, the front one to the right. They are drawn into the body and are no parts,
        // so an act cannot move them.
        foreach ((float z, float x) in new[] { (0.020f, 0.004f), (-0.002f, -0.004f) })
        {
            s.ProfileAt(x, 0.0055f, 0.0008f, Steel, new(z - 0.004f, -0.004f), new(z + 0.005f, -0.004f), new(z + 0.002f, -0.014f),
                new(z + 0.006f, -0.024f), new(z + 0.001f, -0.0245f), new(z - 0.003f, -0.014f));
        }
    }

    private static void BuildBarrels(Shape p)
    {
        foreach (float x in new[] { -0.0122f, 0.0122f })
        {
            // Radius and distance from the middle are both 0.0122, so the barrels just touch.
            p.Pipe(x, Bore, 0.062f, 0.600f, 0.0122f, Blued, 12, 0.22f);
            p.Bar(x, Bore, 0.0605f, 0.120f, 0.0138f, Blued, 12, 0.0124f);
            // A dark disc at the breech, seen as an open bore while the shell is out.
            p.Bar(x, Bore, 0.0600f, 0.0612f, 0.0100f, Black * 0.5f);
        }

        p.Profile(0.0080f, 0.001f, Blued, new(0.062f, 0.040f), new(0.062f, 0.0455f), new(0.598f, 0.0435f), new(0.598f, 0.037f));
        p.Bar(0f, 0.0462f, 0.588f, 0.594f, 0.0026f, Worn(Brass), 7);
        p.Profile(0.0420f, 0.008f, Walnut, new(0.086f, 0.024f), new(0.086f, -0.006f), new(0.150f, -0.004f), new(0.300f, 0.006f),
            new(0.330f, 0.016f), new(0.330f, 0.026f));
        p.Profile(0.0440f, 0.002f, Brass, new(0.322f, 0.026f), new(0.322f, 0.010f), new(0.336f, 0.014f), new(0.336f, 0.026f));
    }

    /// <summary>
    /// The hammer falls within 0.014 s, the shot is called at 0.012 and the kick starts at 0.014.
    /// Later the hammer goes back to its resting pose, which is cocked, ready for the next shot.
    /// The size scales the kick: 1 from the hip, AimedShare when aimed.
    /// </summary>
    private Act Fire(string hammer, Spot from, float size)
    {
        return new Act(this, 0.62f, from).Kick(0.014f, size)
            .Move(hammer, 0.001f, 0.014f, At(hammer, pitch: -Cocked), Pace.Strike).Move(hammer, 0.36f, 0.48f, At(hammer))
            .Call(0.012f, "Shoot");
    }

    /// <summary>
    /// 2.5 s. The thumb turns the lever, the barrels drop by their own weight and throw the cases over the shoulder; fresh shells
    /// go in together; a jerk of the left hand shuts it.
    /// </summary>
    private Act Reload(params (string Shell, float X)[] shells)
    {
        Spot lifted = Spot.Eye(0.075f, -0.128f, 0.315f, -4f, -24f, 20f);

        // The left hand goes with the barrels, so its hold hangs on them.
        Vector3 hinge = At("barrels").At;
        // A closed barrel has no turn, so taking off the hinge is enough to express the hand's
        // place in the barrels' frame.
        Spot onBarrels = Left with { On = "barrels", At = Left.At - hinge };

        // Two shells lie side by side: thumb on one, fingers on the other. The hand comes from the left and below the open barrels.
        float halfWidth = 0.0113f + ((shells[^1].X - shells[0].X) / 2f);
        // Needs at least one shell, listed from left to right. For both, the half width is 0.0113
        // + 0.0244 / 2 = 0.0235 and the middle lies at x = 0; for one, it is 0.0113 around its own
        // bore.
        Vector3 middle = new Vector3((shells[0].X + shells[^1].X) / 2f, Bore, 0.0585f) - hinge;
        // Turns a direction meant for the weapon into the frame of the open barrels, by undoing
        // their drop. Straight ahead, (0, 0, 1), becomes about (0, 0.59, 0.81).
        Vector3 OnOpen(float x, float y, float z) => Vector3.Transform(new Vector3(x, y, z), Turn.X(-Broken));
        Spot carry = new Hold
        {
            Side = -1f, Middle = middle - new Vector3(0f, 0f, 0.014f), Fingers = OnOpen(0.74f, -0.20f, 0.62f),
            Palm = OnOpen(0.50f, 0.55f, -0.60f), Depth = 0.030f, Along = 0.118f, Shift = 0.008f,
            ThumbTip = middle + OnOpen(0.0035f - halfWidth, 0.010f, -0.010f), ThumbPole = OnOpen(-1f, 0.2f, -0.4f),
            Solids = [new(middle + new Vector3(0f, 0f, 0.012f), new(halfWidth, 0.0115f, 0.030f), 0.009f)],
        }.Solve("barrels");
        // The hand drawn back by the given way along the bores; at 0 the shells sit fully home.
        Spot Carry(float way, float up = 0f) => carry with { At = carry.At + new Vector3(0f, up, -way) };
        // Has the shape of the carrying hand already, so the fingers are closed around the shells
        // when they come into view.
        Spot pouch = Spot.Eye(-0.16f, -0.44f, 0.22f, 0f, 30f, -40f) with { Shape = carry.Shape };

        // The times hang together: the lever opens before the barrels drop at 0.32, the hand lets
        // go at 0.56 once they hang open, and it is back on them at 1.76, before they shut from
        // 1.79 to 1.895. Move one and check the rest, the sounds included.
        Act act = new Act(this, 2.5f)
            .Move("weapon", 0f, 0.30f, lifted).Move("weapon", 0.32f, 0.47f, lifted.Moved(0f, 0.014f, 0.01f, -6f, 0f, 3f), Pace.Fast)
            .Move("weapon", 0.50f, 0.85f, lifted.Moved(-0.005f, 0.004f, 0f, 1f, 1f, -1f))
            .Move("weapon", 1.42f, 1.49f, lifted.Moved(0f, -0.006f, 0.012f, 3f), Pace.Fast)
            .Move("weapon", 1.52f, 1.74f, lifted.Moved(0f, -0.012f, 0f, 8f, 2f, -2f))
            .Move("weapon", 1.80f, 1.90f, lifted.Moved(0f, 0.020f, -0.012f, -7f, 3f, -6f), Pace.Strike)
            .Move("weapon", 1.96f, 2.46f, Ready)
            .Move("lever", 0.22f, 0.32f, At("lever", yaw: 28f)).Move("lever", 1.88f, 1.93f, At("lever"), Pace.Fast)
            .Move("barrels", 0.32f, 0.47f, At("barrels", pitch: Broken), Pace.Over)
            .Move("barrels", 1.79f, 1.895f, At("barrels"), Pace.Strike)
            .Jump("handL", 0.0001f, onBarrels).Move("handL", 0.56f, 0.84f, pouch)
            .Move("handL", 0.92f, 1.22f, Carry(0.080f, -0.010f)).Move("handL", 1.22f, 1.34f, Carry(0.058f))
            .Move("handL", 1.34f, 1.44f, Carry(0.004f), Pace.Strike).Move("handL", 1.50f, 1.76f, onBarrels)
            .Sound(0.28f, "Mechanics/BreakOpen").Sound(1.36f, "Mechanics/RoundIn").Sound(1.86f, "Mechanics/BreakClose");
        foreach ((string shell, float x) in shells)
        {
            // Different offsets and spins keep two cases from flying as one.
            float aside = x < 0f ? -0.05f : 0.03f, spin = x < 0f ? 30f : 60f;
            // The case slides 0.050 out of the chamber and flies past the eye to z = -0.25, behind
            // the view. Just after that move ends, the same part jumps into the left hand, which
            // is still on its way down to the pouch. At 1.44 the hand stops 0.004 short, and the
            // jump to the resting place closes that gap and hangs the shell on the barrels again.
            act.Move(shell, 0.45f, 0.49f, At(shell, z: -0.050f), Pace.Fast)
                .Move(shell, 0.49f, 0.72f, Spot.Eye(0.10f + aside, 0.12f, 0.16f, -130f, spin))
                .Move(shell, 0.72f, 0.80f, Spot.Eye(0.16f + aside, 0.05f, -0.25f, -220f), Pace.Strike)
                .Jump(shell, 0.8001f, carry.Carrying("handL", At(shell).At)).Jump(shell, 1.44f, At(shell));
        }

        return act;
    }
}
