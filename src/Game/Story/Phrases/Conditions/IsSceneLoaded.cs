using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Whether the level is whole, and no other is on its way.</summary>
[Phrase("the level stands", Sets = "invert: false", Not = "invert: true")]
public sealed class IsSceneLoaded : Condition
{
    [Authored] private bool invert;

    public override bool IsSatisfied => SceneLoadManager.Instance.LevelLoading == invert;
}
