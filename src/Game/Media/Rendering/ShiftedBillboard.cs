using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Faces the player's eyes and comes a little towards them, so that it isn't hidden by what it hangs on. It rests while no
/// camera sees it. For makers of levels: see TestYard.
/// </summary>
public sealed class ShiftedBillboard : Component
{
    /// <summary>Metres.</summary>
    [Authored] private float shift;

    private Renderer? view;
    private Camera? camera;
    private Vector3 initialPosition;

    protected override void OnStarted()
    {
        initialPosition = Transform.Position;
        view = Entity.Get<Renderer>();
        camera = Player.Instance.IfExists() is { } player ? player.FPCamera.Camera : null;
    }

    protected override void OnFrame()
    {
        if (camera != null && view.IfExists() is { IsVisible: true })
        {
            Transform.LookAt(camera.Transform.Position);
            Transform.Position = initialPosition + (Transform.Forward * shift);
        }
    }
}
