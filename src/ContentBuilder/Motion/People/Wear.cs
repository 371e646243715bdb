using System;

namespace Emberwold.ContentBuilder;

/// <summary>What people wear and carry besides coat and hat.</summary>
[Flags]
internal enum Wear : long
{
    None = 0,
    Belt = 1L << 0,
    Pouches = 1L << 1,
    Collar = 1L << 2,
    Lapels = 1L << 3,
    FurCollar = 1L << 4,
    Scarf = 1L << 5,
    Kerchief = 1L << 6,
    Shawl = 1L << 7,
    Cape = 1L << 8,

    /// <summary>With a cross: who carries it heals.</summary>
    Satchel = 1L << 9,
    Strap = 1L << 10,
    Vest = 1L << 11,

    /// <summary>A cut tyre on one shoulder.</summary>
    Plate = 1L << 12,

    /// <summary>A cloth over mouth and nose.</summary>
    Mask = 1L << 13,
    Respirator = 1L << 14,

    /// <summary>A band round the arm and a star.</summary>
    Badge = 1L << 15,
    Radio = 1L << 16,
    Binoculars = 1L << 17,
    Glasses = 1L << 18,
    EyePatch = 1L << 19,
    Goggles = 1L << 20,
    Pipe = 1L << 21,
    Feather = 1L << 22,
    Bobble = 1L << 23,
    Pack = 1L << 24,
    BigPack = 1L << 25,

    /// <summary>Pots, pans and a second blanket on the pack.</summary>
    Pans = 1L << 26,
    Blanket = 1L << 27,
    Rifle = 1L << 28,
    Quiver = 1L << 29,
    Gloves = 1L << 30,
    FurCuffs = 1L << 31,
    RolledSleeves = 1L << 32,
    Shoes = 1L << 33,
}
