/*
 * Parses the engine's version text into a new Version at each read.
 */
using Emberwold.Engine;

namespace Emberwold;

public static class ApplicationExtention
{
    public static Version ApplicationVersion => new(SystemInfo.ApplicationVersion);
}
