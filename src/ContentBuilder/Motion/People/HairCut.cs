namespace Emberwold.ContentBuilder;

internal enum HairCut
{
    None,
    Crop,
    Tousled,
    Swept,
    Bun,
    Braid,
    Bob,
    Fringe,

    /// <summary>Round a bald head.</summary>
    Ring,
}
