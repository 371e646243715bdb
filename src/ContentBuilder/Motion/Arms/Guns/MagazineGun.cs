using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A gun whose box of rounds comes out below and goes in again. It needs the parts "slide", "trigger" and "magazine"; a "hammer"
/// falls with each shot. It fires once for each pull of the trigger, or goes on while that is held.
/// </summary>
internal abstract class MagazineGun : HeldWeapon
{
    /// <summary>Seconds from shot to shot of one that goes on; 0 for the others.</summary>
    protected float Pause { get; set; }

    /// <summary>How far the slide goes back.</summary>
    protected float Travel { get; set; } = 0.034f;

    /// <summary>Seconds of a reload.</summary>
    protected float ReloadTime { get; set; } = 1.75f;

    /// <summary>Seconds that it takes besides to make the gun ready.</summary>
    protected float Extra { get; set; }

    /// <summary>Before the face, so that all of the reload is seen.</summary>
    protected Spot Lifted { get; set; } = Spot.Eye(0.048f, -0.012f, 0.400f, -18f, -30f, 24f);

    /// <summary>Out of the well.</summary>
    protected Vector3 Well { get; set; } = new(0f, -0.972f, -0.235f);

    /// <summary>How the left hand carries the magazine, while that is in the weapon.</summary>
    protected Hold Carry { get; set; } = new();

    /// <summary>The sound of the slide going forward.</summary>
    protected string SlideSound { get; set; } = "SlidePistol";

    private bool HasHammer => HasPart("hammer");

    protected override void AddActs()
    {
        base.AddActs();
        Add("fire", Pause > 0f ? Burst(Ready, 1f) : Fire(Ready, 1f));
        Add("fire-aimed", Pause > 0f ? Burst(Aimed, AimedShare) : Fire(Aimed, AimedShare));
        Add("reload", Reload());
    }

    protected override void AddStates(WeaponCycle cycle)
    {
        AddFire(cycle, Pause > 0f);
        AddReload(cycle);
    }

    protected void AddReload(WeaponCycle cycle)
    {
        cycle.Add("Reload", "reload", "reload_speed", "ReloadStateHandler", [new CycleWay("Idle") { After = 1f, Fade = 0.08f }]);
    }

    /// <summary>One shot; after the last one the slide may stay back.</summary>
    protected Act Fire(Spot from, float size, bool staysOpen = false)
    {
        Act act = new Act(this, 0.30f, from).Kick(0.012f, size)
            .Put("trigger", At("trigger", pitch: 14f)).Move("trigger", 0.07f, 0.16f, At("trigger"))
            .Move("slide", 0.012f, 0.040f, At("slide", z: -Travel), Pace.Fast)
            .Call(0.010f, "Shoot");
        act = staysOpen ? act : act.Move("slide", 0.062f, 0.105f, At("slide"), Pace.Strike);
        return HasHammer ? act.Move("hammer", 0.016f, 0.04f, At("hammer", pitch: -34f), Pace.Fast) : act;
    }

    /// <summary>One shot of a burst. The blows of those before are still in it, so that it repeats without a jerk.</summary>
    private Act Burst(Spot from, float size)
    {
        var act = new Act(this, Pause, from, true);
        for (int i = 0; i < 5; i++)
        {
            act.Kick(0.004f - (i * Pause), size);
        }

        return act.Put("trigger", At("trigger", pitch: 14f))
            .Move("slide", 0.006f, Pause * 0.34f, At("slide", z: -Travel), Pace.Fast)
            .Move("slide", Pause * 0.42f, Pause * 0.8f, At("slide"), Pace.Strike)
            .Call(0.002f, "Shoot");
    }

    /// <summary>What follows a new magazine, from a time on: the slide goes forward, and the weapon back to its place.</summary>
    protected virtual Act MakeReady(Act act, float from)
    {
        float s = ReloadTime / 1.75f;
        return act.Put("slide", At("slide", z: -Travel)).Move("slide", from, from + 0.035f, At("slide"), Pace.Strike)
            .Move("weapon", from, from + (0.05f * s), Lifted.Moved(0f, -0.008f, 0.012f, 6f, 3f, -7f), Pace.Fast)
            .Move("weapon", from + (0.10f * s), from + (0.48f * s), Ready)
            .Sound(from, "Mechanics/" + SlideSound);
    }

    /// <summary>
    /// The weapon comes up and leans over. The old magazine falls, the hand fetches a new one from the belt and drives it
    /// home. The times are those of 1.75 s.
    /// </summary>
    protected Act Reload(bool isEmpty = true)
    {
        float s = ReloadTime / 1.75f;
        Spot magazine = At("magazine"), carry = Carry.Solve();
        Vector3 well = Vector3.Normalize(Well);
        Spot Out(float way, float pitch) => magazine with { At = magazine.At + (well * way), Turned = Turn.X(pitch) };
        Spot Carried(float way) => carry with { At = carry.At + (well * way) };
        HandShape open = HandShape.Open(-1f);
        Spot belt = Spot.Eye(-0.17f, -0.48f, 0.24f, 20f, 30f, -40f) with { Shape = carry.Shape };
        Spot near = Spot.Eye(-0.12f, -0.25f, 0.30f, -8f, 22f, -50f) with { Shape = open };

        Act act = new Act(this, ReloadTime + Extra)
            .Move("weapon", 0f, 0.24f * s, Lifted, Pace.Over)
            .Move("weapon", 0.30f * s, 0.40f * s, Lifted.Moved(0f, 0.010f, 0f, -4f, 0f, 3f), Pace.Fast)
            .Move("weapon", 0.46f * s, 0.75f * s, Lifted.Moved(0f, -0.004f, 0f, 2f, 1f, -2f))
            .Move("weapon", 0.96f * s, 1.03f * s, Lifted.Moved(0f, 0.016f, 0.004f, -5f, -1f, 3f), Pace.Fast)
            .Move("weapon", 1.05f * s, 1.20f * s, Lifted.Moved(0f, 0f, 0f, 0f, 2f, -4f))

            // What falls does so freely, then it is in the hand that is still at the belt.
            .Move("magazine", 0.26f * s, (0.26f * s) + 0.26f, Out(0.42f, -12f), Pace.Strike)
            .Jump("magazine", 0.5201f * s, carry.Carrying("handL", magazine.At)).Jump("magazine", 1.02f * s, magazine)
            .Move("handL", 0.04f * s, 0.22f * s, near).Move("handL", 0.30f * s, 0.52f * s, belt)
            .Move("handL", 0.56f * s, 0.84f * s, Carried(0.115f)).Move("handL", 0.84f * s, 0.94f * s, Carried(0.045f))
            .Move("handL", 0.95f * s, 1.02f * s, Carried(0f), Pace.Strike)
            .Move("handL", 1.08f * s, 1.20f * s, Carried(0.03f).Moved(-0.02f, 0f, 0f) with { Shape = open })
            .Move("handL", 1.22f * s, 1.55f * s, Left)
            .Sound(0.24f * s, "Mechanics/MagazineOut").Sound(0.98f * s, "Mechanics/MagazineIn");
        act = HasHammer ? act.Put("hammer", At("hammer", pitch: -34f)) : act;
        return isEmpty ? MakeReady(act, 1.24f * s) : act.Move("weapon", 1.24f * s, 1.72f * s, Ready);
    }
}
