/*
 * Tells a send whether a never-registered name throws or passes quietly.
 */
namespace Emberwold;

public enum GlobalEventMode
{
    DONT_REQUIRE_LISTENER = 0,
    REQUIRE_LISTENER = 1,
}
