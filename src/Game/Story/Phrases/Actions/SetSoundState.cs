/*
 * Passes the authored state to the sound controller when the node is entered; without a controller
 * nothing happens.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[Phrase("sound on", Sets = "state: yes")]
[Phrase("sound off", Sets = "state: no")]
public sealed class SetSoundState : Action, IOnEnterHandler
{
    [Authored] private bool state = true;

    public void OnEnter(Transition? transition) => AudioMixedController.Instance.IfExists()?.SetState(state);
}
