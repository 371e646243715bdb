using Emberwold.Engine;

namespace Emberwold;

/// <summary>Replaces the scene as soon as it is enabled. For makers of levels: see TravelYard.</summary>
public sealed class SceneLoader : Component
{
    [Authored] private string scene = "";

    protected override void OnEnabled() => Entity.World.Scenes.Load(scene);
}
