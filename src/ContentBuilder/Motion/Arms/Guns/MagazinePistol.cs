namespace Emberwold.ContentBuilder;

/// <summary>Its slide stays back after the last shot only: who reloads before has it shut all the time.</summary>
internal abstract class MagazinePistol : MagazineGun
{
    public override CycleWay[] Uses => [new CycleWay("Reload empty", "Reload", "Is empty") { Fade = 0.06f }, .. base.Uses];

    protected override void AddActs()
    {
        base.AddActs();
        Add("reload-empty", Reload());
        Add("reload", Reload(isEmpty: false));
    }

    protected override void AddStates(WeaponCycle cycle)
    {
        base.AddStates(cycle);
        cycle.Add("Reload empty", "reload-empty", "reload_speed", "ReloadStateHandler", [new CycleWay("Idle") { After = 1f, Fade = 0.08f }]);
    }
}
