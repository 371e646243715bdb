using Emberwold.Engine;

namespace Emberwold;

/// <summary>Puts another object where this one is, every frame. For makers of levels.</summary>
public sealed class ObjectAnchor : Component
{
    public Transform? target;

    public void UpdateHandler()
    {
        if (target != null)
        {
            target.SetPose(Transform.Position, Transform.Rotation);
        }
    }

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(UpdateHandler);

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(UpdateHandler);
}
