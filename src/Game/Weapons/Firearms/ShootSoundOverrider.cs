using Emberwold.Engine;

namespace Emberwold;

/// <summary>While it is on, the gun above it sounds like this: what a silencer has.</summary>
public sealed class ShootSoundOverrider : Component
{
    [Authored] private AudioClip? clip;

    private Firearm? firearm;

    public AudioClip? Clip => clip;

    protected override void OnCreated() => firearm = Entity.GetInParents<Firearm>(includeInactive: true);

    protected override void OnEnabled() => firearm.IfExists()?.RegisterShootSoundOverrider(this);

    protected override void OnDisabled() => firearm.IfExists()?.UnregisterShootSoundOverrider(this);
}
