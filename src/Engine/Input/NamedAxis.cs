using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>The value of a named axis and the sources that move it.</summary>
internal sealed class NamedAxis
{
    public readonly List<InputAxis> Sources = new();

    public float Raw { get; private set; }

    public float Smooth { get; private set; }

    public void Update(InputState input, float realSeconds)
    {
        Raw = 0f;
        float speed = 0f;
        foreach (InputAxis source in Sources)
        {
            float value = input.Read(source) * (source.isRate ? realSeconds : 1f);
            if (Math.Abs(value) > Math.Abs(Raw))
            {
                Raw = value;
            }

            speed = Math.Max(speed, source.speed);
        }

        if (speed <= 0f)
        {
            Smooth = Raw;
            return;
        }

        // A turn to the other side starts from the middle, or it would feel late.
        float from = Smooth * Raw < 0f ? 0f : Smooth;
        float step = speed * realSeconds;
        Smooth = from + Math.Clamp(Raw - from, -step, step);
    }
}
