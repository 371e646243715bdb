using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lets events switch the smooth edges of the camera beside it.</summary>
public sealed class AntialiazingSetuper : Component
{
    public void Enable() => SetState(true);

    public void Disable() => SetState(false);

    public void SetState(bool state)
    {
        foreach (Camera camera in Entity.GetAll<Camera>())
        {
            camera.SmoothsEdges = state;
        }
    }
}
