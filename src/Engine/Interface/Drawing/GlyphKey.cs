/*
 * Compares by value, so another size or shift makes another key.
 */
namespace Emberwold.Engine;

internal readonly record struct GlyphKey(Font Font, int Index, float PixelSize, int Shift);
