using System.Numerics;

namespace Emberwold.Engine;

/// <summary>A finger as the device last told, beside what the frames have seen of it.</summary>
internal struct Finger
{
    /// <summary>The device may use a number again as soon as a finger has left.</summary>
    public long DeviceId;
    public int Id;
    public Vector2 Position;
    public Vector2 SeenPosition;
    public bool IsSeen;

    /// <summary>"Ended" or "Cancelled" once it has left.</summary>
    public TouchPhase? Leaving;
}
