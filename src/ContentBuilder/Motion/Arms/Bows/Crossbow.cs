/*
 * Describes a crossbow, with its moving limbs, strings and bolt, and the acts and states that
 * follow a shot. Describe builds the parts spanned; Slacken and Loose bring limbs and strings to
 * the slack pose, at once or as a quick movement. In AddStates a shot leads to a spent state,
 * aimed or not, and Reload spans the bow again on the way to Idle. The act names in AddActs must
 * match those used in AddStates.
 */
using System.Numerics;
using static Emberwold.ContentBuilder.Smithing;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Shouldered like a rifle and spanned by hand. Its parts are built as they are when it is spanned; after a shot the string lies
/// before them until the next bolt comes.
/// </summary>
internal sealed class Crossbow : HeldWeapon
{
    /// <summary>Of the string, the limbs and the bolt above the trigger.</summary>
    private const float Height = 0.0385f;

    /// <summary>Where the string is held, and where it rests.</summary>
    private const float Latch = 0.12f, Rest = 0.325f;

    private static readonly Spot s_lifted = Spot.Eye(0.070f, -0.135f, 0.34f, -12f, -20f, 10f);

    public override CycleWay[] Uses => [new CycleWay("Spent", "!Has arrow") { Fade = 0.1f }, .. base.Uses];

    protected override void Describe()
    {
        Build(BuildStock);
        foreach ((string side, float x) in new[] { ("L", -1f), ("R", 1f) })
        {
            // The limb's tip when spanned. It is also the pivot of the string, which has the limb
            // as its parent and so follows the tip when the limb turns.
            Vector3 tip = new(x * 0.25f, Height, 0.25f);
            AddPart("limb" + side, new(x * 0.02f, Height, 0.40f), p =>
            {
                Vector2[] line = [new(0.010f, 0.402f), new(0.090f, 0.392f), new(0.175f, 0.340f), new(0.258f, 0.240f)];
                for (int i = 1; i < line.Length; i++)
                {
                    // Each board joins two neighbouring points, hence the start at 1. They taper
                    // outwards from 0.0077 by 0.029 to 0.0061 by 0.019.
                    p.Board(new(x * line[i - 1].X, Height, line[i - 1].Y), new(x * line[i].X, Height, line[i].Y), 0.0085f - (i * 0.0008f),
                        0.034f - (i * 0.005f), i == 2 ? Steel : Blued);
                }
            });
            AddPart("string" + side, tip,
                p => p.Tube(tip, new(x * -0.004f, Height, Latch), 0.0018f, 0.0018f, 5, Bowmanship.Cord), "limb" + side);
        }

        Vector3 nock = new(0f, Height + 0.004f, Latch + 0.004f);
        AddPart("bolt", nock, p => p.Arrow(nock, 0.34f, 0.0042f, 0.060f, Black));
        RightHold = Holds.Neck(new(0.0300f, -0.004f, 0.0340f), new(0.0270f, -0.008f, -0.020f), 0.016f);
        LeftHold = Holds.Below(new(0f, 0.014f, 0.240f), new(0.0190f, 0.0185f, 0.12f));

        // Turned up so much that a bolt meets the middle of the view 15 m away.
        Ready = Spot.Eye(0.120f, -0.165f, 0.40f, -1.8f, -0.6f, 3f);
        Running = Spot.Eye(0.125f, -0.232f, 0.40f, -12f, -44f, 22f);
        // Sight and Bead go with the notch and the bead that BuildStock makes at z -0.040 and
        // 0.400; move them together, or aiming no longer lines these up.
        Sight = new(0f, 0.0710f, -0.040f);
        Bead = new(0f, 0.0605f, 0.400f);
        Relief = 0.34f;
        Times = (0.65f, 0.48f, 0.28f);
        Recoil = new Recoil { Back = 0.020f, Lift = 2.2f, Aside = 0.6f, Roll = 2f, Attack = 0.034f, Pivot = new(0.02f, -0.05f, -0.30f) };
    }

    protected override void AddActs()
    {
        base.AddActs();
        // Both shots start spanned and end slack, which is the pose that the spent acts hold, so
        // the change of state shows no jump.
        Add("fire", Loose(new Act(this, 0.30f).Kick(0.005f)));
        Add("fire-aimed", Loose(new Act(this, 0.30f, Aimed).Kick(0.005f, AimedShare)));
        Add("spent", Slacken(new Act(this, 4.5f, loops: true) { Drift = Breathe(1f) }));
        Add("aimed-spent", Slacken(new Act(this, 4.5f, Aimed, true) { Drift = Breathe(0.22f) }));
        // Has to be slack from its first moment, since the bow has already been shot when the aim
        // is lowered.
        Add("zoom-out-spent", Slacken(new Act(this, 0.3f, Aimed)).Move("weapon", 0f, 0.3f, Ready));
        Add("reload", Reload());
    }

