using Emberwold.Engine;

namespace Emberwold.Tests;

public sealed class TestOwner : Component, IDamagable
{
    public bool HasDied { get; set; }

    bool IDamagable.IsDead => HasDied;
}
