/*
 * Blends colours between keys that the constructor sorts by time, an order that Evaluate relies on
 * to find the pair around a time. ReadContent builds the same keys from nested lists.
 */
using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>A colour with alpha over 0 to 1. In content: <c>[[0, "#FF8800"], [1, "#00000000"]]</c>. Immutable.</summary>
public sealed class ColorGradient : IContentValue
{
    private readonly (float Time, Color Color)[] _keys;

    public ColorGradient(params (float Time, Color Color)[] keys)
    {
        // The array is kept and sorted in place, so a caller that passes its own must leave it
        // alone afterwards.
        _keys = keys;
        Array.Sort(_keys, (a, b) => a.Time.CompareTo(b.Time));
    }

    public static object ReadContent(ContentReader reader, Type type)
    {
        var keys = new List<(float, Color)>();
        reader.ReadList(() =>
        {
            float time = 0f;
            Color color = Color.White;
            int part = 0;
            reader.ReadList(() =>
            {
                // The first part is the time and later ones are read as the colour; a row without
                // a colour stays white.
                if (part++ == 0)
                {
                    time = reader.Read<float>();
                }
                else
                {
                    color = reader.Read<Color>();
                }
            });
            keys.Add((time, color));
        });
        return new ColorGradient(keys.ToArray());
    }

    public Color Evaluate(float time)
    {
        if (_keys.Length == 0)
        {
            return Color.White;
        }

        for (int i = 0; i < _keys.Length; i++)
        {
            // The first key not before the time ends the piece: with keys at 0 and 1, a time of
            // 0.25 blends a quarter of the way.
            if (time <= _keys[i].Time)
            {
                if (i == 0)
                {
                    return _keys[0].Color;
                }

                (float from, Color a) = _keys[i - 1];
                (float to, Color b) = _keys[i];
                return Color.Lerp(a, b, to == from ? 1f : (time - from) / (to - from));
            }
        }

        return _keys[^1].Color;
    }
}
