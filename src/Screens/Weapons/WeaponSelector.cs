using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// Where a finger changes weapons: a swipe over the picture of the one in hand takes the next or the one before, a tap shows all
/// that the player carries.
/// </summary>
public sealed class WeaponSelector : Component, IPointerClick, IDragBegin, IDrag, IDragEnd
{
    /// <summary>Pixels within which a press is a tap.</summary>
    private const float LongestTap = 20f;

    /// <summary>From one entry of the list to the next, in layout units downwards.</summary>
    [Authored] private float shift = 60f;

    /// <summary>While the backpack can't be reached.</summary>
    [Authored] private float unactiveAlpha = 0.6f;

    /// <summary>The shortest swipe that changes weapons, as a share of the width.</summary>
    [Authored] private float hideWeaponThreshold = 0.1f;

    [Authored] private float scaleForFingers = 0.64f;

    /// <summary>The entries are copies of it.</summary>
    [Authored] private Entity template = null!;

    /// <summary>Says what the button beside it will do.</summary>
    [Authored] private Text? hideTextComponent;
    [Authored] private LocalizedStringBundle hideText = new();
    [Authored] private LocalizedStringBundle showText = new();

    private readonly List<Entity> items = new();
    private CanvasGroup group = null!;
    private bool isVisible;
    private bool freezed;
    private bool accessState = true;

    public enum ChangeType
    {
        Visibility = 0,
        Next = 1,
        Previous = 2,
    }

    /// <summary>Fingers need the room for their buttons.</summary>
    public bool IsTouched
    {
        set
        {
            Transform.LocalScale = value ? new Vector3(scaleForFingers, scaleForFingers, 1f) : Vector3.One;
            if (!value)
            {
                SetState(false); // no key would close it
            }
        }
    }

    private bool IsFrozen => freezed && !GlobalMapController.IsGlobalMapLevel;

    /// <summary>What a finished drag means.</summary>
    public ChangeType Thresold(PointerEvent pointer)
    {
        Vector2 way = pointer.Position - pointer.PressPosition;
        float share = way.X / (((RectTransform)Transform).Size.X * Transform.Scale.X);
        return MathF.Abs(share) < hideWeaponThreshold ? ChangeType.Visibility
            : share > 0f ? ChangeType.Next : ChangeType.Previous;
    }

    /// <summary>Shows the list anew, or takes it away.</summary>
    public void SetState(bool visible)
    {
        if (IsFrozen || visible == isVisible)
        {
            return;
        }

        isVisible = visible;
        items.ForEach(static item => Objects.Destroy(item));
        items.Clear();
        if (visible && Player.Instance.IfExists()?.WeaponHolder.IfExists() is { } holder)
        {
            Fill(holder);
        }
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (accessState && !IsFrozen && Vector2.Distance(pointer.Position, pointer.PressPosition) <= LongestTap)
        {
            SetState(!isVisible);
        }
    }

    public void OnDragBegin(PointerEvent pointer)
    {
    }

    public void OnDrag(PointerEvent pointer)
    {
    }

    public void OnDragEnd(PointerEvent pointer)
    {
        if (!accessState)
        {
            return;
        }

        SetState(false);
        switch (Thresold(pointer))
        {
            case ChangeType.Next:
                Player.Instance!.NextWeapon();
                break;
            case ChangeType.Previous:
                Player.Instance!.PreviousWeapon();
                break;
        }
    }

    protected override void OnCreated()
    {
        group = Entity.Get<CanvasGroup>()!;
        EventManager.Instance.OnInventoryAccessStateChanged += InventoryAccessStateChanged;
        EventManager.Instance.OnLevelReloadStart += OnRestart;
        EventManager.Instance.OnFreezeInput += OnInputFreezed;
    }

    /// <summary>A text that stays the same costs nothing.</summary>
    protected override void OnFrame()
    {
        if (hideTextComponent != null)
        {
            Weapon? weapon = Player.Instance.IfExists()?.UsedWeapon;
            hideTextComponent.Content = weapon == null ? "" : weapon.InHideState ? showText : hideText;
        }
    }

    protected override void OnRemoved()
    {
        EventManager.Instance.OnInventoryAccessStateChanged -= InventoryAccessStateChanged;
        EventManager.Instance.OnLevelReloadStart -= OnRestart;
        EventManager.Instance.OnFreezeInput -= OnInputFreezed;
    }

    private void Fill(PlayerWeapon holder)
    {
        var weapons = new List<WeaponItem>();
        for (int i = 0; i < holder.MaxWeaponCount; i++)
        {
            if (holder.GetWeaponItem(i) is { } weapon)
            {
                weapons.Add(weapon);
            }
        }

        weapons.Sort(static (a, b) => a.WearType.CompareTo(b.WearType));
        foreach (WeaponItem weapon in weapons)
        {
            Entity item = template.Copy(template.Parent);
            item.Transform.LocalPosition -= new Vector3(0f, shift * items.Count, 0f);
            item.SetActive(true);
            item.Get<WeaponSelectorPanel>()!.Init(weapon, this);
            items.Add(item);
        }
    }

    private void InventoryAccessStateChanged(bool state)
    {
        accessState = state;
        group.Alpha = state ? 1f : unactiveAlpha;
        group.Interactable = group.BlocksPointer = state;
        if (!state)
        {
            SetState(false);
        }
    }

    private void OnRestart() => InventoryAccessStateChanged(true);

    private void OnInputFreezed(bool state)
    {
        SetState(false);
        freezed = state;
    }
}
