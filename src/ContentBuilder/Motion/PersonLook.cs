namespace Emberwold.ContentBuilder;

/// <summary>One person: colours and a choice of parts. A new one needs nothing but a line in <see cref="MotionMaker"/>.</summary>
public sealed record PersonLook(string Name)
{
    public Headgear Headgear { get; init; }

    public Beard Beard { get; init; }

    public bool HasPack { get; init; }

    public bool HasVest { get; init; }

    public bool HasScarf { get; init; }

    public bool HasLongCoat { get; init; }

    /// <summary>0.94 for slim people to 1.12 for stout ones.</summary>
    public float Width { get; init; } = 1f;

    public int Skin { get; init; } = 0xC08C68;

    public int Coat { get; init; } = 0x5B5A44;

    public int Leather { get; init; } = 0x5E4230;

    public int Trousers { get; init; } = 0x3A4248;

    public int Boots { get; init; } = 0x4A382C;

    public int Hair { get; init; } = 0x5B4A3D;

    public int Hat { get; init; } = 0x6B4C33;

    public int Scarf { get; init; } = 0xA8452F;

    public int Pack { get; init; } = 0x565C40;

    /// <summary>In the order of <see cref="PersonColors"/>.</summary>
    public int[] GetPalette()
    {
        return [Skin, Coat, Leather, Trousers, Boots, Hair, Hat, Scarf, Pack, 0x1D2226, 0x77828A, 0x8A5A34];
    }
}
