using SDL;

namespace Emberwold.Engine;

/// <summary>Holds a frame rate: each frame is due one period after the one before, unless the frames come too late anyway.</summary>
internal sealed class FramePacer
{
    private ulong _due;

    public void Wait(int framesPerSecond)
    {
        ulong now = SDL3.SDL_GetTicksNS();
        if (framesPerSecond <= 0)
        {
            _due = now;
            return;
        }

        _due += 1_000_000_000UL / (ulong)framesPerSecond;
        if (_due <= now)
        {
            _due = now;
            return;
        }

        SDL3.SDL_DelayPrecise(_due - now);
    }
}
