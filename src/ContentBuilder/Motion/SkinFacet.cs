namespace Emberwold.ContentBuilder;

/// <summary>A triangle with its place in the body's palette and a shade.</summary>
public readonly record struct SkinFacet(int A, int B, int C, int Color, float Shade);
