/*
 * Makes a pump shotgun out of drawn parts, solved holds, timed acts and a cycle of states.
 * Describe comes first, since the acts read the poses, parts and Push that it sets. AddActs turns
 * these into named acts, and AddStates ties the names into a reload of three states: open, one
 * pass of load for each shell, close. The weapon is handed from act to act in s_loading, so a
 * change to that pose must suit all three.
 */
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>The left hand pumps after each shot, and pushes shell by shell into the tube below the barrel.</summary>
internal sealed class RepeatingShotgun : HeldWeapon
{
    /// <summary>How far the pump goes back.</summary>
    private const float Stroke = 0.085f;

    /// <summary>Behind the eye.</summary>
    private static readonly Spot s_nowhere = Spot.Eye(0f, -0.9f, -0.6f);

    /// <summary>Where the gun is held to be loaded: on its side, so that the port below is seen.</summary>
    private static readonly Spot s_loading = Spot.Eye(0.070f, -0.070f, 0.370f, -14f, -32f, -50f);

    /// <summary>
    /// Must be the exact name of the state in AddStates that plays "open"; naming "Reload" here
    /// would skip the motion that turns the gun on its side.
    /// </summary>
    public override string ReloadState => "Reload open";

    /// <summary>
    /// A flag and not a single signal, because the loading state goes on until "!Reload" holds.
    /// </summary>
    protected override string ReloadParameter => "Bool";

    /// <summary>Where the left hand pushes a shell in, and the shell in it.</summary>
    private Spot Push { get; set; } = null!;

    /// <summary>
    /// The shell's shape, its pivot and the hand's Push are all measured from here, so they move
    /// together. The dark opening drawn in BuildBody has its own numbers and doesn't follow.
    /// </summary>
    private Vector3 Port => new(0f, -0.006f, 0.030f);

    protected override void Describe()
    {
        Build(BuildBody);
        AddPart("pump", new(0f, 0.012f, 0.26f), p =>
        {
            p.Profile(0.0440f, 0.010f, Walnut, new(0.170f, 0.028f), new(0.345f, 0.028f), new(0.350f, 0.016f), new(0.335f, -0.008f),
                new(0.180f, -0.008f), new(0.168f, 0.006f));
            // The last rib lies at 0.194 + 7 * 0.018 = 0.320, still on the wood, which ends at
            // 0.350. At 0.0452 they are wider than its 0.0440, or they would vanish in it.
            for (int i = 0; i < 8; i++)
            {
                p.Block(new(0f, 0.0080f, 0.194f + (i * 0.018f)), new(0.0452f, 0.0180f, 0.0050f), Walnut * 0.75f);
            }
        });
        AddPart("trigger", new(0f, -0.002f, 0.018f), p => p.Profile(0.0065f, 0.0008f, Steel, new(0.012f, -0.004f), new(0.021f, -0.004f),
            new(0.0180f, -0.014f), new(0.0220f, -0.025f), new(0.0172f, -0.0255f), new(0.0125f, -0.014f)));
        // Rim, brass and red case join end to end, 0.066 long in all. At rest the shell lies in
        // the port, so the acts below put it out of sight until a hand brings it.
        AddPart("shell", Port, p =>
        {
            p.Bar(0f, Port.Y, Port.Z, Port.Z + 0.002f, 0.0112f, Worn(Brass));
            p.Bar(0f, Port.Y, Port.Z + 0.002f, Port.Z + 0.016f, 0.0100f, Brass);
            p.Bar(0f, Port.Y, Port.Z + 0.016f, Port.Z + 0.066f, 0.0098f, Red);
        });

        RightHold = Holds.Neck(new(0.003f, -0.014f, 0.0260f), new(0.0270f, -0.008f, -0.020f), 0.014f);
        LeftHold = Holds.Below(new(0f, 0.010f, 0.255f), new(0.0225f, 0.0185f, 0.090f));
        Ready = Spot.Eye(0.118f, -0.150f, 0.385f, -1.5f, -5.5f, 4f);
        Running = Spot.Eye(0.125f, -0.232f, 0.40f, -12f, -44f, 22f);
        Sight = new(0f, 0.0670f, 0.050f);
        // The top of the brass bead that BuildBody draws: 0.0545 + 0.0032 is about 0.0577. Move
        // both together.
        Bead = new(0f, 0.0575f, 0.520f);
        Relief = 0.44f;
        AimedShare = 0.7f;
        Times = (0.65f, 0.48f, 0.26f);
        Recoil = new Recoil { Back = 0.064f, Lift = 8.5f, Aside = 1.1f, Roll = 3.2f, Attack = 0.050f, Pivot = new(0.02f, -0.06f, -0.30f) };
        Mark("muzzle", new(0f, 0.0400f, 0.545f));
        Mark("port", new(0.022f, 0.038f, 0.050f));
        // Solved once in the weapon's space, around a shell lying at the port. Pushed shifts the
        // result, so the fingers keep one shape through the whole reload.
        Push = new Hold
        {
            Side = -1f, Middle = Port + new Vector3(0f, -0.006f, 0.004f), Fingers = new(0.52f, 0.10f, 0.84f), Palm = new(0.55f, 0.82f, -0.15f),
            Depth = 0.020f, Along = 0.120f, Shift = 0.008f, ThumbTip = Port + new Vector3(-0.006f, -0.006f, -0.006f),
            ThumbPole = new(-1f, -0.2f, -0.4f), Solids = [new(Port + new Vector3(0f, 0f, 0.034f), new(0.0105f, 0.0105f, 0.034f), 0.010f)],
        }.Solve();
    }

