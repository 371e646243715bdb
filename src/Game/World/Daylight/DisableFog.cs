using Emberwold.Engine;

namespace Emberwold;

/// <summary>Has the camera beside it see without fog; all others go on seeing it. For makers of levels: see ViewsYard.</summary>
public sealed class DisableFog : Component
{
    private bool hadFog;

    protected override void OnEnabled()
    {
        Camera camera = Entity.Get<Camera>()!;
        camera.BeforeDrawing.Add(TakeFog);
        camera.AfterDrawing.Add(RestoreFog);
    }

    protected override void OnDisabled()
    {
        Camera camera = Entity.Get<Camera>()!;
        camera.BeforeDrawing.Remove(TakeFog);
        camera.AfterDrawing.Remove(RestoreFog);
    }

    private void TakeFog()
    {
        if (Sky.Current.IfExists() is { } sky)
        {
            hadFog = sky.HasFog;
            sky.HasFog = false;
        }
    }

    private void RestoreFog()
    {
        if (Sky.Current.IfExists() is { } sky)
        {
            sky.HasFog = hadFog;
        }
    }
}
