/*
 * Turns the displayer of pictures on or off when the node is entered, as the phrase chose through
 * enable.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

[Phrase("pictures on", Sets = "enable: yes")]
[Phrase("pictures off", Sets = "enable: no")]
public sealed class SetImagesDisplayerState : Action, IOnEnterHandler
{
    [Authored] private bool enable = true;

    public void OnEnter(Transition? transition)
    {
        // Without a displayer there is nothing to switch, and the action ends without an error.
        if (ImagesDisplayer.Displayer.IfExists() is not { } displayer)
        {
            return;
        }

        if (enable)
        {
            displayer.Enable();
        }
        else
        {
            displayer.Disable();
        }
    }
}
