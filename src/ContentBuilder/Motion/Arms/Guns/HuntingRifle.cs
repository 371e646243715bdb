/*
 * Describes a rifle whose bolt the right hand works between shots, with the acts for it. Describe
 * sets shapes, poses and marks, and AddActs builds from them the shot and, as acts of their own,
 * the work at the bolt. WorkBolt adds the moves of hand, bolt and weapon to an act passed in, and
 * serves both AddActs and MakeReady, which adds the same work after a change of magazine. s_knob
 * ties the drawn knob to the hand that grips it, and ScopeHeight ties the telescope to the line of
 * sight.
 */
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>A bolt worked by hand after each shot, below a telescope on two rings.</summary>
internal sealed class HuntingRifle : MagazineGun
{
    /// <summary>
    /// Height of the telescope's axis, used for its shapes, for Sight and for the sight mark. The
    /// blocks below the rings have a fixed height and don't follow it.
    /// </summary>
    private const float ScopeHeight = 0.0800f;

    /// <summary>
    /// Centre of the bolt's knob while the bolt is shut, in the gun's coordinates. The slide is
    /// drawn with it and WorkBolt grips it, so moving it moves both.
    /// </summary>
    private static readonly Vector3 s_knob = new(0.041f, 0.0095f, -0.057f);

    protected override void Describe()
    {
        Build(s =>
        {
            BuildRifle(s);
            BuildScope(s);
        });
        // The point of this part lies on the axis of the bolt (x 0, y 0.0360). That lets a roll
        // turn the bolt in place instead of swinging it round.
        AddPart("slide", new(0f, 0.0360f, -0.040f), p =>
        {
            p.Bar(0f, 0.0360f, -0.090f, 0.020f, 0.0088f, Worn(Steel));
            p.Tube(new(0.006f, 0.034f, -0.046f), new(0.038f, 0.012f, -0.056f), 0.0046f, 0.0038f, 8, Worn(Steel));
            p.Lump(s_knob, new(0.0085f), 0.03f, Steel, Worn(Steel), 1);
        });
        AddPart("trigger", new(0f, -0.006f, 0.011f), p => p.Profile(0.0060f, 0.0008f, Steel, new(0.006f, -0.006f), new(0.016f, -0.006f),
            new(0.013f, -0.017f), new(0.017f, -0.028f), new(0.012f, -0.0285f), new(0.007f, -0.017f)));
        AddPart("magazine", new(0f, 0f, 0.085f), p =>
        {
            p.Profile(0.0200f, 0.0015f, Steel, new(0.056f, 0.020f), new(0.116f, 0.020f), new(0.116f, -0.026f), new(0.056f, -0.030f));
            p.Profile(0.0230f, 0.0015f, Black, new(0.054f, -0.024f), new(0.118f, -0.020f), new(0.118f, -0.030f), new(0.054f, -0.035f));
            p.Round(new(0f, 0.0230f, 0.0580f), 0.0056f, 0.056f);
        });

        RightHold = Holds.Neck(new(0.003f, -0.018f, 0.0200f), new(-0.0230f, 0.014f, -0.036f), 0.012f);
        LeftHold = Holds.Below(new(0f, 0.018f, 0.240f), new(0.0205f, 0.0215f, 0.12f));
        Carry = Holds.Carry(new(0f, -0.018f, 0.086f), new(0.0110f, 0.024f, 0.0300f), 0f);
        Ready = Spot.Eye(0.120f, -0.165f, 0.40f, -1.5f, -5f, 4f);
        Running = Spot.Eye(0.125f, -0.232f, 0.40f, -12f, -44f, 22f);
        Lifted = Spot.Eye(0.090f, -0.105f, 0.330f, -12f, -24f, 24f);
        Well = -Vector3.UnitY;
        // z -0.132 is the rear end of the eyepiece in BuildScope.
        Sight = new(0f, ScopeHeight, -0.132f);
        Relief = 0.105f;
        AimedShare = 0.5f;
        ReloadTime = 2.1f;
        Extra = 0.75f;
        Times = (0.65f, 0.48f, 0.28f);
        Recoil = new Recoil { Back = 0.058f, Lift = 7.5f, Aside = 0.9f, Roll = 2.5f, Attack = 0.048f, Pivot = new(0.02f, -0.05f, -0.30f) };
        Mark("muzzle", new(0f, 0.0360f, 0.642f));
        Mark("port", new(0.016f, 0.044f, 0.040f));
        Mark("silencer", new(0f, 0.0360f, 0.642f), "weapon", "Weapons/Attachments/Silencer");
        Mark("sight", new(0f, ScopeHeight, 0f));
    }

