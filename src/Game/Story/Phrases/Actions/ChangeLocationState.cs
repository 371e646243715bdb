using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>Shows or hides a place of the world map, from the next save on.</summary>
[Phrase("turn place {locationID} {state}")]
public sealed class ChangeLocationState : Action, IOnEnterHandler
{
    [Authored, UsesName("place of the map")] private string locationID = "";
    [Authored] private bool state = true;

    public void OnEnter(Transition? transition) => LocationOpener.Change(locationID, state);
}
