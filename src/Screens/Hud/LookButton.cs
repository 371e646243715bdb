/*
 * Takes the object announced by OnGetInteractionObject, writes its name and an optional second
 * line, and lets the button react to it. Two switches decide what is seen: the text components are
 * enabled while there is something to name, and their entities are inactive while a zoom, a talk
 * or the binoculars hide them. SetText and HideText each combine both to set whether the button
 * can be used, so either event may come first.
 */
using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Names what the player looks at, and uses it. Where there is nothing to use, nothing of it is shown.</summary>
public sealed class LookButton : Component
{
    /// <summary>Another line, such as "Locked".</summary>
    [Authored] private Text? additionalText;

    private Button? m_button;
    private CanvasGroup? view;
    private Text? text;
    private InteractionObject? m_InteractionObject;
    private FPPlayerEventHandler? m_player;
    /// <summary>
    /// Kept apart from the text's own state, so that an object found while hidden is written down
    /// but not shown.
    /// </summary>
    private bool isHidden;

    public bool isActive => text.IfExists() is { ComponentEnabled: true };

    /// <summary>
    /// Found on first use, so AddListener doesn't depend on OnCreated having run.
    /// </summary>
    private Button Button => m_button = m_button.IfExists() ?? Entity.Get<Button>()!;

    public void AddListener(Action action) => Button.onClick.Add(action);

    public void SetText(InteractionObject? obj)
    {
        // An object whose name is null counts as nothing to use.
        if (obj.Exists() && obj.GetName is { } name)
        {
            ShowName(name, obj as IAdditionalTextProvider);
        }
        else if (isActive)
        {
            SetShown(false);
            SetUsable(false);
        }

        m_InteractionObject = obj;
    }

    public void HideText(bool hidden)
    {
        isHidden = hidden;
        text.IfExists()?.Entity.SetActive(!hidden);
        additionalText.IfExists()?.Entity.SetActive(!hidden);
        // isActive looks at the component, not the entity switched above. If a name was set during
        // a zoom, the end of the zoom calls this with false, finds isActive true and makes the
        // button usable.
        SetUsable(isActive && !hidden);
    }

    public void Hide() => HideText(true);

    public void Unhide() => HideText(false);

    public void SetTextEnabled(bool enabled)
    {
        // With no object there is nothing to name, so enabling can't bring back the last text.
        if (m_InteractionObject.Exists())
        {
            SetShown(enabled);
        }
    }

    protected override void OnCreated()
    {
        text = Entity.GetInChildren<Text>();
        view = Entity.Get<CanvasGroup>();
        SetShown(false);
        SetUsable(false);
    }

    protected override void OnEnabled()
    {
        EventManager.Instance.OnGetInteractionObject += SetText;
        EventManager.Instance.OnWeaponZoom += HideText;
        EventManager.Instance.OnStartConversation += Hide;
        EventManager.Instance.OnStopConversation += Unhide;
        EventManager.Instance.OnLevelReloadEnd += Unhide; // behind the options it hasn't heard that he no longer aims
        // Kept in a field so that OnDisabled unsubscribes from the same player; null if there is
        // none yet.
        m_player = Player.Instance.IfExists() is { } player ? player.FPPlayer : null;
        if (m_player != null)
        {
            m_player.Binoculars.StartCallbacks += Hide;
            m_player.Binoculars.StopCallbacks += Unhide;
        }
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnGetInteractionObject -= SetText;
        EventManager.Instance.OnWeaponZoom -= HideText;
        EventManager.Instance.OnStartConversation -= Hide;
        EventManager.Instance.OnStopConversation -= Unhide;
        EventManager.Instance.OnLevelReloadEnd -= Unhide;
        if (m_player != null)
        {
            // Taking away the last handler leaves null, which the "!" lets through.
            m_player.Binoculars.StartCallbacks = (m_player.Binoculars.StartCallbacks - Hide)!;
            m_player.Binoculars.StopCallbacks = (m_player.Binoculars.StopCallbacks - Unhide)!;
        }
    }

    private void ShowName(string name, IAdditionalTextProvider? provider)
    {
        SetShown(true);
        SetUsable(!isHidden);
        text!.Content = name;
        if (additionalText == null)
        {
            return;
        }

        // Switched off, it leaves the middle to the name.
        string detail = provider?.AdditionalText ?? "";
        additionalText.Entity.SetActive(detail.Length > 0 && !isHidden);
        additionalText.Content = detail;
        if (provider is not null)
        {
            // Without a provider the line is empty, so its old colour doesn't matter.
            additionalText.Color = provider.AdditionalTextColor;
        }
    }

    /// <summary>The plate and the key come and go with the name.</summary>
    private void SetUsable(bool isUsable)
    {
        Button.Interactable = isUsable;
        if (view != null)
        {
            view.Alpha = isUsable ? 1f : 0f;
        }
    }

    private void SetShown(bool isShown)
    {
        if (text != null)
        {
            text.ComponentEnabled = isShown;
        }

        if (additionalText != null)
        {
            additionalText.ComponentEnabled = isShown;
        }
    }
}
