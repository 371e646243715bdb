using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// A place of the world map where the walker may enter a level, by the <see cref="Teleport"/> beside it. It may be closed, and it
/// is in the list of journeys only once it was seen.
/// </summary>
public sealed class GlobalMapEntryPoint : Component
{
    /// <summary>Followed by nothing, and after a scene's path and a tag, the key of "is in the list".</summary>
    internal const string VisibleSuffix = " visibility state";

    /// <summary>Where the walker goes when the player chooses it from the list; without one, here.</summary>
    [Authored] private Transform? destianationPoint;
    [Authored] private bool isOpenByDefault = true;
    [Authored] private LocalizedStringBundle pointName = new();
    [Authored] private LocalizedStringBundle description = new();

    private Teleport? teleport;

    /// <summary>The figure that stands in the door, or none.</summary>
    private GlobalMapCharacter? visitor;

    /// <summary>The list of journeys may have changed.</summary>
    public static GameEvent OnRebuildOpenLocationsList { get; } = new();

    [field: RunTimeOnly]
    public bool IsOpen { get; private set; }

    [field: RunTimeOnly]
    public bool IsVisible { get; private set; }

    public LocalizedStringBundle PointName => pointName;

    public LocalizedStringBundle Description => description;

    public Texture? Image => teleport.IfExists()?.Image;

    public Transform DestianationPoint => destianationPoint == null ? Transform : destianationPoint;

    private string Key => GetKey(teleport!.Transfer.Scene, teleport.Transfer.Tag);

    /// <summary>Saves have it as it is.</summary>
    public static string GetKey(SceneReference scene, string tag) => scene.ScenePath + tag;

    /// <summary>Puts it into the list, from the next save on for good.</summary>
    public void OpenLocation()
    {
        if (IsVisible || teleport == null)
        {
            return;
        }

        IsVisible = true;
        string key = Key + VisibleSuffix;
        NextSave.Do(() => PlayerSaveManager.AddSave(key, true));
        OnRebuildOpenLocationsList.Raise();
    }

    /// <summary>Asks whoever stands in the door. One who is still on his way is asked when he comes.</summary>
    public void Receive()
    {
        if (IsOpen && visitor != null && visitor.IsReadyToTransfer)
        {
            visitor.OnEnterEntryPoint();
            StartRoutine(Ask(visitor));
            OnRebuildOpenLocationsList.Raise();
        }
    }

    protected override void OnCreated() => teleport = Entity.Get<Teleport>();

    protected override void OnStarted() => StartRoutine(ReadFlags());

    protected override void OnTriggerEntered(Collider other)
    {
        if (other.Entity.GetInParents<GlobalMapCharacter>() is not { } walker)
        {
            return;
        }

        visitor = walker;
        if (!SceneLoadManager.Instance.LevelLoading)
        {
            Receive();
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (visitor != null && other.Entity.GetInParents<GlobalMapCharacter>() == visitor)
        {
            visitor = null;
        }
    }

    private IEnumerator<Wait> ReadFlags()
    {
        yield return Wait.For(SceneLoadManager.WaitForDatabase());
        if (teleport == null || !teleport.Transfer.UseTag)
        {
            yield break;
        }

        IsOpen = PlayerSaveManager.HasKey(Key) ? PlayerSaveManager.LoadSave<bool>(Key) : isOpenByDefault;
        IsVisible |= PlayerSaveManager.LoadSave<bool>(Key + VisibleSuffix);
        OnRebuildOpenLocationsList.Raise();

        // A game that was saved while he stood here asks again.
        if (SceneLoadManager.Instance.LevelLoading)
        {
            yield return LevelChange.Settled;
            Receive();
        }
    }

    private IEnumerator<Wait> Ask(GlobalMapCharacter walker)
    {
        while (Hud.Instance.IfExists() is { CanPlayerBeAsked: false })
        {
            yield return Wait.NextFrame;
        }

        GlobalMapTransferDialogue? dialogue = Objects.FindFirst<GlobalMapTransferDialogue>();
        if (walker != null && dialogue != null)
        {
            dialogue.Show(this, () => StartRoutine(LoadLevel(walker)), () => LetGo(walker));
        }
    }

    /// <summary>Has the figure step back, so that the question comes again when it does.</summary>
    private void LetGo(GlobalMapCharacter walker)
    {
        const float Step = 1.2f;
        walker.RestoreMovement();
        Vector3 away = (walker.Transform.Position - Transform.Position) with { Y = 0f };
        walker.GoTo(walker.Transform.Position + (Vector3.Normalize(away + (Vector3.UnitZ * -0.01f)) * Step));
    }

    private IEnumerator<Wait> LoadLevel(GlobalMapCharacter walker)
    {
        yield return Wait.NextFrame;
        teleport.IfExists()?.OnUse(Player.Instance!);
        yield return Wait.For(walker.GoOnIfStillHere());
        LetGo(walker);
    }
}