    protected override void AddStates(WeaponCycle cycle)
    {
        cycle.Add("Fire", "fire", "FireStateHandler", new CycleWay("Spent") { After = 1f });
        cycle.Add("Fire zoomed", "fire-aimed", "FireStateHandler", new CycleWay("Zoomed spent") { After = 1f });
        // Has two ways on: lowering the aim leads through "Zoom out spent" to "Spent", while "Has
        // arrow" leads straight back to "Zoomed".
        cycle.Add("Zoomed spent", "aimed-spent", "", new CycleWay("Zoom out spent", "ZoomOff"), new CycleWay("Zoomed", "Has arrow"));
        cycle.Add("Zoom out spent", "zoom-out-spent", "ZoomOutStateHandler", new CycleWay("Spent") { After = 1f });
        cycle.Add("Spent", "spent", "",
            new CycleWay("Reload", "Reload") { Fade = 0.06f }, new CycleWay("Idle", "Has arrow") { Fade = 0.1f });
        cycle.Add("Reload", "reload", "reload_speed", "ReloadStateHandler", [new CycleWay("Idle") { After = 1f, Fade = 0.08f }]);
    }

    private static void BuildStock(Shape s)
    {
        // Points are z and y, forward and up; the first number is the width across x.
        s.Profile(0.0340f, 0.007f, Walnut, new(-0.035f, 0.026f), new(0f, 0.024f), new(0f, -0.004f), new(-0.050f, -0.012f),
            new(-0.110f, -0.030f), new(-0.108f, 0.006f), new(-0.062f, 0.020f));
        s.Profile(0.0400f, 0.009f, Walnut, new(-0.098f, 0.012f), new(-0.098f, -0.026f), new(-0.190f, -0.062f), new(-0.330f, -0.092f),
            new(-0.336f, 0.010f), new(-0.200f, 0.022f));
        s.Profile(0.0410f, 0.004f, Black, new(-0.330f, -0.093f), new(-0.336f, 0.011f), new(-0.348f, 0.010f), new(-0.342f, -0.094f));
        s.Profile(0.0370f, 0.006f, Walnut, new(-0.040f, 0.034f), new(-0.010f, -0.005f), new(0.110f, -0.006f), new(0.360f, 0.004f),
            new(0.412f, 0.012f), new(0.412f, 0.034f));
        s.Profile(0.0120f, 0.001f, Worn(Blued), new(Latch, 0.033f), new(Latch, 0.036f), new(0.414f, 0.036f), new(0.414f, 0.033f));
        s.Block(new(0f, 0.0340f, 0.400f), new(0.0520f, 0.0300f, 0.0260f), Blued);
        // Its front is at 0.117, just behind the string at Latch, 0.12, so the drawn string seems
        // to lie against it.
        s.Block(new(0f, 0.0400f, Latch - 0.018f), new(0.0240f, 0.0140f, 0.0300f), Steel);
        s.Band(0.0110f, 0.0036f, Worn(Blued), new(0.046f, -0.008f), new(0.044f, -0.028f), new(0.034f, -0.037f), new(-0.006f, -0.037f),
            new(-0.024f, -0.026f), new(-0.030f, -0.010f));
        s.Profile(0.0060f, 0.0008f, Steel, new(0.006f, -0.006f), new(0.016f, -0.006f), new(0.013f, -0.017f), new(0.017f, -0.028f),
            new(0.012f, -0.0285f), new(0.007f, -0.017f));

        // A foot to span it with, a notch to look through and a bead above the limbs.
        s.Band(0.0080f, 0.0050f, Blued, new(0.412f, 0.050f), new(0.500f, 0.046f), new(0.505f, 0f), new(0.412f, 0.012f));
        foreach (float x in new[] { -0.0050f, 0.0050f })
        {
            // Each post is 0.005 wide and 0.005 from the middle, which leaves a notch of 0.005
            // between them.
            s.Block(new(x, 0.0670f, -0.040f), new(0.0050f, 0.0120f, 0.0050f), Blued);
        }

        s.Block(new(0f, 0.0460f, -0.036f), new(0.0150f, 0.0320f, 0.0160f), Blued);
        s.Block(new(0f, 0.0510f, 0.400f), new(0.0030f, 0.0160f, 0.0040f), Blued);
        s.Lump(new(0f, 0.0600f, 0.400f), new(0.0032f), 0f, Orange, Orange, 1);
    }

