/*
 * Twice-linked work on one target: a routine picks an enemy at intervals, and a late update
 * handler turns the view towards that pick in the frames between. The pick is kept in one field
 * and also handed to the WeaponSpring found among the children. The player's setting stops only
 * the turning, while choosing goes on and still reaches the spring. Both loops start when the
 * component is enabled and end when it is disabled.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// Helps those who aim with thumbs: chooses the enemy that they most likely mean and, if they want that, turns the view towards
/// him a little in each frame.
/// </summary>
public sealed class AimHelper : Component
{
    /// <summary>
    /// WeaponSpring asks for the same name with the same default, so change both together or the
    /// two will follow different settings.
    /// </summary>
    [GivesName("option")] private const string SettingName = "aim is turned on";

    [Authored] private float scaler = 0.15f;

    /// <summary>What hides an enemy.</summary>
    [Authored] private LayerMask blockingMask;

    /// <summary>Degrees from the middle of the view.</summary>
    [Authored] private float maxAimAngle = 30f;

    /// <summary>Metres.</summary>
    [Authored] private float aimDistance = 35f;

    /// <summary>Seconds from one choice to the next.</summary>
    [Authored] private float minAimTime = 1f;
    [Authored] private float aimPower = 2f;

    /// <summary>By the distance, as a share of the farthest.</summary>
    [Authored] private Curve speedOverDistance = Curve.Linear(0f, 1f, 1f, 0.2f);

    private readonly List<Target> targets = new();
    private WeaponSpring? spring;
    private TargetScript? currentTarget;
    private bool autoAimTurnedOn;

    private static FPCamera Eyes => Player.Instance!.FPCamera;

    public void UpdateAutoAimState(bool state) => autoAimTurnedOn = state;

    /// <summary>
    /// How likely the player means a target: the nearer to the middle and to the eye, the likelier. −1 if he can't mean it.
    /// </summary>
    public float AimFactor(Target candidate)
    {
        // The cheap angle test comes first, so lines are cast only to candidates within the cone.
        Vector3 eye = Eyes.Transform.Position, point = candidate.transform.Position;
        if (Angles.Between(Eyes.Forward, point - eye) > maxAimAngle
            || Physics.LineCast(eye, point, out _, blockingMask, TriggerRule.Ignore))
        {
            return -1f;
        }

        Camera view = Eyes.Camera;
        Vector3 seen = view.WorldToScreen(candidate.targetScript.Transform.Position);
        // As a share of the view's size, so resolution doesn't matter. At 60% of the width and
        // half the height this is (0.1, 0); with a depth of 10 the factor is 1 / 0.01 / 10 = 10.
        Vector2 off = (new Vector2(seen.X, seen.Y) / new Vector2(view.Width, view.Height)) - new Vector2(0.5f);
        float factor = 1f / off.LengthSquared() / seen.Z;
        // Dead in the middle the division gives infinity, which becomes the highest finite factor.
        return float.IsFinite(factor) ? factor : float.MaxValue;
    }

    protected override void OnEnabled()
    {
        spring = Entity.GetInChildren<WeaponSpring>();
        StartRoutine(ChooseAgainAndAgain());
        UpdateManager.RegisterLateUpdateHandler(TurnView);
    }

    protected override void OnStarted()
    {
        SettingsController.Instance.GetSetting(SettingName, false).SubscribeAndUpdate(UpdateAutoAimState);
    }

    protected override void OnDisabled()
    {
        StopAllRoutines();
        UpdateManager.UnregisterLateUpdateHandler(TurnView);
    }

    private IEnumerator<Wait> ChooseAgainAndAgain()
    {
        while (true)
        {
            yield return Wait.Seconds(minAimTime);
            Choose();
        }
    }

    private void Choose()
    {
        // Cleared first, so that the spring loses its target too when nobody qualifies.
        currentTarget = null;
        TargetScript? self = Player.Instance!.TargetScript;
        ControllerScript? register = ControllerScript.CurrentController;
        if (register != null && self != null)
        {
            register.GetCurrentTargetsInRange(self.enemyTeamsIDs, targets, self.Transform.Position, aimDistance);
            float best = 0f;
            foreach (Target candidate in targets)
            {
                TargetScript somebody = candidate.targetScript;
                float factor = TargetScript.IsEnemies(self, somebody) && somebody.IsAlive ? AimFactor(candidate) : -1f;
                // Starting from 0 keeps out every −1. Of equal factors the later one wins.
                if (factor >= best)
                {
                    best = factor;
                    currentTarget = somebody;
                }
            }
        }

        if (spring != null)
        {
            spring.Target = currentTarget;
        }
    }

    private void TurnView()
    {
        if (!autoAimTurnedOn || currentTarget == null || EventManager.Instance.IsInputFreezed)
        {
            return;
        }

        AutoAimDataProvider? provider = currentTarget.Entity.Get<AutoAimDataProvider>();
        Vector3 point = provider == null ? currentTarget.targetObjectTransform.Position : provider.AimPosition;
        Vector3 way = point - Eyes.Transform.Position;
        float distance = way.Length() / aimDistance;
        // Stays 1 up to 100 degrees; at 150 it is 1.5 and slows the turn.
        float far = float.Clamp(Angles.Between(Eyes.Forward, way) * 0.01f, 1f, 30f);
        // With the default values, half the farthest distance gives 0.6 * 2 * 0.15 = 0.18 a
        // second.
        float speed = speedOverDistance.Evaluate(distance) * aimPower * scaler / far;
        speed *= provider == null ? 1f : provider.GetMultiplier(distance);
        // A share of the angle that remains, so the turn eases out; the cap at 1 keeps a long
        // frame from overshooting.
        Quaternion turned = Quaternion.Slerp(Eyes.Transform.Rotation, Angles.Look(way), float.Min(1f, speed * Time.Frame));
        Vector3 angles = Angles.FromRotation(turned);
        // Roll is dropped.
        Player.Instance!.FPPlayer.Rotation.Set(new Vector2(angles.X, angles.Y));
    }
}