    protected override void AddActs()
    {
        base.AddActs();
        // The shot leaves the bolt alone. Working it is an act of its own, so the two can be
        // played one after the other.
        Add("fire", new Act(this, 0.34f, Ready).Kick(0.012f).Call(0.010f, "Shoot"));
        Add("fire-aimed", new Act(this, 0.34f, Aimed).Kick(0.012f, AimedShare).Call(0.010f, "Shoot"));
        // With from = 0 the bolt slides back between 0.26 and 0.36, so the case is thrown out at
        // 0.34, when it is nearly open. This time is fixed and must be changed along with the
        // times in WorkBolt.
        Add("work", WorkBolt(new Act(this, 0.98f), 0f, Ready).Call(0.34f, "Eject"));

        // The telescope comes back to the eye when that is behind it again: till then its glass would hide what was hit.
        Spot lowered = Aimed.Moved(0.030f, -0.125f, 0.110f);
        // lowered is both the start of the act and the place WorkBolt returns to, so the weapon is
        // still lowered when the act ends.
        Add("work-aimed", WorkBolt(new Act(this, 0.98f, lowered), 0f, lowered).Call(0.34f, "Eject"));
    }

    /// <summary>
    /// Doesn't call the base method: the states come from firing by hand and from the reload.
    /// </summary>
    protected override void AddStates(WeaponCycle cycle)
    {
        AddFireByHand(cycle, hasTelescope: true);
        AddReload(cycle);
    }

    /// <summary>A new magazine is no use before a round is in the barrel.</summary>
    protected override Act MakeReady(Act act, float from)
    {
        // The hand sets out for the bolt at from + 0.20, while the weapon is still tilting until
        // from + 0.30. The last move then ends at from + 0.20 + 0.95 = from + 1.15, and the act
        // passed in must have room for that.
        return WorkBolt(act.Move("weapon", from, from + 0.30f, Ready.Moved(-0.01f, 0.02f, -0.01f, -3f, -2f, 8f)), from + 0.20f, Ready);
    }

    private static void BuildRifle(Shape s)
    {
        s.Profile(0.0340f, 0.007f, Walnut, new(-0.035f, 0.026f), new(0f, 0.024f), new(0f, -0.004f), new(-0.050f, -0.012f),
            new(-0.110f, -0.030f), new(-0.108f, 0.006f), new(-0.062f, 0.020f));
        // Starts at z -0.098, while the neck reaches back to -0.110: the two pieces of wood
        // overlap and show no joint.
        s.Profile(0.0400f, 0.009f, Walnut, new(-0.098f, 0.012f), new(-0.098f, -0.026f), new(-0.190f, -0.062f), new(-0.350f, -0.098f),
            new(-0.356f, 0.010f), new(-0.200f, 0.022f));
        s.Profile(0.0410f, 0.004f, Black, new(-0.350f, -0.099f), new(-0.356f, 0.011f), new(-0.370f, 0.010f), new(-0.364f, -0.100f));
        s.Profile(0.0400f, 0.008f, Walnut, new(-0.004f, 0.030f), new(-0.004f, -0.006f), new(0.110f, -0.008f), new(0.300f, 0.006f),
            new(0.385f, 0.016f), new(0.392f, 0.030f));
        s.Profile(0.0405f, 0.003f, Black, new(0.366f, 0.031f), new(0.366f, 0.012f), new(0.394f, 0.016f), new(0.394f, 0.031f));
        s.Bar(0f, 0.0360f, -0.062f, 0.130f, 0.0138f, Blued, 12);
        // Narrows from 0.0132 to 0.0100, to lead from the thick receiver to the barrel of 0.0098.
        s.Bar(0f, 0.0360f, 0.130f, 0.170f, 0.0132f, Blued, 12, 0.0100f);
        s.Pipe(0f, 0.0360f, 0.170f, 0.640f, 0.0098f, Blued, 12);
        s.Profile(0.0040f, 0.0008f, Black, new(0.606f, 0.044f), new(0.612f, 0.056f), new(0.620f, 0.056f), new(0.624f, 0.044f));
        s.Block(new(0.0105f, 0.0420f, 0.040f), new(0.0080f, 0.0130f, 0.070f), Steel);
        s.Band(0.0110f, 0.0036f, Worn(Blued), new(0.046f, -0.008f), new(0.044f, -0.028f), new(0.034f, -0.037f), new(-0.006f, -0.037f),
            new(-0.024f, -0.026f), new(-0.030f, -0.010f));
    }

