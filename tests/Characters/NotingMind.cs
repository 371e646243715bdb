/*
 * Implements IMind by writing what it is told into notes as short lines, so that the order of
 * events can be compared as text. Aims go through Note, which leaves out repeats, while sounds,
 * places and grenades are added each time.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.Tests;

/// <summary>Writes down what comes to its ears and eyes.</summary>
public sealed class NotingMind : Component, IMind
{
    public readonly List<string> notes = new();

    public bool IsAlerted { get; set; }

    public bool IsEngaging { get; set; }

    public bool IsAsleep => false;

    public void StartEngage()
    {
        IsEngaging = true;
        notes.Add("fights");
    }

    public void EndEngage()
    {
        // An end without a fight leaves no line.
        if (IsEngaging)
        {
            IsEngaging = false;
            notes.Add("fights no more");
        }
    }

    public void SetMyTarget(Transform currentEnemyTransform, Transform losTargetTransform)
    {
        Note($"aims at {currentEnemyTransform.Entity.Name}");
    }

    public void RemoveMyTarget() => Note("aims at nobody");

    /// <summary>
    /// The cast cuts towards zero, so 3.9 and 3.2 both give "hears 3".
    /// </summary>
    public void HearSound(Vector3 place) => notes.Add($"hears {(int)place.X}");

    public void CheckPlace(Vector3 place) => notes.Add($"looks at {(int)place.X}");

    public void DamageByExplosion(float damage, Vector3 position, float power, TargetScript? attacker) => notes.Add($"is thrown by {power}");

    public void WarnOfGrenade(Transform grenade, float distance) => notes.Add("runs");

    /// <summary>What goes on is written once.</summary>
    private void Note(string aim)
    {
        // The last aim is what counts, even with other notes since; without one, null differs and
        // the aim is added.
        if (notes.FindLast(static note => note.StartsWith("aims")) != aim)
        {
            notes.Add(aim);
        }
    }
}
