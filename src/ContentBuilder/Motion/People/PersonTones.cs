/*
 * Holds the colours that do not depend on a PersonLook, such as wood and metal of the luggage;
 * each read converts its hex value anew.
 */
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Colours that all people share.</summary>
internal static class PersonTones
{
    public static Vector3 White => Tones.Hex(0xE9DFCF);

    public static Vector3 Dark => Tones.Hex(0x2A1D1A);

    public static Vector3 Metal => Tones.Hex(0x8D9295);

    public static Vector3 Brass => Tones.Hex(0xE2B65A);

    public static Vector3 Wood => Tones.Hex(0x8A5E38);

    public static Vector3 Sole => Tones.Hex(0x3A2E28);
}
