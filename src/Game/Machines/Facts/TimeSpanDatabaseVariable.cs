using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A length of time, or a moment: the time from the beginning of the game's clock to it.</summary>
public sealed class TimeSpanDatabaseVariable : WorldMachineDatabaseVariable
{
    [Authored] private long value;

    public TimeSpan TimeSpan
    {
        get => new(value);
        set => this.value = value.Ticks;
    }

    internal override WorldMachineDatabaseVariable Copy() => new TimeSpanDatabaseVariable { value = value };
}
