using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Has the camera beside it draw a weapon once more over its finished picture, so that no wall cuts it. The player's has
/// <see cref="WeaponCamera"/> for that. For makers of levels: see ViewsYard.
/// </summary>
public sealed class WeaponDrawer : Component
{
    [Authored] private Transform? weaponRoot;

    private readonly List<Renderer> renderers = new();
    private readonly CommandBuffer buffer = new("Weapon", PassMoment.AfterAll);

    protected override void OnStarted() => Entity.Get<Camera>()!.AddPass(buffer);

    protected override void OnRemoved() => Entity.Get<Camera>()?.RemovePass(buffer);

    /// <summary>Weapons come and go.</summary>
    protected override void OnLate()
    {
        buffer.Clear();
        if (weaponRoot == null || WeaponCamera.Instance.IfExists() is { ShouldRenderWeapon: false })
        {
            return;
        }

        buffer.ClearDepths();
        renderers.Clear();
        weaponRoot!.Entity.GetAllInChildren(renderers);
        foreach (Renderer renderer in renderers)
        {
            for (int part = 0; renderer.ComponentEnabled && part < renderer.PartCount; part++)
            {
                buffer.Draw(renderer, part);
            }
        }
    }
}
