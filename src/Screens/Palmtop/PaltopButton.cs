using Emberwold.Engine;

namespace Emberwold;

/// <summary>The button beside it opens the <see cref="Palmtop"/>, and closes it again.</summary>
public sealed class PaltopButton : Component
{
    [Authored] private Entity? palmtop;

    /// <summary>
    /// Not for the dead, nor in a pause, whose window it would lie over, nor while something else has the player's attention.
    /// </summary>
    public void ShowPalmtop()
    {
        if (Palmtop.IsOpen && WindowStack.IsOnTop(Palmtop.Instance!))
        {
            Palmtop.Instance!.Close();
            return;
        }

        if (zt_TimeUtility.Paused || UIManager.Instance.IfExists() is { CanPlayerBeAsked: false })
        {
            return;
        }

        if (palmtop == null)
        {
            Log.Error("The palmtop template is missing: it must be assigned", this);
            return;
        }

        palmtop.Copy();
    }

    protected override void OnStarted()
    {
        if (Entity.TryGet(out Button? button))
        {
            button.onClick.Add(ShowPalmtop);
        }
        else
        {
            Log.Error("No button is assigned to object with PalmtopButton", this);
        }
    }
}
