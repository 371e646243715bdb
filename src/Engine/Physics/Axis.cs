/*
 * Tells a capsule collider which of its entity's axes to lie along.
 */
namespace Emberwold.Engine;

public enum Axis
{
    X,
    Y,
    Z,
}
