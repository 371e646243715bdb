/*
 * Ranks messages by severity; Log compares levels, so their order matters.
 */
namespace Emberwold.Engine;

public enum LogLevel
{
    Debug,
    Info,
    Warning,
    Error,
    Exception,
}