    private static void BuildScope(Shape s)
    {
        const float Y = ScopeHeight;
        foreach (float z in new[] { -0.030f, 0.095f })
        {
            s.Bar(0f, Y, z - 0.009f, z + 0.009f, 0.0162f, Worn(Blued), 12);
            // Spans y 0.0445 to 0.0705, and so reaches from inside the receiver (top at 0.0498)
            // into the ring (bottom at 0.0638). A higher ScopeHeight needs a taller block.
            s.Block(new(0f, 0.0575f, z), new(0.0120f, 0.0260f, 0.014f), Blued);
        }

        s.Bar(0f, Y, -0.080f, 0.140f, 0.0130f, Black, 14);
        s.Tube(new(0f, Y, -0.080f), new(0f, Y, -0.100f), 0.0135f, 0.0190f, 14, Black);
        s.Tube(new(0f, Y, -0.100f), new(0f, Y, -0.132f), 0.0190f, 0.0190f, 14, Black);
        s.Tube(new(0f, Y, -0.132f), new(0f, Y, -0.1335f), 0.0190f, 0.0172f, 14, Worn(Black));
        s.Bar(0f, Y, -0.1325f, -0.1320f, 0.0174f, Black * 0.5f, 14);
        // The glass lies 0.0001 nearer to the eye than the dark disc and is narrower, 0.0150
        // against 0.0174, so the disc shows as a dark edge around it. The rim ends behind both, at
        // -0.1335.
        s.Bar(0f, Y, -0.1333f, -0.1326f, 0.0150f, Tones.Hex(0x55757E), 14);
        s.Tube(new(0f, Y, 0.140f), new(0f, Y, 0.170f), 0.0135f, 0.0225f, 14, Black);
        // The widest piece: its underside is at 0.0800 - 0.0225 = 0.0575, and the barrel's top at
        // 0.0458. That gap limits how low the telescope can sit.
        s.Tube(new(0f, Y, 0.170f), new(0f, Y, 0.214f), 0.0225f, 0.0225f, 14, Black);
        s.Tube(new(0f, Y, 0.214f), new(0f, Y, 0.216f), 0.0225f, 0.0200f, 14, Worn(Black));
        s.Tube(new(0f, Y, 0.206f), new(0f, Y, 0.207f), 0.0205f, 0.0205f, 14, Tones.Hex(0x86AEB8), closeTo: true);
        // Both knobs start on the axis, inside the tube of 0.0130, and show the outer 0.010 of
        // their length.
        s.Tube(new(0f, Y, 0.030f), new(0f, Y + 0.0230f, 0.030f), 0.0090f, 0.0090f, 10, Worn(Black), closeTo: true);
        s.Tube(new(0f, Y, 0.030f), new(0.0230f, Y, 0.030f), 0.0090f, 0.0090f, 10, Worn(Black), closeTo: true);
    }

    /// <summary>0.98 s: up, back, forward and down again.</summary>
    private Act WorkBolt(Act act, float from, Spot place)
    {
        Spot hand = new Hold
        {
            Middle = s_knob, Fingers = new(-0.62f, 0.10f, 0.78f), Palm = new(-0.60f, 0.62f, -0.50f), Depth = 0.022f, Along = 0.108f,
            Shift = 0.010f, ThumbTip = s_knob + new Vector3(0.002f, 0.010f, -0.006f), ThumbPole = new(0.4f, 1f, -0.4f),
            Solids = [new(s_knob, new(0.009f), 0.009f)],
        }.Solve();
        // The bolt turns before it slides back, and on its way home slides before it turns: up
        // stands between shut and open in both directions.
        Spot shut = At("slide"), up = At("slide", roll: 58f), open = At("slide", z: -0.078f, roll: 58f);

        // The hand follows the knob, but doesn't roll with the bolt: the arm would stand before the eye.
        Spot On(Spot bolt) => hand with { At = hand.At + bolt.At + Vector3.Transform(s_knob - shut.At, bolt.Turned) - s_knob };
        // Times count from from. The hand is on the knob at 0.16 and the bolt starts at 0.17. From
        // there to 0.62 the moves of handR and slide have the same spans and paces, and must keep
        // them, or the hand would slip off the knob. The hand lets go at 0.64 and is back at its
        // hold by 0.84, and the weapon settles at place by 0.95, within the 0.98 of the acts.
        return act.Move("weapon", from + 0.08f, from + 0.24f, place.Moved(-0.004f, -0.006f, 0f, 1.5f, 1f, 7f))
            .Move("weapon", from + 0.26f, from + 0.36f, place.Moved(-0.002f, 0.004f, -0.014f, -3f, 1f, 9f), Pace.Fast)
            .Move("weapon", from + 0.42f, from + 0.54f, place.Moved(-0.004f, -0.004f, 0.006f, 1.5f, 0f, 6f), Pace.Fast)
            .Move("weapon", from + 0.62f, from + 0.95f, place)
            .Move("handR", from, from + 0.16f, hand).Move("handR", from + 0.17f, from + 0.25f, On(up))
            .Move("handR", from + 0.26f, from + 0.36f, On(open), Pace.Fast).Move("handR", from + 0.42f, from + 0.53f, On(up), Pace.Strike)
            .Move("handR", from + 0.55f, from + 0.62f, hand).Move("handR", from + 0.64f, from + 0.84f, Right)
            .Move("slide", from + 0.17f, from + 0.25f, up).Move("slide", from + 0.26f, from + 0.36f, open, Pace.Fast)
            .Move("slide", from + 0.42f, from + 0.53f, up, Pace.Strike).Move("slide", from + 0.55f, from + 0.62f, shut)
            .Sound(from + 0.16f, "Mechanics/BoltRifle");
    }
}
