/*
 * Switches between the options window and the button editor, and locks the quick slots while the
 * buttons are edited. BindEditor ties both ways to buttons of the main interface.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <content>The way between the options and the editor for the buttons.</content>
public partial class UIManager
{
    public void EnableEditMode()
    {
        // ChangeMode takes no target, so the mode is checked first; a repeated click does nothing.
        if (mainUI!.EditMode == GameUI.Mode.None)
        {
            mainUI.ChangeMode();
            options!.Disable();
            Equpment.Instance!.SetQuickSelectActive(EqupmentFrameQuickSelect.STATE.Lock);
        }
    }

    /// <summary>Back from the editor.</summary>
    public void EnableOptions()
    {
        options!.TryEnable();
        if (mainUI!.EditMode == GameUI.Mode.Edit)
        {
            mainUI.ChangeMode();
        }

        // Unlocked even if no editing was going on.
        Equpment.Instance!.SetQuickSelectActive(EqupmentFrameQuickSelect.STATE.None);
    }

    private void BindEditor()
    {
        mainUI.IfExists()?.buttonsSettings.IfExists()?.onClick.Add(EnableEditMode);
        mainUI.IfExists()?.totalSettings.IfExists()?.onClick.Add(EnableOptions);
        mainUI.IfExists()?.saveButtons.IfExists()?.onClick.Add(EnableOptions);
    }
}
