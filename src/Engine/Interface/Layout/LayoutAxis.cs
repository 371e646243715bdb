/*
 * Tells layout code whether to work on widths or heights.
 */
namespace Emberwold.Engine;

public enum LayoutAxis
{
    Horizontal,
    Vertical,
}
