/*
 * Holds while the running platform equals the authored one, or differs from it if invert is set.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[Phrase("the system is {platform}", Sets = "invert: false", Not = "invert: true")]
public sealed class IsPlatform : Condition
{
    [Authored] private SystemPlatform platform;
    [Authored] private bool invert;

    public override bool IsSatisfied => (SystemInfo.Platform == platform) != invert;
}
