/*
 * Passes a key and the wanted state to EnablableObject when the node is entered. No object is
 * looked up here, so only the key tells which one is meant.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Switches an object of any level; see <see cref="EnablableObject"/>.</summary>
[Phrase("switch {key} on", Sets = "state: true")]
[Phrase("switch {key} off", Sets = "state: false")]
public sealed class SetObjectState : Action, IOnEnterHandler
{
    [Authored, UsesName("switch")] private string key = "";
    [Authored] private bool state = true;

    public void OnEnter(Transition? transition) => EnablableObject.SetObjectState(key, state);
}
