using System;

namespace Emberwold.Engine;

/// <summary>The repeated hooks that a class overrides; only those are called.</summary>
[Flags]
internal enum Hooks
{
    None = 0,
    Step = 1,
    Frame = 2,
    Late = 4,
}
