/*
 * Keeps a single player entity alive across scenes and ties it to the game's events. OnCreated
 * settles which instance stays, and OnStarted loads its state. While enabled, it answers scene
 * changes, level reloads and saves.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The one player. It outlives the levels, and other subsystems reach its parts through it.</summary>
public partial class Player : Singleton<Player>
{
    /// <summary>No manual save is possible any more.</summary>
    [RunTimeOnly] public bool isGameFailed;

    [Authored] private int money;

    private float defaultMoneyAmount;
    private FPController? fpController;
    private FPCamera? fpCamera;

    public int Money
    {
        get => money;
        set => money = value;
    }

    public bool IsGameFailed => isGameFailed;

    /// <summary>
    /// Looked up on first use and then cached; callers rely on the component being on this entity.
    /// </summary>
    public FPController FPController => fpController == null ? fpController = Entity.Get<FPController>()! : fpController;

    public FPCamera FPCamera => fpCamera == null ? fpCamera = Entity.GetInChildren<FPCamera>(includeInactive: true)! : fpCamera;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (!ReferenceEquals(Instance, this))
        {
            // The whole surplus entity goes, not just this component, and the return keeps it from
            // being marked to outlive its scene.
            Objects.Destroy(Entity);
            return;
        }

        Entity.KeepAcrossScenes();
    }

    protected override void OnEnabled()
    {
        defaultMoneyAmount = money;
        EventManager.Instance.OnSceneChanged += UpdateTransform;
        EventManager.Instance.OnLevelReloadEnd += Reborn;
        EventManager.Instance.OnSaveGame += Save;
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnSceneChanged -= UpdateTransform;
        EventManager.Instance.OnLevelReloadEnd -= Reborn;
        EventManager.Instance.OnSaveGame -= Save;
    }

    protected override void OnStarted() => Load();
}
