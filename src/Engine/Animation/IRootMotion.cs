using System.Numerics;

namespace Emberwold.Engine;

/// <summary>A component beside an animator that moves the body itself by what the steps cover.</summary>
public interface IRootMotion
{
    /// <summary>The velocity in the world and the turn of this frame. At time scale 0 both are nothing.</summary>
    void OnRootMotion(Vector3 velocity, Quaternion turn, float seconds);
}
