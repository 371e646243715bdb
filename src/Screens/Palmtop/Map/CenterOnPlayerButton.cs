using Emberwold.Engine;

namespace Emberwold;

/// <summary>Brings the palmtop's map back to where the player is.</summary>
public sealed class CenterOnPlayerButton : Component
{
    protected override void OnEnabled() => Entity.Get<Button>()!.onClick.Add(Center);

    protected override void OnDisabled() => Entity.Get<Button>()!.onClick.Remove(Center);

    private static void Center() => MapCamera.Instance.IfExists()?.CenterOnPlayer();
}
