/*
 * Follows the walker by standing back from it along its own view direction, which keeps the walker
 * in mid-picture without touching the rotation. Without a walker, only the render target is kept
 * up to date.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Looks down on the walker, always from the same side, and draws where else the player's eyes do.</summary>
public sealed class GlobalMapCamera : Singleton<GlobalMapCamera>
{
    [Authored] private float distance = 10f;

    private RenderCanvas.RenderBufferReference? bufferReference;

    public Camera Camera { get; private set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        Camera = Entity.Get<Camera>()!;
    }

    protected override void OnLate()
    {
        // The reference is looked up until found, but its buffer is read anew each frame, so a
        // replaced one is picked up.
        bufferReference ??= Objects.FindFirst<RenderCanvas>()?.RenderBuffer;
        RenderTexture? buffer = bufferReference?.Buffer;
        if (Camera.Target != buffer)
        {
            Camera.Target = buffer;
        }

        GlobalMapCharacter? walker = GlobalMapCharacter.Instance;
        if (walker != null)
        {
            Transform.Position = walker.Transform.Position - (Transform.Forward * distance);
            Camera.Aspect = Entity.World.Window.Width / (float)Entity.World.Window.Height;
        }
    }
}
