using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>The answer to the remote control's "state".</summary>
public sealed record RemoteState
{
    public int Frame { get; init; }

    public string Scene { get; init; } = "";

    public int Width { get; init; }

    public int Height { get; init; }

    public bool IsFullScreen { get; init; }

    public bool IsMinimized { get; init; }

    public bool IsCursorCaptured { get; init; }

    public float MouseX { get; init; }

    public float MouseY { get; init; }

    /// <summary>How far the mouse has moved since the last answer.</summary>
    public float MouseMovedX { get; init; }

    /// <inheritdoc cref="MouseMovedX"/>
    public float MouseMovedY { get; init; }

    /// <summary>Where the main camera is.</summary>
    public float EyeX { get; init; }

    /// <inheritdoc cref="EyeX"/>
    public float EyeY { get; init; }

    /// <inheritdoc cref="EyeX"/>
    public float EyeZ { get; init; }

    /// <summary>Where it looks, in degrees.</summary>
    public float EyeYaw { get; init; }

    /// <inheritdoc cref="EyeYaw"/>
    public float EyePitch { get; init; }

    /// <summary>Every key that went down since the last answer, once for each time.</summary>
    public IReadOnlyList<Key> Pressed { get; init; } = [];
}
