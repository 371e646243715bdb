/*
 * Gives a list of images one material while the collectible below is shown and another otherwise,
 * by listening to its OnShow and OnHide events between OnEnabled and OnDisabled.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Collectibles;

/// <summary>
/// Above a collectible: its pictures look one way in the world and another on the screen. For makers of levels: see PartsYard.
/// </summary>
public sealed class CollectibleMaterialSwitcher : Component
{
    [Authored] private Material? worldMaterial;
    [Authored] private Material? uiMaterial;
    [Authored] private List<Image?> images = new();

    private Collectible? collectible;

    public void OnShow() => SetMaterialForAll(uiMaterial);

    public void OnHide() => SetWorldMaterial();

    public void SetWorldMaterial() => SetMaterialForAll(worldMaterial);

    public void SetMaterialForAll(Material? material)
    {
        foreach (Image? image in images)
        {
            // Empty places in the authored list are passed over.
            if (image != null)
            {
                image.Material = material;
            }
        }
    }

    protected override void OnEnabled()
    {
        // Kept in a field, so that OnDisabled takes the handlers off the same collectible they
        // were added to.
        collectible = Entity.GetInChildren<Collectible>();
        if (collectible != null)
        {
            collectible.OnShow.Add(OnShow);
            collectible.OnHide.Add(OnHide);
        }

        // No event comes before the first Show, so the world look is set here.
        SetWorldMaterial();
    }

    protected override void OnDisabled()
    {
        if (collectible != null)
        {
            collectible.OnShow.Remove(OnShow);
            collectible.OnHide.Remove(OnHide);
        }
    }
}
