namespace Emberwold.Engine;

/// <summary>What a camera puts behind all that it draws.</summary>
public enum CameraBackground
{
    Sky,

    /// <summary>One plain colour.</summary>
    Color,

    /// <summary>What the cameras before it have drawn: nothing of it hides what this one draws.</summary>
    Earlier,
}