    protected override void AddActs()
    {
        base.AddActs();
        // Only the shot itself; the pump is worked in acts of its own, "work" and "work-aimed".
        Add("fire", new Act(this, 0.32f, Ready).Kick(0.014f).Put("shell", s_nowhere).Call(0.012f, "Shoot"));
        Add("fire-aimed", new Act(this, 0.32f, Aimed).Kick(0.014f, AimedShare).Put("shell", s_nowhere).Call(0.012f, "Shoot"));
        Add("work", Pump(Ready));
        Add("work-aimed", Pump(Aimed));
        Add("open", new Act(this, 0.42f).Put("shell", s_nowhere).Move("weapon", 0f, 0.40f, s_loading).Move("handL", 0.06f, 0.42f, Pushed(-0.03f)));
        Add("load", Load());
        // Starts with the hand at Pushed(0.012f), where a pass of "load" leaves it, so that
        // nothing jumps between the two.
        Add("close", new Act(this, 0.46f, s_loading).Put("shell", s_nowhere).Put("handL", Pushed(0.012f))
            .Move("weapon", 0.05f, 0.45f, Ready).Move("handL", 0.02f, 0.38f, Left));
    }

    /// <summary>
    /// The 0.94 stands twice, for counting the shell and for leaving to close. Of the 0.56 s in
    /// Load that is 0.526 s, just after the pushed shell is hidden at 0.525 s. If Load's times
    /// change, both must follow, or a shell counts too early or the state ends without it.
    /// </summary>
    protected override void AddStates(WeaponCycle cycle)
    {
        AddFireByHand(cycle);
        const string Speed = "reload_speed";
        // Has no After, so a shot can break into a pass of loading. The longer fade covers the way
        // from s_loading back to the pose in which "fire" starts.
        CycleWay shot = new("Fire", "Fire") { Fade = 0.12f };
        cycle.Add("Reload open", "open", Speed, "", [new CycleWay("Reload") { After = 1f }]);

        // A shell is in at the end of each pass, so the last one ends the state.
        cycle.Add("Reload", "load", Speed, "{ $type: \"ReloadStateHandler\" }, { $type: \"ReloadBullets\", normalizedDelay: 0.94 }",
            [shot, new CycleWay("Reload close", "!Reload") { After = 0.94f }]);
        cycle.Add("Reload close", "close", Speed, "", [new CycleWay("Idle") { After = 1f, Fade = 0.06f }]);
    }

