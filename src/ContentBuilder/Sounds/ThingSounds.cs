/*
 * Mixes short noises and struck pieces into one track for each sound of breaking wood, an opened
 * tin or a bandage, and hands the base class a path, a level and the recipe.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Crates that break, tins and bandages.</summary>
internal sealed class ThingSounds : SoundFamily
{
    protected override void AddAll()
    {
        // Longer must come before the mixes, since Mix cuts whatever reaches past the track's end;
        // i goes into path and seeds, so variants differ.
        Variants(2, i => AddIn(Echoes.Wood, 0.3f, $"Things/WoodBreak{i}", -22f, () => Blows.Snap(70 + i, 3200f, 0.03f).Longer(1.3f)
            .Mix(Ringer.Board(71 + i, 0.8f).Strike(0.5f, 0.4f, 70 + i)).Mix(Blows.Splinters(72 + i, 0.5f, 40, 900f, 4200f), 0.01f, 0.7f)
            .Mix(Blows.Scatter(73 + i, 0.9f, 9, 1.1f, 1f, (noise, k) => Ringer.Board(80 + k + i, noise.Between(0.9f, 1.5f))
                .Strike(0.3f, 0.2f, 90 + k)), 0.25f, 0.45f)));
        // The strike starts at 0.12 s in a 0.5 s track, so at most 0.38 s of its ring is kept.
        AddIn(Echoes.Room, 0.28f, "Things/TinOpen", -31f, () => new Track(0.5f).Mix(Metalwork.Scrape(0.12f, 2700f, 28), 0f, 0.25f)
            .Mix(Ringer.Spread(10, 780f, 7200f, 0.16f, 0.05f, -0.15f, 29).Strike(0.12f, 0.3f, 29), 0.12f, 0.8f));

        // Pulled off the roll, wound three times and drawn tight.
        Add("Things/Bandage", -32f, () => new Track(1.5f).Mix(Waves.Cloth(0.16f, 31)).Mix(Waves.Cloth(0.34f, 32), 0.24f, 0.7f)
            .Mix(Waves.Cloth(0.32f, 33), 0.58f, 0.75f).Mix(Waves.Cloth(0.3f, 34), 0.9f, 0.7f).Mix(Waves.Cloth(0.13f, 35), 1.28f, 1.1f));
    }
}
