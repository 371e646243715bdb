using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Loaded round by round. Its controller is told how many there are to load, and has a state for each. Those in the drum are
/// seen: they fall out, and come back one by one.
/// </summary>
public sealed class Revolver : Pistol, IOnActivateBulletHandler, IOnDropBulletsHandler
{
    /// <summary>Seconds that a case is seen falling.</summary>
    private const float Fall = 1f;

    /// <summary>One for each chamber, in the order in which they are loaded.</summary>
    [Authored] private List<Transform> bullets = new();
    [Authored] private AudioClip? bulletDrop;
    [Authored] private float minBulletDropSoundDelay = 0.1f;
    [Authored] private float maxBulletDropSoundDelay = 0.4f;

    /// <summary>Metres a second.</summary>
    [Authored] private float shellsMinSpeed = 1f;
    [Authored] private float shellsMaxSpeed = 1.5f;

    /// <summary>Degrees a second, about each axis.</summary>
    [Authored] private float shellsRotationRange = 10f;

    /// <summary>Whether the revolver can be reloaded; not while its drum is open already.</summary>
    public override bool CanReload() => Player.Instance!.CanZoom && base.CanReload();

    public override void Reload()
    {
        Animator.SetInt(WeaponAnimationParameters.AmmoToReload, Holder.ReloadPossibility);
        base.Reload();
    }

    public void Activate(int index, float delay) => StartRoutine(Show(bullets[index], delay));

    public void DropBullets(float delay) => StartRoutine(Drop(delay));

    protected override void OnEnabled()
    {
        base.OnEnabled();
        EventManager.Instance.OnEnterReloadState += AllowReload;
        bullets.ForEach(static bullet => bullet.Entity.SetActive(true));
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        EventManager.Instance.OnEnterReloadState -= AllowReload;
    }

    /// <summary>This state comes once for each cartridge, and firing waits for the last one.</summary>
    protected override void OnExitReloadState()
    {
        Holder.ReloadAmmo(1);
        Player.Instance!.FPPlayer.Reload.Active = false;
    }

    private static void AllowReload(StateInfo state) => Player.Instance!.FPPlayer.Reload.Active = false;

    private static IEnumerator<Wait> Show(Transform bullet, float delay)
    {
        yield return Wait.Seconds(delay);
        bullet.Entity.SetActive(true);
    }

    private IEnumerator<Wait> Drop(float delay)
    {
        yield return Wait.Seconds(delay);
        int count = Math.Min(Holder.ReloadPossibility, bullets.Count);
        for (int i = 0; i < count; i++)
        {
            Transform bullet = bullets[i];
            Entity fallen = bullet.Entity.Copy(Entity);
            fallen.Transform.Position = bullet.Position;
            fallen.Transform.Rotation = bullet.Rotation;
            Objects.Destroy(fallen, Fall);
            StartRoutine(Fly(fallen.Transform));
            bullet.Entity.SetActive(false);
        }

        if (count > 0 && bulletDrop != null)
        {
            SoundPlayer?.PlaySound(bulletDrop, Chance.Effects.Between(minBulletDropSoundDelay, maxBulletDropSoundDelay), 1f);
        }
    }

    private IEnumerator<Wait> Fly(Transform fallen)
    {
        float range = shellsRotationRange;
        Vector3 spin = new(
            Chance.Effects.Between(-range, range), Chance.Effects.Between(-range, range), Chance.Effects.Between(-range, range));
        Vector3 way = fallen.Forward * -Chance.Effects.Between(shellsMinSpeed, shellsMaxSpeed);
        while (fallen != null)
        {
            way += Physics.Gravity * Time.Frame;
            fallen.Position += way * Time.Frame;
            fallen.LocalRotation *= Angles.ToRotation(spin * Time.Frame);
            yield return Wait.NextFrame;
        }
    }
}
