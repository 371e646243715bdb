namespace Emberwold.ContentBuilder;

/// <summary>A kind of ground: its two colours, which lie in patches, how thick grass grows on it and how
/// much small stones show, 0 to 1.</summary>
internal readonly record struct Ground(int Color, int OtherColor, float Grass = 0f, float Grit = 0f);
