using SDL;

namespace Emberwold.Engine;

/// <summary>Holds a frame rate: each frame is due one period after the one before, unless the frames come too late anyway.</summary>
internal sealed class FramePacer
{
    private ulong _due;

    public void Wait(float framesPerSecond)
    {
        ulong now = SDL3.SDL_GetTicksNS();
        if (framesPerSecond <= 0f)
        {
            _due = now;
            return;
        }

        _due += (ulong)(1e9f / framesPerSecond);
        if (_due <= now)
        {
            _due = now;
            return;
        }

        SDL3.SDL_DelayPrecise(_due - now);
    }
}
