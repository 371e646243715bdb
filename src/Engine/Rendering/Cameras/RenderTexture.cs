using System;

namespace Emberwold.Engine;

/// <summary>A texture that cameras draw into. It can be shown like any other, also by the interface.</summary>
public sealed class RenderTexture(int width, int height) : Texture(width, height)
{
    private byte[] _read = [];

    /// <summary>Reads back what was drawn last; nothing but black where there is no window or nothing of this size was drawn.</summary>
    public override ReadOnlySpan<byte> Pixels
    {
        get
        {
            Array.Resize(ref _read, Width * Height * 4);
            if (Target is { } target && (target.Width, target.Height) == (Width, Height))
            {
                target.Read(_read);
            }
            else
            {
                Array.Clear(_read);
            }

            return _read;
        }
    }

    internal DrawTarget? Target { get; private set; }

    public void Resize(int width, int height)
    {
        Width = Math.Max(1, width);
        Height = Math.Max(1, height);
    }

    internal override uint GetName(Gpu gpu) => GetTarget(gpu).Result;

    internal DrawTarget GetTarget(Gpu gpu)
    {
        if (Target is null || Target.Gpu != gpu)
        {
            Target?.Release();
            Target = new DrawTarget(gpu, isUpsideDown: true);
        }

        Target.Resize(Width, Height);
        return Target;
    }

    protected internal override void OnRemoved()
    {
        Target?.Release();
        Target = null;
        base.OnRemoved();
    }
}
