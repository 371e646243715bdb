using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Takes single pictures with the camera beside it, whose object is switched off in between. For makers of levels: see
/// ViewsYard.
/// </summary>
public sealed class ScreenshotCamera : Component
{
    public Texture TakeScreenshot(int width, int height)
    {
        Entity.SetActive(true);
        Camera camera = Entity.Get<Camera>()!;
        var buffer = new RenderTexture(width, height);
        camera.Target = buffer;
        camera.Render();
        var picture = new Texture(width, height, buffer.Pixels.ToArray());
        camera.Target = null;
        Objects.Destroy(buffer);
        Entity.SetActive(false);
        return picture;
    }
}
