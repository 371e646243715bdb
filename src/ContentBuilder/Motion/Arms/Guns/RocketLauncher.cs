/*
 * Makes a rocket launcher: the tube and the rocket as shapes, the poses it is held in, and the
 * acts and states for firing and reloading. Describe comes first, as the acts start from its poses
 * and from the places of its parts. AddStates finds the reload act by its name. The reload hands
 * the rocket from the weapon to the left hand and back, and ends with weapon, hand and rocket at
 * rest, so that Idle can follow.
 */
using System;
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A tube on the shoulder, out of which the rocket's head looks. It lies along the eye's own line, for the rocket flies where the
/// tube points.
/// </summary>
internal sealed class RocketLauncher : HeldWeapon
{
    /// <summary>
    /// Height of the tube's axis over the weapon's origin. Tube, rocket, marks and left hand follow
    /// it; the sights, the trigger's box and the grip have fixed heights and would stay behind.
    /// </summary>
    private const float Tube = 0.078f;
    /// <summary>
    /// Sets the length of the reload but doesn't stretch it: the times in Reload are plain seconds.
    /// The last move ends at 3.14, so this must not fall below that.
    /// </summary>
    private const float Seconds = 3.3f;

    protected override void Describe()
    {
        Build(BuildBody);
        AddPart("trigger", new(0f, 0.002f, 0.018f), p => p.Profile(0.0070f, 0.0008f, Steel, new(0.012f, 0.002f), new(0.021f, 0.002f),
            new(0.0180f, -0.008f), new(0.0220f, -0.018f), new(0.0172f, -0.0185f), new(0.0125f, -0.008f)));
        AddPart("rocket", new(0f, Tube, 0.460f), BuildRocket);

        RightHold = Holds.Grip(new(0f, -0.040f, -0.052f), new(0.001f, -0.010f, 0.0250f), new(-0.0200f, 0.006f, -0.004f));
        // Fits the front wood in BuildBody, which runs from 0.090 to 0.290 with its middle at
        // 0.190 and is 0.0310 thick.
        LeftHold = Holds.Below(new(0f, Tube, 0.190f), new(0.0310f, 0.0310f, 0.080f));
        // Pitch and yaw are 0 to keep the tube in line with the view. The roll of 3 degrees turns
        // it about its own length, which doesn't change where it points.
        Ready = Spot.Eye(0.150f, -0.205f, 0.300f, 0f, 0f, 3f);
        Running = Spot.Eye(0.140f, -0.250f, 0.320f, -18f, -26f, 12f);
        // The middle of the rear ring drawn in BuildBody; the two must stay equal, or the eye
        // looks past the ring.
        Sight = new(-0.066f, 0.140f, 0.020f);
        Relief = 0.26f;
        AimedShare = 0.7f;
        Times = (0.95f, 0.70f, 0.34f);
        Recoil = new Recoil { Back = 0.035f, Lift = 4.5f, Aside = 0.8f, Roll = 2.5f, Attack = 0.060f, Pivot = new(0.02f, -0.02f, -0.20f) };
        Mark("breech", new(0f, Tube, 0f));
        // Ahead of the rocket's tip at 0.748, not at the tube's rim, which is at 0.424.
        Mark("muzzle", new(0f, Tube, 0.760f));
        Mark("fail", new(0f, Tube, 0.300f));
    }

    protected override void AddActs()
    {
        base.AddActs();
        Add("fire", Fire(Ready, 1f));
        Add("fire-aimed", Fire(Aimed, AimedShare));
        Add("reload", Reload());
    }

    /// <summary>
    /// The delay of 0.9 is written out here and doesn't follow when the times in Reload are
    /// changed.
    /// </summary>
    protected override void AddStates(WeaponCycle cycle)
    {
        AddFire(cycle);
        const string Loading = "{ $type: \"ReloadStateHandler\" }, { $type: \"ActivateBullet\", delay: 0.9 }";
        cycle.Add("Reload", "reload", "reload_speed", $"{Loading}, {WeaponCycle.ForbidAiming}, {WeaponCycle.AllowAiming}",
            [new CycleWay("Idle") { After = 1f, Fade = 0.08f }]);
    }

