/*
 * A lock that opens while the static HasKey is true, which applies to all instances at once.
 */
using Emberwold.Engine;

namespace Emberwold.Tests;

public sealed class TestLock : Component, ILock
{
    public static bool HasKey { get; set; }

    public Sprite? Image => null;

    public bool TryOpen() => HasKey;
}
