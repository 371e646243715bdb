using Emberwold.Engine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold;

/// <summary>
/// Hides the panel beside or below it while the window of a talk is shown, so not while the player trades in between. For
/// makers of levels: see PartsYard.
/// </summary>
public sealed class MessageDisabler : Component
{
    private CanvasGroup group = null!;
    private bool blocksRaycast;
    private bool interactible;

    protected override void OnStarted()
    {
        group = Entity.GetInChildren<CanvasGroup>()!;
        blocksRaycast = group.BlocksPointer;
        interactible = group.Interactable;
    }

    protected override void OnFrame()
    {
        MainDialogueWindow? window = DialogueWindowsManager.Instance.IfExists()?.GetDialogueWindow<MainDialogueWindow>();
        if (window == null)
        {
            return;
        }

        bool isTalking = window.IsVisible;
        group.Alpha = isTalking ? 0f : 1f;
        group.Interactable = !isTalking && interactible;
        group.BlocksPointer = !isTalking && blocksRaycast;
    }
}
