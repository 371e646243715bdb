namespace Emberwold.ContentBuilder;

/// <summary>A kind of ground: its two colours, which lie in patches, and how thick grass grows on it, 0 to 1.</summary>
internal readonly record struct Ground(int Color, int OtherColor, float Grass = 0f);
