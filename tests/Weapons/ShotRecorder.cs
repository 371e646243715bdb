/*
 * Takes damage through two interfaces, never counts as dead, and writes each call as one line into
 * a static list whose order tests compare. The list is shared and outlives each recorder, so it
 * has to be cleared before a new count.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.Sensors;
using Emberwold.Vantrel;

namespace Emberwold.Tests;

/// <summary>Writes down what shots do to it, both ways.</summary>
public sealed class ShotRecorder : Component, IDestroyable, IDamagable
{
    public static List<string> Notes { get; } = new();

    public GameEvent<DecorationDamage>? OnDestroyed => null;

    public GameEvent<DecorationDamage>? OnDamage => null;

    bool IDamagable.IsDead => false;

    /// <summary>
    /// The invariant culture keeps 90.2 from being written as 90,2 on a machine with a decimal
    /// comma.
    /// </summary>
    public static void Note(FormattableString note) => Notes.Add(note.ToString(CultureInfo.InvariantCulture));

    public void GetDamage(float damage, Vector3 position, DamageSensorDataProvider? dataProvider)
    {
        Note($"{Entity.Name} breaks {damage:0.##}");
    }

    public void Damage(float amount, Transform? source, DamageInfo.DamageType type, TargetScript? provider)
    {
        Note($"hurts {amount:0.##}");
    }
}
