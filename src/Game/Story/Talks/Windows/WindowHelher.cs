/*
 * Looks a window up by its class in the scene's DialogueWindowsManager and sets its visibility. A
 * missing manager or window is logged as an error and ends the call there, without an exception.
 */
using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>Shows and hides windows by their class.</summary>
public static class WindowHelher
{
    public static void ChangeState(bool visible, Type type)
    {
        DialogueWindowsManager? manager = DialogueWindowsManager.Instance;
        if (manager == null)
        {
            Log.Error("No dialogue windows manager on the scene");
            return;
        }

        DialogueWindow? window = manager.GetDialogueWindow(type);
        if (window == null)
        {
            Log.Error($"No window of type {type.Name} are presented in the scene");
            return;
        }

        window.IsVisible = visible;
    }
}
