namespace Emberwold.Engine;

/// <summary>Where the corners of one level of a body lie, once it has been posed in a round of <see cref="Skins"/>.</summary>
internal readonly record struct PosedSkin(int Round, int Stream, int FirstCorner);
