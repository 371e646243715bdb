/*
 * Names the desktop systems that SystemInfo.Platform tells apart.
 */
namespace Emberwold.Engine;

public enum SystemPlatform
{
    Windows,
    Linux,
    MacOS,
}
