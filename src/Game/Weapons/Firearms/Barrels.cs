using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The barrels of a <see cref="MiniGun"/>: they gain speed while the trigger is held, and lose it by itself. Where they settle is
/// the acceleration through the damping, which must be above the least speed, or the gun never fires.
/// </summary>
public sealed class Barrels : Component
{
    /// <summary>Below this share of the least speed nothing is heard.</summary>
    [Authored] private float minRatio = 0.05f;
    [Authored] private Curve pitchOverSpeed = Curve.Linear(0f, 0.5f, 1f, 1f);
    [Authored] private Curve volumeOverSpeed = Curve.Linear(0f, 0f, 1f, 1f);
    [Authored] private AudioSource? source;

    /// <summary>Degrees a second from which on the gun may fire.</summary>
    [Authored] private float minimumSpeed = 60f;

    /// <summary>The share of its speed that is lost in a second.</summary>
    [Authored] private float dumping = 10f;
    [Authored] private float acceleration = 5f;

    private float angle;

    /// <summary>Whether the barrels can't be turned, as during a reload.</summary>
    private bool isLocked;

    /// <summary>The trigger is held.</summary>
    public bool IsActive { get; set; }

    public float Speed { get; private set; }

    public bool IsReady => Speed >= minimumSpeed;

    protected override void OnCreated()
    {
        if (source == null)
        {
            source = Entity.Get<AudioSource>();
        }
    }

    protected override void OnEnabled()
    {
        EventManager.Instance.OnEnterReloadState += Lock;
        EventManager.Instance.OnExitReloadState += Unlock;
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnEnterReloadState -= Lock;
        EventManager.Instance.OnExitReloadState -= Unlock;
        IsActive = false;
        isLocked = false;
        Speed = 0f;
    }

    /// <summary>After the clips, which know nothing of it.</summary>
    protected override void OnLate()
    {
        // Without any damping there would be no speed to settle at.
        float damping = MathF.Max(dumping, 0.001f);
        float settled = IsActive && !isLocked ? acceleration / damping : 0f;
        Speed = float.Lerp(settled, Speed, MathF.Exp(-damping * Time.Frame));
        angle = (angle + (Speed * Time.Frame)) % 360f;
        Transform.LocalEulerAngles = new Vector3(0f, 0f, angle);
        if (source == null)
        {
            return;
        }

        // They stand still in a pause.
        float ratio = Speed / minimumSpeed;
        source.Volume = ratio < minRatio || Time.Frame == 0f ? 0f : volumeOverSpeed.Evaluate(ratio);
        source.Pitch = pitchOverSpeed.Evaluate(ratio);
    }

    private void Lock(StateInfo state) => isLocked = true;

    private void Unlock() => isLocked = false;
}
