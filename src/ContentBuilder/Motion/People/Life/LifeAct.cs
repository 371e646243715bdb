using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Something that people do for a while, or once.</summary>
internal sealed record LifeAct(string Name, float Seconds, bool Loops, FollowThrough Movement)
{
    /// <summary>Seconds of one breath.</summary>
    public float Breath { get; init; } = 3.6f;

    public int Frames => (int)(Seconds * (Loops ? 12f : 24f));

    /// <summary>Breath lies over everything: chest and shoulders rise, and the head stays where it is.</summary>
    public Stance At(float share)
    {
        Stance stance = Movement[share];
        float breath = Turn.Sine(share * MathF.Max(1f, MathF.Round(Seconds / Breath)));
        var lift = new Vector3(0f, 0.004f * breath, 0f);
        return stance with
        {
            Trunk = stance.Trunk - new Vector3(1.3f * breath, 0f, 0f),
            LeftHand = stance.LeftHand with { Palm = stance.LeftHand.Palm + lift },
            RightHand = stance.RightHand with { Palm = stance.RightHand.Palm + lift },
        };
    }
}
