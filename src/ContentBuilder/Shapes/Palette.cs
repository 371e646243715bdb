using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// The colours that things share. Those of the world are muted, so that a lamp, a fire or a red roof can speak; what one holds
/// in hand is a little stronger. They are properties, so that a new one changes nothing for the others.
/// </summary>
internal static class Palette
{
    public static Vector3 Timber => Tones.Hex(0x5A4536);
    public static Vector3 Wood => Tones.Hex(0x7D6750);
    public static Vector3 Boards => Tones.Hex(0x8A6D4F);
    public static Vector3 PaleWood => Tones.Hex(0xA8977A);
    public static Vector3 Plaster => Tones.Hex(0xB9AC8F);
    public static Vector3 Stone => Tones.Hex(0x87837A);
    public static Vector3 Concrete => Tones.Hex(0x9A968C);
    public static Vector3 Roof => Tones.Hex(0x7C4A3B);
    public static Vector3 Iron => Tones.Hex(0x4A4F50);
    public static Vector3 DarkIron => Tones.Hex(0x3C3F40);
    public static Vector3 Rust => Tones.Hex(0x7A5240);
    public static Vector3 Rope => Tones.Hex(0xA79A7C);
    public static Vector3 Shutter => Tones.Hex(0x5B6E62);
    public static Vector3 Lamp => Tones.Hex(0xFFC163);
    public static Vector3 Ember => Tones.Hex(0xFF7A2C);

    public static Vector3 Steel => Tones.Hex(0x77828A);
    public static Vector3 Dark => Tones.Hex(0x454D51);
    public static Vector3 Black => Tones.Hex(0x343A3D);
    public static Vector3 Walnut => Tones.Hex(0x8A5A34);
    public static Vector3 DarkWalnut => Tones.Hex(0x6D4426);
    public static Vector3 Olive => Tones.Hex(0x6B7048);
    public static Vector3 DarkOlive => Tones.Hex(0x52573A);
    public static Vector3 Red => Tones.Hex(0xA8402F);
    public static Vector3 Bone => Tones.Hex(0xD8CFB8);
    public static Vector3 White => Tones.Hex(0xE6E1D3);
    public static Vector3 Tan => Tones.Hex(0xA98F66);
    public static Vector3 Brass => Tones.Hex(0xC79A45);
    public static Vector3 Copper => Tones.Hex(0xB4683C);
    public static Vector3 Blue => Tones.Hex(0x54798A);
    public static Vector3 Green => Tones.Hex(0x3F7A58);
    public static Vector3 BrightRust => Tones.Hex(0x8C5336);
    public static Vector3 Leather => Tones.Hex(0x5A4030);
    public static Vector3 Glass => Tones.Hex(0x7FA7B0);
    public static Vector3 Amber => Tones.Hex(0xE8803A);
    public static Vector3 Yellow => Tones.Hex(0xD3A93A);
}
