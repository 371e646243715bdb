/*
 * Sets the fade on the first FadeController found when the node is entered, or logs an error if
 * there is none.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Covers the screen: 0 not at all, 1 wholly.</summary>
[Phrase("fade to {value}")]
[Phrase("fade to {value} at once", Sets = "immediate: yes")]
public sealed class SetFadeValue : Action, IOnEnterHandler
{
    [Authored] private float value;
    [Authored] private bool immediate;

    public void OnEnter(Transition? transition)
    {
        FadeController? fade = Objects.FindFirst<FadeController>();
        if (fade == null)
        {
            Log.Error("There are not fade controller", this);
        }
        else if (immediate)
        {
            // Writes the level itself; the other branch writes only the target and leaves it to
            // the controller to get there.
            fade.FadeLevel = value;
        }
        else
        {
            fade.TargetFadeLevel = value;
        }
    }
}
