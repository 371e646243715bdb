using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What tells people apart: colours and a choice of parts.</summary>
internal sealed record PersonLook
{
    public Headgear Headgear { get; init; }

    public Beard Beard { get; init; }

    public bool HasPack { get; init; }

    public bool HasVest { get; init; }

    public bool HasScarf { get; init; }

    public bool HasLongCoat { get; init; }

    /// <summary>0.94 for slim people to 1.12 for stout ones.</summary>
    public float Width { get; init; } = 1f;

    public Vector3 Skin { get; init; } = Tones.Hex(0xC08C68);

    public Vector3 Coat { get; init; } = Tones.Hex(0x5B5A44);

    public Vector3 Leather { get; init; } = Tones.Hex(0x5E4230);

    public Vector3 Trousers { get; init; } = Tones.Hex(0x3A4248);

    public Vector3 Boots { get; init; } = Tones.Hex(0x4A382C);

    public Vector3 Hair { get; init; } = Tones.Hex(0x5B4A3D);

    public Vector3 Hat { get; init; } = Tones.Hex(0x6B4C33);

    public Vector3 Scarf { get; init; } = Tones.Hex(0xA8452F);

    public Vector3 Pack { get; init; } = Tones.Hex(0x565C40);

    public Vector3 Eyes { get; init; } = Tones.Hex(0x1D2226);

    public Vector3 Metal { get; init; } = Palette.Steel;
}
