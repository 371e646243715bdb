using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>Has no health, but a method that messages of damage reach.</summary>
public sealed class DamageListener : Component
{
    public List<float> Taken { get; } = new();

    public void Damage(float amount) => Taken.Add(amount);
}
