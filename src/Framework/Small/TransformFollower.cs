using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Stays where another object is, without turning with it, and removes itself when that one is gone. For makers of levels.
/// </summary>
public sealed class TransformFollower : Component
{
    public Transform? target;

    public void LateUpdateHandler()
    {
        if (target == null)
        {
            Objects.Destroy(this);
            return;
        }

        Transform.Position = target.Position;
    }

    protected override void OnEnabled() => UpdateManager.RegisterLateUpdateHandler(LateUpdateHandler);

    protected override void OnDisabled() => UpdateManager.UnregisterLateUpdateHandler(LateUpdateHandler);
}
