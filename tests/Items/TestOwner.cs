/*
 * Something damagable whose death a test decides through HasDied; Damage does nothing, so hits
 * leave it unchanged.
 */
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.Tests;

public sealed class TestOwner : Component, IDamagable
{
    public bool HasDied { get; set; }

    bool IDamagable.IsDead => HasDied;

    void IDamagable.Damage(float amount, Transform? source, DamageInfo.DamageType type, TargetScript? provider)
    {
    }
}
