using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What tells people apart: measures, a face, clothes in layers, colours.</summary>
internal sealed record PersonLook
{
    /// <summary>In metres. The whole person is scaled by it; all share the bones of 1.80 m.</summary>
    public float Height { get; init; } = 1.8f;

    /// <summary>1 is the plain case, here and for girth and limbs.</summary>
    public float Shoulders { get; init; } = 1f;

    public float Girth { get; init; } = 1f;

    public float Limbs { get; init; } = 1f;

    public float Belly { get; init; }

    public float Bust { get; init; }

    public float Hips { get; init; }

    public Face Face { get; init; } = new();

    public HairCut HairCut { get; init; } = HairCut.Crop;

    public BeardCut BeardCut { get; init; }

    public Hat Hat { get; init; }

    public Coat Coat { get; init; }

    public Wear Wears { get; init; }

    public Vector3 Skin { get; init; } = Tones.Hex(0xC9936E);

    public Vector3 Cloth { get; init; } = Tones.Hex(0x6B6446);

    public Vector3 Trim { get; init; } = Tones.Hex(0x4E4A38);

    public Vector3 Shirt { get; init; } = Tones.Hex(0xB5A283);

    public Vector3 Trousers { get; init; } = Tones.Hex(0x4A4A45);

    public Vector3 Boots { get; init; } = Tones.Hex(0x4E3A2C);

    public Vector3 Leather { get; init; } = Tones.Hex(0x6B4A32);

    public Vector3 Hair { get; init; } = Tones.Hex(0x5B4330);

    public Vector3 HatCloth { get; init; } = Tones.Hex(0x6B4F38);

    public Vector3 Scarf { get; init; } = Tones.Hex(0xA84E32);

    public Vector3 Pack { get; init; } = Tones.Hex(0x6D7048);

    public Vector3 Blanket { get; init; } = Tones.Hex(0x7E5A48);

    public Vector3 Iris { get; init; } = Tones.Hex(0x3B2A20);

    public Vector3 Gloves { get; init; } = Tones.Hex(0x54402F);

    public Vector3 Fur { get; init; } = Tones.Hex(0x8A745A);

    public bool Has(Wear thing) => (Wears & thing) != 0;
}
