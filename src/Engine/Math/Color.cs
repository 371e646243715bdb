using System;
using System.Globalization;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Red, green, blue and alpha, 0 to 1, as seen on the screen (sRGB). In content: "#RRGGBB", "#RRGGBBAA", a list, or a name of
/// the <see cref="Palette"/> such as "ember" or "ink 0.72".
/// </summary>
public readonly record struct Color(float R, float G, float B, float A = 1f) : IContentValue
{
    public static readonly Color White = new(1f, 1f, 1f);
    public static readonly Color Black = new(0f, 0f, 0f);
    public static readonly Color Clear = new(0f, 0f, 0f, 0f);
    public static readonly Color Red = new(1f, 0f, 0f);
    public static readonly Color Green = new(0f, 1f, 0f);
    public static readonly Color Blue = new(0f, 0f, 1f);

    public static Color Lerp(Color a, Color b, float share)
    {
        share = Math.Clamp(share, 0f, 1f);
        return FromVector(Vector4.Lerp(a.ToVector(), b.ToVector(), share));
    }

    public static Color FromVector(Vector4 vector) => new(vector.X, vector.Y, vector.Z, vector.W);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Reads "#RRGGBB" and "#RRGGBBAA", with or without the sign.</summary>
    public static bool TryParse(string text, out Color color)
    {
        ReadOnlySpan<char> digits = text.AsSpan().TrimStart('#');
        color = White;
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint value))
        {
            return false;
        }

        if (digits.Length == 6)
        {
            value = (value << 8) | 0xFF;
        }

        color = new Color((value >> 24) / 255f, ((value >> 16) & 0xFF) / 255f, ((value >> 8) & 0xFF) / 255f, (value & 0xFF) / 255f);
        return true;
    }

    /// <summary>"#RRGGBBAA", as <see cref="TryParse"/> and the marks of texts take it.</summary>
    public string ToHex()
    {
        static int Byte(float part) => (int)MathF.Round(Math.Clamp(part, 0f, 1f) * 255f);
        return $"#{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}";
    }

    public static object ReadContent(ContentReader reader, Type type)
    {
        if (reader.TryReadText(out string text))
        {
            return (text.StartsWith('#') ? TryParse(text, out Color color) : Palette.TryFind(text, out color))
                ? color
                : throw reader.Wrong($"'{text}' is not a colour; write \"#RRGGBB\" or a name of the palette");
        }

        float[] parts = reader.ReadNumbers(3, 4);
        return new Color(parts[0], parts[1], parts[2], parts.Length > 3 ? parts[3] : 1f);
    }

    /// <summary>The light that looks like this colour.</summary>
    public Vector3 ToLight() => new(R * R, G * G, B * B);

    /// <summary>The colour that gives a light.</summary>
    public static Color FromLight(Vector3 light) => new(MathF.Sqrt(light.X), MathF.Sqrt(light.Y), MathF.Sqrt(light.Z));

    public Vector4 ToVector() => new(R, G, B, A);

    public Color WithAlpha(float alpha) => this with { A = alpha };
}
