using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Opens a window of cloud saves in the place of something else, one window at a time.</summary>
public sealed class CloudSaveButton : Component, IPointerDown
{
    /// <summary>Whether this button saves to the cloud; otherwise it loads from there.</summary>
    [Authored] private bool isSaveButton;

    /// <summary>The window closes when this goes.</summary>
    [Authored] private Entity? bindingObject;

    /// <summary>Has the place and size of the window, and takes it in.</summary>
    [Authored] private RectTransform reference = null!;
    [Authored] private List<CloudSaveButton> otherButtons = new();
    [Authored] private Entity saveLoadWindowTemplate = null!;

    private Entity? currentWindow;

    public void OnPointerDown(PointerEvent pointer) => Open();

    private void Open()
    {
        if (currentWindow != null || (isSaveButton && !ApplicationManager.MaySave))
        {
            return;
        }

        foreach (CloudSaveButton other in otherButtons)
        {
            other.HideWindow();
        }

        currentWindow = saveLoadWindowTemplate.Copy(reference.Entity.Parent);
        CloudSaveLoadWindow window = currentWindow.Get<CloudSaveLoadWindow>()!;
        window.Init(asLoad: !isSaveButton);
        RectTransform root = window.Root;
        root.AnchorMin = root.AnchorMax = new Vector2(0.5f);
        root.Pivot = reference.Pivot;
        root.SizeDelta = reference.Size;
        root.Position = reference.Position;
        if (bindingObject != null)
        {
            this.StartTask(CloseWith(currentWindow, bindingObject));
        }
    }

    public void HideWindow()
    {
        if (currentWindow != null)
        {
            Objects.Destroy(currentWindow);
        }
    }

    /// <summary>Keys and gamepads only click.</summary>
    protected override void OnStarted() => Entity.Get<Button>()?.onClick.Add(Open);

    protected override void OnEnabled()
    {
        if (isSaveButton && Entity.TryGet(out Button? button))
        {
            button.Interactable = ApplicationManager.MaySave;
        }
    }

    private static IEnumerator<Wait> CloseWith(Entity window, Entity other)
    {
        while (window != null && other != null && other.IsActive)
        {
            yield return Wait.NextFrame;
        }

        if (window != null)
        {
            Objects.Destroy(window);
        }
    }
}
