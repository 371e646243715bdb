using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Birds neither stay nor land near it, and hear the shots of the <see cref="HitMaker"/> beside it.</summary>
public sealed class BirdRepeller : Component
{
    private static readonly List<BirdRepeller> repellers = new();

    private HitMaker? hitMaker;

    public static int RepellersCount => repellers.Count;

    /// <summary>For makers of levels: where the latest loud sound was, and how many metres it reached.</summary>
    public static (Vector3 Position, float Radius) LastLoudSound { get; private set; }

    public static BirdRepeller GetRepeller(int index) => repellers[index];

    public static bool IsNear(Vector3 place, float radius)
    {
        foreach (BirdRepeller repeller in repellers)
        {
            if (Vector3.DistanceSquared(repeller.Transform.Position, place) < radius * radius)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>All birds learn of it.</summary>
    public static void MakeLoudSound(Vector3 position, float radius)
    {
        LastLoudSound = (position, radius);
        Animal.DispatchEvent<IAnimalBehaviourSoundHandler>(bird => bird.OnLoudSound(position, radius));
    }

    /// <summary>Its shots stay loud while it is switched off.</summary>
    protected override void OnCreated()
    {
        hitMaker = Entity.Get<HitMaker>();
        if (hitMaker != null)
        {
            hitMaker.OnMakeShoot += Hear;
        }
    }

    protected override void OnRemoved()
    {
        if (!ReferenceEquals(hitMaker, null))
        {
            hitMaker.OnMakeShoot -= Hear;
        }
    }

    protected override void OnEnabled() => repellers.Add(this);

    protected override void OnDisabled() => repellers.Remove(this);

    private void Hear(ShotSegment shot) => MakeLoudSound(shot.Origin, hitMaker!.SoundRadius);
}
