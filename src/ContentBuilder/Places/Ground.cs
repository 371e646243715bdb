namespace Emberwold.ContentBuilder;

/// <summary>
/// A kind of ground: its two colours, which lie in patches, how thick grass grows on it and how much small stones show, 0 to 1.
/// The tips of the grass are straw unless they have a colour.
/// </summary>
internal readonly record struct Ground(int Color, int OtherColor, float Grass = 0f, float Grit = 0f, int Tips = 0);