    private static void BuildBody(Shape s)
    {
        s.Bar(0f, Tube, -0.460f, 0.400f, 0.0225f, Olive, 14);
        s.Pipe(0f, Tube, 0.398f, 0.424f, 0.0260f, Blued, 14, 0.25f);
        s.Tube(new(0f, Tube, -0.460f), new(0f, Tube, -0.600f), 0.0225f, 0.0480f, 14, Black);
        // Turns back inward by 0.004, which gives the funnel a lip.
        s.Tube(new(0f, Tube, -0.600f), new(0f, Tube, -0.596f), 0.0480f, 0.0420f, 14, Worn(Black));

        // Wood where hand and cheek are, between bands.
        s.Bar(0f, Tube, -0.250f, -0.090f, 0.0320f, Walnut, 14);
        s.Bar(0f, Tube, 0.090f, 0.290f, 0.0310f, Walnut, 14);
        // Each band covers one end of a piece of wood and is thicker than it, so the seams are
        // hidden: the one at 0.286 reaches to 0.296, over the end at 0.290.
        foreach (float z in new[] { -0.256f, -0.092f, 0.084f, 0.286f })
        {
            s.Bar(0f, Tube, z, z + 0.010f, 0.0335f, Worn(Blued), 14);
        }

        // The trigger's box and its grip.
        s.Profile(0.0300f, 0.005f, Blued, new(-0.080f, 0.060f), new(0.070f, 0.060f), new(0.070f, 0.012f), new(0.050f, 0.004f),
            new(-0.062f, 0.008f));
        s.Profile(0.0280f, 0.005f, Walnut, new(-0.058f, 0.010f), new(-0.016f, 0.006f), new(-0.044f, -0.092f), new(-0.086f, -0.084f));
        s.Band(0.0110f, 0.0036f, Worn(Blued), new(0.048f, 0.006f), new(0.046f, -0.022f), new(0.004f, -0.025f), new(-0.018f, -0.014f));

        // Sights on an arm to the left, past the rocket's head.
        foreach (float z in new[] { 0.020f, 0.230f })
        {
            s.Board(new(-0.020f, 0.090f, z), new(-0.066f, 0.126f, z), 0.0045f, 0.0045f, Blued);
        }

        s.Ring(new(-0.066f, 0.140f, 0.020f), 0.0120f, 0.0022f, Black);
        // The post's top is at 0.1310 + 0.0090 = 0.140, level with the middle of the ring. The
        // painted tip ends at the same height.
        s.Block(new(-0.066f, 0.1310f, 0.230f), new(0.0030f, 0.0180f, 0.0040f), Black);
        s.Block(new(-0.066f, 0.1385f, 0.2278f), new(0.0030f, 0.0030f, 0.0010f), Paint);
    }

    /// <summary>Most of it is a rod that is seen only in flight.</summary>
    private static void BuildRocket(Shape p)
    {
        p.Bar(0f, Tube, 0.170f, 0.440f, 0.0140f, Steel, 10);
        // Four fins a quarter turn apart. They reach out to 0.0190, inside the tube's 0.0225, so
        // they don't show while the rocket is loaded.
        for (int i = 0; i < 4; i++)
        {
            (float sine, float cosine) = MathF.SinCos((i * MathF.PI / 2f) + 0.4f);
            p.Board(new(cosine * 0.0100f, Tube + (sine * 0.0100f), 0.230f), new(cosine * 0.0190f, Tube + (sine * 0.0190f), 0.180f),
                0.0030f, 0.0030f, Black);
        }

        // The head is wider than the tube and starts at 0.440, before the rim at 0.424. Each piece
        // begins where the last one ends, so a changed length shifts all that follow.
        p.Tube(new(0f, Tube, 0.440f), new(0f, Tube, 0.500f), 0.0170f, 0.0410f, 16, Tones.Hex(0x5B6244));
        p.Bar(0f, Tube, 0.500f, 0.560f, 0.0415f, Tones.Hex(0x5B6244), 16);
        p.Bar(0f, Tube, 0.520f, 0.532f, 0.0422f, Tones.Hex(0xC29A3E), 16);
        p.Tube(new(0f, Tube, 0.560f), new(0f, Tube, 0.650f), 0.0410f, 0.0290f, 16, Tones.Hex(0x5B6244));
        p.Tube(new(0f, Tube, 0.650f), new(0f, Tube, 0.725f), 0.0290f, 0.0100f, 16, Tones.Hex(0x5B6244));
        p.Tube(new(0f, Tube, 0.725f), new(0f, Tube, 0.748f), 0.0080f, 0.0060f, 10, Worn(Brass), closeTo: true);
    }

