using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Has the camera beside it see water as a smooth mirror, to try out what ripples do to a picture. For makers of levels: see
/// ViewsYard.
/// </summary>
public sealed class Test : Component
{
    protected override void OnEnabled()
    {
        Camera camera = Entity.Get<Camera>()!;
        camera.BeforeDrawing.Add(StopDistortion);
        camera.AfterDrawing.Add(AllowDistortion);
    }

    protected override void OnDisabled()
    {
        Camera camera = Entity.Get<Camera>()!;
        camera.BeforeDrawing.Remove(StopDistortion);
        camera.AfterDrawing.Remove(AllowDistortion);
    }

    private void StopDistortion() => Entity.World.GetSystem<Drawing>().BendsReflections = false;

    private void AllowDistortion() => Entity.World.GetSystem<Drawing>().BendsReflections = true;
}
