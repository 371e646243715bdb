using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A weapon that is swung. Its handle lies along y with the head above, its edge looks along z, and its origin is in the right
/// hand. Chance picks one of two attacks, and whether it is drawn from the belt or from over the shoulder.
/// </summary>
internal abstract class StrikingWeapon : HeldWeapon
{
    private static readonly Spot s_rest = Spot.Eye(-0.24f, -0.55f, 0.20f) with { Shape = HandShape.Open(-1f) };

    protected StrikingWeapon() => IsZoomable = false;

    public override Spot Left => IsForBothHands ? base.Left : s_rest;

    public override CycleWay[] Draws => [new CycleWay("Draw over", "Retrive", "Random position > 0"), .. base.Draws];

    public override CycleWay[] Uses => [new CycleWay("Fire other", "Fire", "Random attack > 1"), new CycleWay("Fire", "Fire")];

    protected bool IsForBothHands { get; set; }

    /// <summary>Seconds of an attack. The blow lands after 0.45 of them.</summary>
    protected float Duration { get; set; } = 0.72f;

    /// <summary>In "Blades", with the number of each attack.</summary>
    protected string Whistle { get; set; } = "";

    protected (Spot Raised, Spot Blow, Spot Past) First { get; set; }

    protected (Spot Raised, Spot Blow, Spot Past) Other { get; set; }

    /// <summary>Where the hand is, where the head of the weapon points, and where its edge looks.</summary>
    protected static Spot Hand(Vector3 at, Vector3 head, Vector3 edge)
    {
        return new Spot("", at, Turn.Between(Vector3.UnitY, Vector3.UnitZ, head, edge));
    }

    protected override void AddActs()
    {
        base.AddActs();
        Add("fire", Swing(First, Whistle + "1"));
        Add("fire-other", Swing(Other, Whistle + "2"));
        Add("draw-over", new Act(this, Times.Draw, Ready.Moved(0.26f, 0.30f, -0.30f, -60f))
            .Move("weapon", 0f, Times.Draw * 0.7f, Ready.Moved(0f, -0.012f, 0.01f, 6f), Pace.Fast)
            .Move("weapon", Times.Draw * 0.7f, Times.Draw, Ready));
    }

    protected override void AddStates(WeaponCycle cycle)
    {
        cycle.Add("Draw over", "draw-over", "", new CycleWay("Idle") { After = 1f, Fade = 0.08f });
        cycle.Add("Fire", "fire", "{ $type: \"MeleeAttack\", attackName: \"Attack A\" }", new CycleWay("Idle") { After = 1f });
        cycle.Add("Fire other", "fire-other", "{ $type: \"MeleeAttack\", attackName: \"Attack B\" }", new CycleWay("Idle") { After = 1f });
    }

    private Act Swing((Spot Raised, Spot Blow, Spot Past) way, string sound)
    {
        return new Act(this, Duration)
            .Move("weapon", 0f, Duration * 0.28f, way.Raised, Pace.Fast)
            .Move("weapon", Duration * 0.31f, Duration * 0.46f, way.Blow, Pace.Strike)
            .Move("weapon", Duration * 0.46f, Duration * 0.59f, way.Past, Pace.Fast)
            .Move("weapon", Duration * 0.62f, Duration, Ready)
            .Sound(Duration * 0.30f, "Blades/" + sound);
    }
}
