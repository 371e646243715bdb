/*
 * Makes a numbered row of people from the palette and outfits that a derived class supplies. Make
 * takes the outfits in turn, seeds one Dice for each person, lets Draw turn both into a PersonLook
 * and hands that to PersonWriter. As a person's draws all come from that one Dice, their order is
 * part of the result: a draw added or moved changes whatever is drawn after it.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Those of one side who have no names: "People/Raider1" and so on. A side has its few cloths, one accent that everybody wears
/// somewhere, and outfits whose parts were chosen together. The dice choose an outfit, a build, a face and shades, never single
/// parts: so people belong together and yet differ.
/// </summary>
internal abstract class Side : IContentMaker
{
    private static readonly int[] s_skins = [0xD7A07C, 0xC98F6A, 0xBE8864, 0xCB9673, 0xA8704C, 0x8A5A3E, 0xD2A283, 0xB97F5C];
    private static readonly int[] s_hairs = [0x2E2622, 0x4A3324, 0x6B4A30, 0x8A5A32, 0xB07A3E, 0x8C8479, 0x5B4330, 0xA04A28];
    private static readonly int[] s_greyHairs = [0xB9B4A8, 0x8C8479, 0xDAD3C4];
    private static readonly int[] s_eyes = [0x3B2A20, 0x4A6A74, 0x3F6149, 0x5A3E26];
    private static readonly int[] s_boots = [0x4E3A2C, 0x3E322A, 0x5E4630];

    protected virtual int Count => 6;

    protected abstract int[] Cloths { get; }

    protected abstract int[] Trims { get; }

    protected abstract int[] HatCloths { get; }

    protected abstract int[] Shirts { get; }

    protected abstract int[] Trousers { get; }

    protected abstract int[] Packs { get; }

    protected abstract int Accent { get; }

    /// <summary>
    /// Needs at least one entry, as Make divides by its length.
    /// </summary>
    protected abstract Outfit[] Outfits { get; }

    /// <summary>How grim they look, 0 to 1.</summary>
    protected virtual float Grimness => 0f;

    public void Make(ContentOutput output)
    {
        // The name of the derived class, so TollKeeper gives "TollKeeper1". Renaming a class
        // renames what is written.
        string name = GetType().Name;
        for (int number = 1; number <= Count; number++)
        {
            // Outfits go round, so that no two neighbours wear the same.
            Outfit outfit = Outfits[(number - 1) % Outfits.Length];
            // The seed depends only on accent and number, so each run gives the same people:
            // Settler1 has 6257268 / 7 + 7919 = 901814. Another Accent changes not just a colour
            // but all people of the side.
            var dice = new Dice((Accent / 7) + (number * 7919));
            PersonWriter.Write(output, $"{name}{number}", Draw(outfit, dice));
        }
    }

    private static Vector3 Shade(Dice dice, int[] colors, float share)
    {
        // One factor makes the whole colour lighter or darker, then each channel gets a small one
        // of its own for the tint. Factors above 1 could push a channel past 1, hence the clamp.
        Vector3 color = Tones.Hex(dice.Pick<int>(colors)) * dice.Vary(share);
        return Vector3.Clamp(color * new Vector3(dice.Vary(0.03f), dice.Vary(0.03f), dice.Vary(0.03f)), Vector3.Zero,
            Vector3.One);
    }

    private PersonLook Draw(Outfit outfit, Dice dice)
    {
        // A Dress needs no roll here, while a Waistcoat uses one up although its result cannot
        // matter. For other coats the chance is 42%.
        bool isWoman = outfit.Coat == Coat.Dress || (dice.Next() < 0.42f && outfit.Coat != Coat.Waistcoat);
        // The product of two rolls makes old people rare: two rolls of 0.5 give 0.3. Grey hair
        // begins above 0.7 and, for men, the ring of hair above 0.75.
        float age = dice.Next() * dice.Next() * 1.2f, stout = dice.Range(-0.7f, 1f), tall = dice.Range(-1f, 1f);
        Hat hat = dice.Pick<Hat>(outfit.Hats);
        Wear wears = outfit.Always;
        foreach (Wear thing in outfit.Often)
        {
            wears |= dice.Next() < 0.5f ? thing : Wear.None;
        }

        // The members are evaluated from top to bottom, so their order is the order of the draws.
        // Stout people gain in all widths, but only a positive stout adds to the belly; tall moves
        // the height by up to 7 cm.
        return new PersonLook
        {
            Height = (isWoman ? 1.69f : 1.79f) + (tall * 0.07f) - (age * 0.04f),
            Shoulders = (isWoman ? 0.92f : 1.04f) + (stout * 0.07f),
            Girth = (isWoman ? 0.94f : 1.02f) + (stout * 0.09f),
            Limbs = (isWoman ? 0.9f : 1.02f) + (stout * 0.1f),
            Belly = MathF.Max(0f, stout * 0.7f) + (age * 0.2f),
            Bust = isWoman ? 0.7f : 0f,
            Hips = isWoman ? 0.6f : 0f,
            Face = DrawFace(dice, isWoman, age, stout),
            HairCut = isWoman ? dice.Pick(HairCut.Braid, HairCut.Bun, HairCut.Bob, HairCut.Fringe)
                : age > 0.75f ? HairCut.Ring : dice.Pick(HairCut.Crop, HairCut.Tousled, HairCut.Swept, HairCut.Crop),
            BeardCut = isWoman ? BeardCut.None : dice.Pick(
                BeardCut.None, BeardCut.Stubble, BeardCut.Stubble, BeardCut.Short, BeardCut.Full, BeardCut.Moustache,
                BeardCut.Goatee),
            Hat = !isWoman && hat == Hat.Headscarf ? Hat.FlatCap : hat,
            Coat = outfit.Coat,
            Wears = wears,
            Skin = Tones.Hex(dice.Pick<int>(s_skins)),
            Hair = Tones.Hex(dice.Pick<int>(age > 0.7f ? s_greyHairs : s_hairs)),
            Iris = Tones.Hex(dice.Pick<int>(s_eyes)),
            Boots = Tones.Hex(dice.Pick<int>(s_boots)),
            Cloth = Shade(dice, Cloths, 0.09f),
            Trim = Shade(dice, Trims, 0.02f),
            HatCloth = Shade(dice, HatCloths, 0.08f),
            Shirt = Shade(dice, Shirts, 0.06f),
            Trousers = Shade(dice, Trousers, 0.08f),
            Pack = Shade(dice, Packs, 0.1f),
            Scarf = Shade(dice, [Accent], 0.08f),
            Blanket = Shade(dice, [0x8E5A42, 0x5F7A74, 0x7A7048], 0.1f),
        };
    }

    /// <summary>
    /// Age can come close to 1.2 and is capped for the wrinkles, but not for the lids. Grimness is
    /// mixed in after the roll, so at 0 the drawn mood stays as it is.
    /// </summary>
    private Face DrawFace(Dice dice, bool isWoman, float age, float stout) => new()
    {
        Width = (stout * 0.6f) + dice.Range(-0.2f, 0.2f),
        Length = dice.Range(-0.3f, 0.7f),
        Jaw = isWoman ? dice.Range(-0.6f, 0f) : dice.Range(-0.1f, 0.9f),
        Chin = dice.Range(-0.2f, 0.8f),
        Cheeks = MathF.Max(0f, stout) + dice.Range(0f, 0.4f),
        Ridge = isWoman ? 0f : dice.Range(0f, 0.9f),
        Nose = dice.Range(-0.6f, 0.9f),
        Hook = dice.Range(-0.4f, 0.8f),
        Bulb = dice.Range(-0.2f, 1f),
        Age = MathF.Min(1f, age),
        Lids = dice.Range(0f, 0.5f) + (age * 0.2f),
        Brows = isWoman ? dice.Range(0.6f, 0.95f) : dice.Range(0.9f, 1.7f),
        Eyes = dice.Range(0.95f, 1.12f),
        Frown = float.Lerp(dice.Range(-0.6f, 0.3f), 0.8f, Grimness),
        Smile = float.Lerp(dice.Range(-0.1f, 0.8f), -0.3f, Grimness),
        Lips = isWoman ? dice.Range(0.3f, 0.8f) : 0f,
    };
}