    /// <summary>Limbs and string as they are without a bolt.</summary>
    private Spot Slack(string part) => part switch
    {
        "limbL" => At(part, yaw: 17.3f),
        "limbR" => At(part, yaw: -17.3f),
        "stringL" => At(part, yaw: -44.8f),
        _ => At(part, yaw: 44.8f),
    };

    /// <summary>
    /// Puts the parts in their slack pose from the start of the act. The limbs turn by 17.3 about
    /// their roots, which brings the tips forward from z 0.25 to about 0.325, the value of Rest.
    /// The strings turn 44.8 the other way, a net 27.5, and so lie almost straight across between
    /// the tips.
    /// </summary>
    private Act Slacken(Act act)
    {
        foreach (string part in (string[])["limbL", "limbR", "stringL", "stringR"])
        {
            act.Put(part, Slack(part));
        }

        return act;
    }

    private Act Loose(Act act)
    {
        foreach (string part in (string[])["limbL", "limbR", "stringL", "stringR"])
        {
            // The same target as in Slacken, but reached within 0.035 s, so that the string is
            // seen to snap forward.
            act.Move(part, 0f, 0.035f, Slack(part), Pace.Strike);
        }

        return act;
    }

    /// <summary>The left hand draws the string to its latch, fetches a bolt and lays it before that.</summary>
    private Act Reload()
    {
        // Solved for the string at its latch. The first hand movement uses the same grip shifted
        // forward by Rest - Latch, 0.205, to where the slack string lies.
        Spot span = new Hold
        {
            Side = -1f, Middle = new(-0.012f, Height, Latch), Fingers = new(0.90f, -0.20f, 0.20f), Palm = new(0.10f, -0.70f, -0.70f),
            Depth = 0.020f, Along = 0.100f, ThumbTip = new(-0.050f, 0.048f, Latch - 0.03f), ThumbPole = new(-0.3f, 1f, -0.4f),
            Solids = [new(new(0f, Height, Latch), new(0.060f, 0.004f, 0.004f), 0.004f)],
        }.Solve();
        // The grip is 0.13 ahead of the bolt's own place. As carry is solved around the bolt where
        // it finally lies, the hand ends with the bolt in its groove.
        Vector3 middle = At("bolt").At + new Vector3(0f, 0.002f, 0.13f);
        Spot carry = new Hold
        {
            Side = -1f, Middle = middle, Fingers = new(0.74f, -0.30f, 0.60f), Palm = new(0.45f, -0.85f, -0.10f), Depth = 0.022f,
            Along = 0.110f, ThumbTip = middle + new Vector3(-0.012f, 0.006f, -0.030f), ThumbPole = new(-0.6f, 0.6f, -0.4f),
            Solids = [new(middle, new(0.005f, 0.005f, 0.080f), 0.005f)],
        }.Solve();
        // Takes the fingers of carry, so that they are already closed for the bolt when the hand
        // comes up again.
        Spot belt = Spot.Eye(-0.17f, -0.48f, 0.24f, 20f, 30f, -40f) with { Shape = carry.Shape };
        // The bolt jumps into the hand at 1.1, while the hand is still on its way to the belt. It
        // jumps to its own place at 1.77, after the hand has settled at 1.76 and before it leaves
        // at 1.82, so neither change should catch the eye. Shifting one of these times means
        // shifting its neighbours.
        Act act = Slacken(new Act(this, 2.3f))
            .Move("weapon", 0f, 0.30f, s_lifted).Move("weapon", 0.44f, 0.84f, s_lifted.Moved(0f, 0.006f, 0.030f, -4f))
            .Move("weapon", 0.90f, 1.15f, s_lifted).Move("weapon", 1.80f, 2.26f, Ready)
            .Move("handL", 0.08f, 0.40f, span with { At = span.At + new Vector3(0f, 0.003f, Rest - Latch) })
            .Move("handL", 0.46f, 0.82f, span).Move("handL", 0.90f, 1.20f, belt)
            .Move("handL", 1.26f, 1.62f, carry with { At = carry.At + new Vector3(0f, 0.030f, 0.010f) }).Move("handL", 1.62f, 1.76f, carry)
            .Move("handL", 1.82f, 2.14f, Left)
            .Jump("bolt", 1.1f, carry.Carrying("handL", At("bolt").At)).Jump("bolt", 1.77f, At("bolt"))
            .Sound(0.46f, "Bows/Draw").Sound(0.82f, "Mechanics/MagazineIn");
        foreach (string part in (string[])["limbL", "limbR", "stringL", "stringR"])
        {
            // At(part) is the pose as built, which is spanned. The span from 0.46 to 0.82 must
            // equal that of the hand's pull above, or the string would part from the fingers.
            act.Move(part, 0.46f, 0.82f, At(part));
        }

        return act;
    }
}
