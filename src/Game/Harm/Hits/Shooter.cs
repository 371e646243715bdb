using System;
using Emberwold.Engine;
using Emberwold.Sensors;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>Who shoots, what his shots can hit and who is told of them. Made once for each gun, not for each shot.</summary>
public sealed class Shooter
{
    public LayerMask Layers { get; init; }

    public TriggerRule Triggers { get; init; } = TriggerRule.Ignore;

    /// <summary>Told of each piece of a shot's way before what it hits learns of it.</summary>
    public Action<ShotSegment>? Listener { get; init; }

    public DamageSensorDataProvider? DataProvider { get; init; }

    public TargetScript? Target { get; init; }

    /// <summary>Who is nearer to a hit than this comes and looks.</summary>
    public float SoundRadius { get; init; } = 15f;

    /// <summary>Makes more or less of the damage to somebody. Destructible things always get all of it.</summary>
    public Func<IDamagable, float, float>? ModifyDamage { get; init; }
}
