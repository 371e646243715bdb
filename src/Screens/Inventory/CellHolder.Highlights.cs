using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <content>Patches of colour behind icons: the one that is chosen, and those that belong to it.</content>
public sealed partial class CellHolder
{
    private const float GhostAlpha = 0.22f;
    private const float GhostGroundAlpha = 0.16f;

    /// <summary>Behind the chosen icon.</summary>
    [Authored] private Color itemBacklight = Color.White;

    /// <summary>Behind what belongs to it: a weapon's cartridges, say.</summary>
    [Authored] private Color innerBacklight = Color.White;

    private readonly List<Entity> backlight = new();

    public static void HideAllHighlights() => s_live.ForEach(static grid => grid.HideAllHighlight());

    /// <summary>Switching one off switches all of the grid off.</summary>
    public void ChangeItemBacklight(IconItem icon, bool enable)
    {
        if (enable)
        {
            AddBacklight(icon, itemBacklight);
        }
        else
        {
            HideAllHighlight();
        }
    }

    /// <summary>Highlights all icons of a kind of item.</summary>
    public void ChangeItemBacklight(BaseItem item, bool enable)
    {
        foreach (IconItem icon in Icons)
        {
            if (!icon.Item.Equals(item))
            {
                continue;
            }

            if (!enable)
            {
                HideAllHighlight();
                return;
            }

            AddBacklight(icon, innerBacklight);
        }
    }

    public void HideAllHighlight()
    {
        backlight.ForEach(static light => Objects.Destroy(light));
        backlight.Clear();
    }

    private void HighlightWeaponForAmmo(BaseItem ammo, bool state)
    {
        if (!state)
        {
            HideAllHighlight();
            return;
        }

        foreach (IconItem icon in Icons)
        {
            if (icon.Item is WeaponItem { Ammo: { } loaded } && loaded.Equals(ammo))
            {
                AddBacklight(icon, innerBacklight);
            }
        }
    }

    private void AddBacklight(IconItem icon, Color color)
    {
        if (icon.PlacedIn != this)
        {
            return;
        }

        var light = new Entity("background", Entity, withRectangle: true);
        var area = (RectTransform)light.Transform;
        var covered = (RectTransform)icon.Transform;
        area.SiblingIndex = 0;
        area.AnchorMin = area.AnchorMax = s_corner;
        area.AnchoredPosition = covered.AnchoredPosition;
        area.SizeDelta = covered.SizeDelta;
        Image ground = light.Add<Image>();
        ground.CatchesPointer = false;
        ground.Color = color;
        backlight.Add(light);
        if (icon.IsDragging)
        {
            // A bare patch where it came from would be the loudest thing on the screen.
            ground.Color = color.WithAlpha(GhostGroundAlpha);
            AddGhost(icon, light);
        }
    }

    /// <summary>A faint picture of what is being carried.</summary>
    private static void AddGhost(IconItem icon, Entity light)
    {
        var ghost = new Entity("ghost", light, withRectangle: true);
        ((RectTransform)ghost.Transform).Fill(2f);
        Image picture = ghost.Add<Image>();
        picture.CatchesPointer = false;
        picture.KeepsAspect = true;
        picture.Sprite = icon.Image.Sprite;
        picture.Color = Color.White.WithAlpha(GhostAlpha);
    }
}