    private static void BuildBody(Shape s)
    {
        s.Profile(0.0340f, 0.007f, Walnut, new(-0.040f, 0.040f), new(-0.012f, 0.038f), new(-0.012f, -0.004f), new(-0.050f, -0.012f),
            new(-0.110f, -0.028f), new(-0.108f, 0.008f), new(-0.062f, 0.022f));
        s.Profile(0.0400f, 0.009f, Walnut, new(-0.098f, 0.012f), new(-0.098f, -0.024f), new(-0.190f, -0.060f), new(-0.350f, -0.100f),
            new(-0.356f, 0.004f), new(-0.180f, 0.014f));
        s.Profile(0.0410f, 0.004f, Black, new(-0.350f, -0.101f), new(-0.356f, 0.005f), new(-0.372f, 0.004f), new(-0.366f, -0.102f));
        s.Profile(0.0380f, 0.005f, Blued, new(-0.034f, 0.042f), new(-0.006f, 0.0545f), new(0.130f, 0.0545f), new(0.138f, 0.048f),
            new(0.138f, -0.002f), new(-0.020f, -0.004f));
        s.Block(new(0.0185f, 0.0390f, 0.052f), new(0.0020f, 0.0170f, 0.070f), Worn(Steel));
        s.Block(new(0f, -0.0035f, 0.060f), new(0.0230f, 0.0024f, 0.072f), Black * 0.6f);
        s.Band(0.0110f, 0.0036f, Worn(Blued), new(0.034f, -0.004f), new(0.034f, -0.026f), new(0.026f, -0.034f), new(-0.010f, -0.034f),
            new(-0.028f, -0.022f), new(-0.032f, -0.006f));
        // Barrel above, tube below. The "muzzle" mark at 0.545 is set just past the barrel's end
        // at 0.543 and must be moved with it.
        s.Pipe(0f, 0.0400f, 0.136f, 0.543f, 0.0122f, Blued, 12, 0.22f);
        s.Bar(0f, 0.0130f, 0.136f, 0.470f, 0.0122f, Blued, 12);
        s.Bar(0f, 0.0130f, 0.470f, 0.486f, 0.0135f, Steel, 10);
        s.Profile(0.0300f, 0.002f, Steel, new(0.452f, 0.056f), new(0.466f, 0.056f), new(0.466f, -0.002f), new(0.452f, -0.002f));
        s.Bar(0f, 0.0545f, 0.516f, 0.524f, 0.0032f, Worn(Brass), 7);
    }

    /// <summary>
    /// Push shifted along the barrel and a little down; a greater way is further in. From -0.055 to
    /// 0.012 the thumb goes 0.067, about the length of a shell.
    /// </summary>
    private Spot Pushed(float way) => Push with { At = Push.At + new Vector3(0f, -0.010f, way) };

    /// <summary>0.52 s: back, which throws out the case, and forward.</summary>
    private Act Pump(Spot place)
    {
        // The hand is fixed to the pump and rides with it, so it needs no moves of its own. Taking
        // away the pump's place is enough only while the pump isn't turned at rest.
        Spot hand = Left with { On = "pump", At = Left.At - At("pump").At };
        // The case is thrown out at 0.16 s, as the back stroke ends at 0.17 s. The weapon jerks in
        // time with both strokes and is back in the given place at 0.52 s.
        return new Act(this, 0.52f, place).Put("shell", s_nowhere).Put("handL", hand)
            .Move("pump", 0.06f, 0.17f, At("pump", z: -Stroke), Pace.Fast).Move("pump", 0.22f, 0.34f, At("pump"), Pace.Strike)
            .Move("weapon", 0.04f, 0.17f, place.Moved(0f, 0.008f, -0.016f, -4f, 1f, 3f), Pace.Fast)
            .Move("weapon", 0.22f, 0.34f, place.Moved(0f, -0.004f, 0.010f, 2.5f), Pace.Fast).Move("weapon", 0.36f, 0.52f, place)
            .Sound(0.05f, "Mechanics/PumpShotgun").Call(0.16f, "Eject");
    }

    /// <summary>0.56 s a shell: down to the pouch, up again, and in with the thumb.</summary>
    private Act Load()
    {
        Spot pouch = Spot.Eye(-0.10f, -0.38f, 0.24f, -20f, 30f, -40f) with { Shape = Push.Shape };
        // As it loops, hand and weapon must end as they began. The shell appears at 0.17 s, while
        // the hand rests at the pouch from 0.16 to 0.18 s, and goes at 0.525 s, when it is almost
        // home.
        return new Act(this, 0.56f, s_loading, loops: true).Put("handL", Pushed(0.012f)).Put("shell", s_nowhere)
            .Move("handL", 0f, 0.16f, pouch).Move("handL", 0.18f, 0.38f, Pushed(-0.055f)).Move("handL", 0.38f, 0.53f, Pushed(0.012f), Pace.Strike)
            .Jump("shell", 0.17f, Push.Carrying("handL", Port)).Jump("shell", 0.525f, s_nowhere)
            .Move("weapon", 0.48f, 0.53f, s_loading.Moved(0f, 0.004f, 0.003f, -1.5f), Pace.Fast).Move("weapon", 0.53f, 0.56f, s_loading)
            .Sound(0.46f, "Mechanics/RoundIn").Call(0.16f, "ShowAmmo");
    }
}
