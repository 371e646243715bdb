using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The world map's list of journeys: a click sends the walker there.</summary>
public sealed class FastLocationButtonsPanel : Component
{
    /// <summary>With a <see cref="FastLocationButton"/>.</summary>
    [Authored] private Entity template = null!;
    [Authored] private RectTransform contentPanel = null!;
    [Authored] private float buttonHeight = 60f;

    private readonly Dictionary<GlobalMapEntryPoint, Entity> buttons = new();
    private CanvasGroup group = null!;

    /// <summary>A place that stays in the list keeps its button, and with it the mark of keys and gamepad.</summary>
    public void UpdateLocationsList(IReadOnlyList<GlobalMapEntryPoint> entries)
    {
        List<GlobalMapEntryPoint> listed = entries.Where(static entry => entry.IsVisible && entry.IsOpen).ToList();
        foreach (GlobalMapEntryPoint gone in buttons.Keys.Except(listed).ToList())
        {
            buttons[gone].SetActive(false); // at once, or it would be there for another frame
            Objects.Destroy(buttons[gone]);
            buttons.Remove(gone);
        }

        foreach (GlobalMapEntryPoint entry in listed)
        {
            if (!buttons.TryGetValue(entry, out Entity? button))
            {
                buttons[entry] = button = AddButton(entry);
            }

            button.Transform.SiblingIndex = contentPanel.ChildCount - 1;
        }

        contentPanel.SizeDelta = contentPanel.SizeDelta with { Y = buttonHeight * buttons.Count };
    }

    /// <summary>Sends the walker to a place. That also answers the question that he may just be asked.</summary>
    public void GoToLocation(Vector3 position)
    {
        Objects.FindFirst<GlobalMapTransferDialogue>().IfExists()?.Decline();
        GlobalMapCharacter.Instance.IfExists()?.GoTo(position);
    }

    public void UpdateVisibility()
    {
        Player? player = Player.Instance;
        bool isDead = player != null && player.FPPlayer.Dead.Active;
        SetVisibilityState(!SceneLoadManager.Instance.LevelLoading && !isDead);
    }

    public void SetVisibilityState(bool state)
    {
        if (group.Interactable != state)
        {
            group.Show(state);
        }
    }

    public void OnSplashScreenStateChanged(bool shown) => SetVisibilityState(!shown);

    protected override void OnCreated()
    {
        group = Entity.Get<CanvasGroup>()!;
        template.SetActive(false);
    }

    protected override void OnEnabled()
    {
        GlobalMapEntryPoint.OnRebuildOpenLocationsList.Add(Rebuild);
        Rebuild();
    }

    protected override void OnDisabled() => GlobalMapEntryPoint.OnRebuildOpenLocationsList.Remove(Rebuild);

    protected override void OnFrame() => UpdateVisibility();

    private Entity AddButton(GlobalMapEntryPoint entry)
    {
        Entity button = template.Copy(contentPanel.Entity);
        button.SetActive(true);
        button.Get<FastLocationButton>()!.Init(entry);
        Vector3 place = entry.DestianationPoint.Position;
        button.Get<Button>()!.onClick.Add(() =>
        {
            GoToLocation(place);
            entry.Receive();
        });
        return button;
    }

    private void Rebuild() => UpdateLocationsList(Objects.FindAll<GlobalMapEntryPoint>());
}
