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

    private readonly List<Entity> buttons = new();
    private readonly List<GlobalMapEntryPoint> listed = new();
    private CanvasGroup group = null!;

    /// <summary>Keys and gamepad stay at the place that they have marked.</summary>
    public void UpdateLocationsList(IReadOnlyList<GlobalMapEntryPoint> entries)
    {
        int focused = buttons.FindIndex(static button => button.Get<Button>()!.IsFocused);
        GlobalMapEntryPoint? marked = focused < 0 ? null : listed[focused];
        buttons.ForEach(static button =>
        {
            button.SetActive(false); // at once, or the list would be there twice for a frame
            Objects.Destroy(button);
        });
        buttons.Clear();
        listed.Clear();
        foreach (GlobalMapEntryPoint entry in entries)
        {
            if (!IsListed(entry))
            {
                continue;
            }

            Entity button = template.Copy(contentPanel.Entity);
            button.SetActive(true);
            button.Get<FastLocationButton>()!.Init(entry);
            Vector3 place = entry.DestianationPoint.Position;
            button.Get<Button>()!.onClick.Add(() =>
            {
                GoToLocation(place);
                entry.Receive();
            });
            buttons.Add(button);
            listed.Add(entry);
            if (entry == marked)
            {
                button.Get<Button>()!.InheritFocus();
            }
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
        UpdateLocationsList(Objects.FindAll<GlobalMapEntryPoint>());
    }

    protected override void OnDisabled() => GlobalMapEntryPoint.OnRebuildOpenLocationsList.Remove(Rebuild);

    protected override void OnFrame() => UpdateVisibility();

    private static bool IsListed(GlobalMapEntryPoint entry) => entry.IsVisible && entry.IsOpen;

    /// <summary>A list that is right stays, and with it the mark of keys and gamepad.</summary>
    private void Rebuild()
    {
        List<GlobalMapEntryPoint> entries = Objects.FindAll<GlobalMapEntryPoint>();
        if (!entries.Where(IsListed).SequenceEqual(listed))
        {
            UpdateLocationsList(entries);
        }
    }
}
