namespace Emberwold.Engine;

/// <summary>A part of a texture, in texture coordinates with their origin at the top left. It holds as long as the atlas's age.</summary>
internal readonly record struct AtlasPlace(Texture? Texture, Rect Uv, int Age);
