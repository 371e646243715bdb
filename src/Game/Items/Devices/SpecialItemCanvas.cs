using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The display of a worn device. It comes with the device's object, but lives beside the levels from then on: shown with the
/// HUD, hidden between levels and on the world map, and gone when the device is taken off.
/// </summary>
public sealed class SpecialItemCanvas : Component
{
    private static int s_shown;

    private SpecialItemHolder? holder;

    public static bool IsAnyShown => s_shown > 0;

    public void Init(SpecialItemHolder holder)
    {
        this.holder = holder;
        if (Hud.Instance.IfExists() is { } hud)
        {
            hud.OnBecomeInvisible.Add(OnBecomeInvisible);
            hud.OnBecomeVisible.Add(OnBecomeVisible);
        }

        EventManager.Instance.OnBeforeSceneChanged += OnBeforeSceneChanged;
        EventManager.Instance.OnSceneChanged += OnSceneChanged;
        holder.OnItemTakeOff.Add(OnTakeOff);
        foreach (IOnSpecialItemCreateHandler part in Entity.GetAllInChildren<IOnSpecialItemCreateHandler>())
        {
            part.OnItemCreated(holder);
        }

        this.StartTask(Leave());
    }

    public void OnTakeOff()
    {
        Unbind();
        Objects.Destroy(Entity);
    }

    public void OnBecomeVisible() => Entity.SetActive(true);

    public void OnBecomeInvisible() => Entity.SetActive(false);

    public void OnBeforeSceneChanged(Transfer transfer) => Entity.SetActive(false);

    public void OnSceneChanged(Transfer transfer) => Entity.SetActive(!GlobalMapController.IsGlobalMapLevel);

    protected override void OnEnabled() => s_shown++;

    protected override void OnDisabled() => s_shown--;

    /// <summary>It lies over windows that leave the HUD in sight, and is none of theirs.</summary>
    protected override void OnFrame()
    {
        if (Entity.Get<Raycaster>() is { } raycaster)
        {
            raycaster.ComponentEnabled = !WindowStack.IsAnyOpen;
        }
    }

    protected override void OnRemoved() => Unbind();

    private void Unbind()
    {
        if (Hud.Instance.IfExists() is { } hud)
        {
            hud.OnBecomeInvisible.Remove(OnBecomeInvisible);
            hud.OnBecomeVisible.Remove(OnBecomeVisible);
        }

        EventManager.Instance.OnBeforeSceneChanged -= OnBeforeSceneChanged;
        EventManager.Instance.OnSceneChanged -= OnSceneChanged;
        if (holder != null)
        {
            holder.OnItemTakeOff.Remove(OnTakeOff);
        }
    }

    private IEnumerator<Wait> Leave()
    {
        yield return Wait.NextFrame;
        Entity.KeepAcrossScenes();
        if (GlobalMapController.IsGlobalMapLevel || Hud.Instance.IfExists() is { IsVisible: false })
        {
            Entity.SetActive(false);
        }
    }
}