    private Act Fire(Spot from, float size)
    {
        // The trigger is already pulled when the act begins, as the shot comes at once; only its
        // way back is seen.
        return new Act(this, 0.9f, from).Kick(0.012f, size)
            .Put("trigger", At("trigger", pitch: 14f)).Move("trigger", 0.12f, 0.24f, At("trigger"))
            .Sound(0.001f, "Shots/Rocket/Launch");
    }

    /// <summary>The mouth comes before the face; the left hand brings a rocket from the back and pushes it home.</summary>
    private Act Reload()
    {
        Spot lifted = Spot.Eye(0.135f, -0.215f, 0.215f, -10f, -30f, 14f);
        // Solved around the head of a loaded rocket, so Carried(0f) is where the hand is when the
        // rocket is home.
        Spot carry = Holds.Carry(new(0f, Tube, 0.545f), new(0.0415f, 0.0415f, 0.050f), 0f).Solve();
        // The way is how far the rocket still has to go. Its rod ends at 0.170, so at 0.26 it is
        // at 0.430, just clear of the rim at 0.424: there it is lined up before the push.
        Spot Carried(float way, float up = 0f) => carry with { At = carry.At + new Vector3(0f, up, way) };
        HandShape open = HandShape.Open(-1f);
        Spot back = Spot.Eye(-0.22f, -0.50f, 0.20f, 20f, 30f, -40f) with { Shape = carry.Shape };
        // The rocket belongs to the hand from the start and to the weapon again at 2.10 s, the
        // moment the hand reaches Carried(0f). Both places agree then, so the change isn't seen;
        // at another time the rocket would jump. The hand opens only after that.
        return new Act(this, Seconds)
            .Move("weapon", 0f, 0.42f, lifted)
            .Move("weapon", 1.70f, 1.84f, lifted.Moved(0f, 0.006f, -0.012f, -2f, 0f, 2f), Pace.Fast)
            .Move("weapon", 1.96f, 2.12f, lifted.Moved(0f, 0f, -0.018f, 1f, 1f, -1f), Pace.Fast)
            .Move("weapon", 2.46f, 3.14f, Ready)
            .Jump("rocket", 0.0001f, carry.Carrying("handL", At("rocket").At)).Jump("rocket", 2.10f, At("rocket"))
            .Move("handL", 0.08f, 0.26f, Left.Moved(-0.03f, -0.04f, 0f) with { Shape = open }).Move("handL", 0.30f, 0.72f, back)
            .Move("handL", 0.92f, 1.42f, Carried(0.33f, 0.02f)).Move("handL", 1.46f, 1.70f, Carried(0.26f))
            .Move("handL", 1.72f, 2.10f, Carried(0f), Pace.Strike)
            .Move("handL", 2.18f, 2.32f, Carried(0.02f).Moved(-0.03f, 0f, 0f) with { Shape = open }).Move("handL", 2.34f, 2.80f, Left)
            .Sound(1.72f, "Mechanics/RoundIn").Sound(2.06f, "Mechanics/MagazineIn");
    }
}
