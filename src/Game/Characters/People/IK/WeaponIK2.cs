using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A point on a thing that has to lie on another one: moves the thing by what is missing. For makers of levels: see BodyYard.
/// </summary>
public sealed class WeaponIK2 : Component
{
    public Transform? target;

    public void UpdateIK()
    {
        if (target != null)
        {
            Transform.Parent!.Position -= Transform.Position - target.Position;
        }
    }
}
