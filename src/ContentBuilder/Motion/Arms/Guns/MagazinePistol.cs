namespace Emberwold.ContentBuilder;

/// <summary>Its slide stays back after the last shot only: who reloads before has it shut all the time.</summary>
internal abstract class MagazinePistol : MagazineGun
{
    /// <summary>Behind the eye.</summary>
    private static readonly Spot s_nowhere = Spot.Eye(0f, -0.9f, -0.6f);

    public override CycleWay[] Uses =>
        [new CycleWay("Reload empty", "Reload", "Is empty") { Fade = 0.06f }, new CycleWay("Fire last", "Fire", "Loaded < 2"), .. base.Uses];

    public override CycleWay[] AimedUses => [new CycleWay("Fire last zoomed", "Fire", "Loaded < 2"), .. base.AimedUses];

    protected override void AddActs()
    {
        base.AddActs();
        Spot back = At("slide", z: -Travel);
        float aim = Times.Aim;
        Add("fire-last", Fire(Ready, 1f, staysOpen: true));
        Add("fire-last-aimed", Fire(Aimed, AimedShare, staysOpen: true));
        Add("open", new Act(this, 4.5f, loops: true) { Drift = Breathe(1f) }.Put("slide", back));
        Add("open-aimed", new Act(this, 4.5f, Aimed, true) { Drift = Breathe(0.22f) }.Put("slide", back));
        Add("open-zoom-in", new Act(this, aim).Put("slide", back).Move("weapon", 0f, aim, Aimed));
        Add("open-zoom-out", new Act(this, aim * 1.1f, Aimed).Put("slide", back).Move("weapon", 0f, aim * 1.1f, Ready));

        // What falls out of an empty gun is an empty box.
        Add("reload-empty", Reload().Put("magazineRound", s_nowhere).Jump("magazineRound", 0.5201f * ReloadTime / 1.75f, At("magazineRound")));
        Add("reload", Reload(isEmpty: false));
    }

    /// <summary>It may be loaded in the bag while its slide is back, so it fires from there, too.</summary>
    protected override void AddStates(WeaponCycle cycle)
    {
        base.AddStates(cycle);
        cycle.Add("Reload empty", "reload-empty", "reload_speed", "ReloadStateHandler", [new CycleWay("Idle") { After = 1f, Fade = 0.08f }]);
        cycle.Add("Fire last", "fire-last", "FireRate", "FireStateHandler", [new CycleWay("Open") { After = 1f, Fade = 0.06f }]);
        cycle.Add("Fire last zoomed", "fire-last-aimed", "FireRate", "FireStateHandler", [new CycleWay("Open zoomed") { After = 1f, Fade = 0.06f }]);
        cycle.Add("Open", "open", "", [new CycleWay("Reload empty", "Reload") { Fade = 0.06f }, .. Uses, new CycleWay("Open zoom in", "ZoomOn")]);
        cycle.Add("Open zoom in", "open-zoom-in", "ZoomInStateHandler", new CycleWay("Open zoomed") { After = 1f });
        cycle.Add("Open zoomed", "open-aimed", "", [.. AimedUses, new CycleWay("Open zoom out", "ZoomOff")]);
        cycle.Add("Open zoom out", "open-zoom-out", "ZoomOutStateHandler", new CycleWay("Open") { After = 1f, Fade = 0.05f });
    }
}
