using System;

namespace Emberwold.Engine;

/// <summary>The frequent hooks that a class overrides; only those are called.</summary>
[Flags]
internal enum Hooks
{
    None = 0,
    Step = 1,
    Frame = 2,
    Late = 4,
    TriggerEntered = 8,
    TriggerStaying = 16,
    TriggerLeft = 32,
    Contact = 64,
}
