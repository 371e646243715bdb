/*
 * Names the two directions, horizontal as 0 and vertical as 1.
 */
namespace Emberwold.Engine;

public enum Axis
{
    Horizontal,
    Vertical,
}
