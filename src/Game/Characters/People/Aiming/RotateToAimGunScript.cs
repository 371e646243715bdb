using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Tells a person's arms and head what he aims and looks at. Who staggers aims at nothing.</summary>
public sealed class RotateToAimGunScript : Component
{
    public Transform? targetTransform;

    /// <summary>Whether the fighter aims, as his mind decides.</summary>
    public bool isEnabled;
    public BaseScript baseScript = null!;

    private WeaponAimer? aimer;

    public bool IsEnabled => isEnabled;

    /// <summary>What he looks at while he doesn't fight.</summary>
    public Transform? LookTarget { get; set; }

    public void SetTargetTransform(Transform? x) => targetTransform = x;

    public void Activate() => isEnabled = true;

    public void Deactivate() => isEnabled = false;

    protected override void OnCreated()
    {
        baseScript = baseScript == null ? Entity.Get<BaseScript>()! : baseScript;
        aimer = Entity.Get<WeaponAimer>();
    }

    protected override void OnEnabled() => UpdateManager.RegisterLateUpdateHandler(TellAimer);

    protected override void OnDisabled() => UpdateManager.UnregisterLateUpdateHandler(TellAimer);

    private void TellAimer()
    {
        if (aimer == null)
        {
            return;
        }

        bool isEngaging = baseScript != null && baseScript.Engaging;
        aimer.ComponentEnabled = baseScript == null || !baseScript.IsStaggered;
        aimer.Target = targetTransform;
        aimer.HeadTarget = isEngaging || LookTarget == null ? targetTransform : LookTarget;
    }
}
