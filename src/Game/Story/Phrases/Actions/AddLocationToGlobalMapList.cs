using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>Puts the way to an arrival of a level into the world map's list of journeys, from the next save on.</summary>
[Phrase("show the way to {scene} by {tag}")]
public sealed class AddLocationToGlobalMapList : Action, IOnEnterHandler
{
    [Authored] private SceneReference scene = new();
    [Authored, UsesName("arrival", Within = nameof(scene))] private string tag = "";

    public void OnEnter(Transition? transition) => LocationRevealer.Reveal(scene, [tag]);
}
