using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.Tests;

/// <summary>Writes down what comes to its ears.</summary>
public sealed class NotingMind : Component, IMind
{
    public readonly List<string> notes = new();

    public bool IsAlerted { get; set; }

    public bool IsEngaging { get; set; }

    public void HearSound(Vector3 place) => notes.Add($"hears {(int)place.X}");

    public void CheckPlace(Vector3 place) => notes.Add($"looks at {(int)place.X}");

    public void DamageByExplosion(float damage, Vector3 position, float power, TargetScript? attacker) => notes.Add($"is thrown by {power}");

    public void WarnOfGrenade(Transform grenade, float distance) => notes.Add("runs");
}
