/*
 * Holds colours as vectors, each turned from its hex number by Tones.Hex once, when the class is
 * first set up. Props multiply them for lighter or darker shades, as with Palette.Iron * 1.5f,
 * which makes a new vector and leaves the shared one alone. Changing a number here recolours each
 * prop that uses it, with its shades.
 */
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The colours that the world's things share. Muted, so that a lamp, a fire or a red roof can speak.</summary>
internal static class Palette
{
    public static readonly Vector3 Timber = Tones.Hex(0x5A4536);
    public static readonly Vector3 Wood = Tones.Hex(0x7D6750);
    public static readonly Vector3 Boards = Tones.Hex(0x8A6D4F);
    public static readonly Vector3 PaleWood = Tones.Hex(0xA8977A);
    public static readonly Vector3 Plaster = Tones.Hex(0xB9AC8F);
    public static readonly Vector3 Stone = Tones.Hex(0x87837A);
    public static readonly Vector3 Concrete = Tones.Hex(0x9A968C);
    public static readonly Vector3 Roof = Tones.Hex(0x7C4A3B);
    public static readonly Vector3 Iron = Tones.Hex(0x4A4F50);
    public static readonly Vector3 DarkIron = Tones.Hex(0x3C3F40);
    public static readonly Vector3 Rust = Tones.Hex(0x7A5240);
    public static readonly Vector3 Rope = Tones.Hex(0xA79A7C);
    public static readonly Vector3 Shutter = Tones.Hex(0x5B6E62);
    public static readonly Vector3 Lamp = Tones.Hex(0xFFC163);
    public static readonly Vector3 Ember = Tones.Hex(0xFF7A2C);
}
