/*
 * Compares the path of the active scene with the authored one; other scenes loaded beside it don't
 * count.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[Phrase("at {scene}", Sets = "isScene: true", Not = "isScene: false")]
public sealed class IsScene : Condition
{
    [Authored] private SceneReference scene = new();
    [Authored] private bool isScene = true;

    public override int Complexity => 50;

    public override bool IsSatisfied => (World.Current.Scenes.Active.Path == scene.ScenePath) == isScene;
}
