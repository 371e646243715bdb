using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// Hands follow the eyes a little late. While the player stands or walks slowly, they also point the weapon at what he looks at.
/// The parent's rotation is that of the view.
/// </summary>
public sealed class WeaponSpring : Component
{
    /// <summary>Metres a second.</summary>
    [Authored] private float aimMaxSpeed = 3f;

    /// <summary>How fast hands follow, and how fast where they would be changes.</summary>
    [Authored] private float lerpFactor = 10f;
    [Authored] private float targetLerpFactor = 10f;
    [Authored] private float secondaryObjectLerpFactor = 50f;

    /// <summary>Seconds after which a weapon begins to lag.</summary>
    [Authored] private float springStartDelay = 0.2f;

    /// <summary>Degrees off the view: more would tear the hands from their arms.</summary>
    [Authored] private float maxAngle = 7f;

    /// <summary>From where the weapon points. Without it hands only lag.</summary>
    [Authored] private Transform? aimPoint;

    private Quaternion desired;
    private double startTime;
    private bool isZoomed;
    private bool autoAiming = true;
    private bool autoAimTurnedOn;

    /// <summary>The target that the player most likely means.</summary>
    public TargetScript? Target { get; set; }

    private bool IsUpdating => Time.Now >= startTime;

    protected override void OnEnabled()
    {
        startTime = Time.Now + springStartDelay;
        EventManager.Instance.OnEnterZoomState += EnterZoom;
        EventManager.Instance.OnExitZoomState += ExitZoom;
        EventManager.Instance.OnAimStateChanged += ChangeAim;
        UpdateManager.RegisterLateUpdateHandler(Follow);
    }

    protected override void OnStarted()
    {
        SettingsController.Instance.GetSetting("aim is turned on", false).SubscribeAndUpdate(state => autoAimTurnedOn = state);
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnEnterZoomState -= EnterZoom;
        EventManager.Instance.OnExitZoomState -= ExitZoom;
        EventManager.Instance.OnAimStateChanged -= ChangeAim;
        UpdateManager.UnregisterLateUpdateHandler(Follow);
    }

    private void Follow()
    {
        Quaternion view = Transform.Parent!.Rotation;
        if (!IsUpdating)
        {
            Transform.LocalRotation = Quaternion.Identity;
            desired = view;
            return;
        }

        // Sights are before the eye, whatever the weapon pointed at before.
        Quaternion wanted = !isZoomed && FindPoint() is { } point ? Angles.Look(point - aimPoint!.Position) : view;
        desired = Quaternion.Lerp(desired, wanted, float.Min(1f, Time.Frame * secondaryObjectLerpFactor));
        float factor = Target == null ? lerpFactor : targetLerpFactor;
        Quaternion turned = Quaternion.Slerp(Transform.Rotation, desired, float.Min(1f, Time.Frame * factor));
        float off = Angles.Between(view, turned);
        turned = off > maxAngle ? Quaternion.Slerp(view, turned, maxAngle / off) : turned;
        Vector3 angles = Angles.FromRotation(Quaternion.Conjugate(view) * turned);
        Transform.LocalRotation = Angles.ToRotation(angles with { Z = 0f });
    }

    private Vector3? FindPoint()
    {
        Player player = Player.Instance!;
        if (aimPoint == null || !autoAiming || player.FPController.Velocity.Length() >= aimMaxSpeed)
        {
            return null;
        }

        if (autoAimTurnedOn && Target != null)
        {
            return Target.AimPosition;
        }

        Transform eyes = player.FPCamera.Transform;
        return player.UsedWeapon.IfExists() is Firearm gun && Physics.RayCast(
            eyes.Position, eyes.Forward, gun.EffectiveDistance, out CastHit hit, player.HitMaker.HitLayers, TriggerRule.Ignore)
            ? hit.Point : null;
    }

    private void EnterZoom() => isZoomed = true;

    private void ExitZoom() => isZoomed = false;

    private void ChangeAim(bool state) => autoAiming = state;
}
