namespace Emberwold.Engine;

/// <summary>All that decides what a graphic's triangles look like; while it stays the same, so do they.</summary>
internal readonly record struct DrawnState(int Version, int Moves, float Alpha, Rect? Mask, int AtlasAge, int MaterialChanges);
