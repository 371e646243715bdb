using Emberwold.Engine;

namespace Emberwold;

/// <summary>Labels the buttons below it with the names of the slots. For makers of levels: see MenuYard.</summary>
public sealed class LoadWindow : Component
{
    protected override void OnStarted()
    {
        int slot = 0;
        foreach (Button button in Entity.GetAllInChildren<Button>(includeInactive: true))
        {
            if (button.Entity.GetInChildren<Text>(includeInactive: true) is { } label)
            {
                label.Content = ApplicationManager.GetSaveName(slot);
            }

            slot++;
        }
    }
}
