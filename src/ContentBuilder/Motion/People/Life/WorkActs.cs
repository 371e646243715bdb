using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Work, most of it with a tool that hangs on the right hand.</summary>
internal static class WorkActs
{
    /// <summary>Legs apart, the left one ahead.</summary>
    private static readonly Stance s_stands = StandingActs.OnLeg(1f) with
    {
        Hips = new(0f, 0.855f, 0f),
        HipsTurn = new(4f, 8f, 0f),
        LeftFoot = new StanceFoot(new(-0.15f, 0f, 0.13f), 0f, -10f),
        RightFoot = new StanceFoot(new(0.16f, 0f, -0.12f), 0f, 24f),
    };

    public static IEnumerable<LifeAct> MakeAll() => [Chop(), Hammer(), Sweep(), HoldTool(), HoldBroom(), HangWashing(), HoldWheel(), TurnWheel()];

    /// <summary>
    /// Splits wood on a block half a metre before him: up until 1 s, down at 1.28, a rest, and the next piece onto the block.
    /// </summary>
    private static LifeAct Chop()
    {
        Stance rest = s_stands with
        {
            Hips = new(0f, 0.83f, -0.06f), Trunk = new(20f, -6f, 0f), Head = new(22f, 0f, 0f),
            RightHand = Holds(new(0.17f, 0.86f, 0.42f), new(-0.3f, -0.5f, 1f), new(-0.35f, 0.55f, 0.9f), new(1f, -0.5f, -0.6f)),
            LeftHand = LifeHand.Of(-1f, new(0.2f, 0.78f, 0.26f), new(-0.1f, -0.8f, 0.5f), new(-0.5f, 0.3f, 1f), new(1f, -0.2f, -0.6f)),
        };
        Stance up = s_stands with
        {
            Hips = new(0f, 0.875f, -0.03f), Trunk = new(-9f, 14f, -4f), Head = new(14f, 0f, 0f),
            RightHand = Holds(new(0.33f, 1.78f, 0.04f), new(-0.2f, 0.8f, 0.5f), new(-0.1f, 0.55f, -0.9f), new(1f, 0.2f, 0.5f)),
            LeftHand = LifeHand.Of(-1f, new(0.3f, 1.02f, 0.3f), new(-0.3f, 0f, 1f), new(-0.4f, 1f, 0f), new(1f, -0.6f, -0.4f)),
        };
        Stance side = up with
        {
            Hips = new(0.01f, 0.86f, -0.04f), Trunk = new(6f, 10f, -3f),
            RightHand = Holds(new(0.45f, 1.24f, 0.24f), new(-0.1f, 0.15f, 1f), new(0.15f, 1f, 0.1f), new(1f, -0.9f, -0.5f)),
        };
        Stance down = s_stands with
        {
            Hips = new(0f, 0.79f, -0.1f), Trunk = new(36f, -10f, 0f), Head = new(28f, 0f, 0f),
            RightHand = Holds(new(0.05f, 0.76f, 0.5f), new(-0.25f, -0.55f, 1f), new(-0.1f, -0.15f, 1f), new(1f, 0f, -0.3f)),
            LeftHand = LifeHand.Of(-1f, new(0.26f, 0.74f, 0.2f), new(-0.1f, -1f, 0.4f), new(-0.4f, 0.3f, 1f), new(1f, 0f, -0.6f)),
        };
        Stance next = rest with
        {
            Hips = new(-0.02f, 0.76f, -0.1f), Trunk = new(38f, 16f, 0f),
            LeftHand = LifeHand.Of(-1f, new(0.04f, 0.62f, 0.52f), new(-0.2f, -0.7f, 0.8f), new(-1f, 0.3f, 0f), new(1f, 0f, -0.2f)),
        };
        return new("chop", 3.6f, true, new FollowThrough(3.6f, true, 2.4f,
            (0f, rest), (0.5f, side), (0.95f, up), (1.1f, up), (1.28f, down), (1.55f, down), (2.1f, rest), (2.75f, next), (3.1f, next),
            (3.6f, rest)));
    }

    /// <summary>Two blows on something 0.85 m high, and a look at the work.</summary>
    private static LifeAct Hammer()
    {
        Stance Swing(float up, float ahead, float pitch, float trunk, float head) => s_stands with
        {
            Trunk = new(trunk, 4f, 0f),
            Head = new(head, 0f, 0f),
            LeftHand = LifeHand.Of(-1f, new(0.14f, 0.93f, 0.42f), new(-0.5f, -0.1f, 1f), new(-1f, 0.1f, 0.3f), new(1f, -0.4f, -0.3f), 0.3f),
            RightHand = LifeHand.Around(1f, new(0.17f, up, ahead), Turn.Of(new(pitch, -8f, 0f)), 0f, new(-0.9f, 0f, 0.2f), new(1f, -0.8f, -0.5f)),
        };
        return new("hammer", 2.4f, true, new FollowThrough(2.4f, true, 2.4f,
            (0f, Swing(0.95f, 0.37f, 62f, 16f, 20f)), (0.34f, Swing(1.36f, 0.20f, -28f, 6f, 16f)), (0.46f, Swing(1.37f, 0.19f, -34f, 5f, 16f)),
            (0.62f, Swing(0.865f, 0.38f, 88f, 20f, 22f)), (0.74f, Swing(0.96f, 0.37f, 66f, 18f, 22f)),
            (1.06f, Swing(1.36f, 0.20f, -28f, 6f, 16f)), (1.18f, Swing(1.37f, 0.19f, -34f, 5f, 16f)),
            (1.34f, Swing(0.865f, 0.38f, 88f, 20f, 22f)), (1.5f, Swing(0.95f, 0.37f, 66f, 18f, 22f)), (2.4f, Swing(0.95f, 0.37f, 62f, 16f, 20f))));
    }

    /// <summary>The broom ends 1.13 m below its middle, and stays on the ground. The right hand holds it 0.22 m above that.</summary>
    private static LifeAct Sweep()
    {
        Stance At(float across, float lean)
        {
            Quaternion turned = Turn.Of(new(-28f, 0f, 8f + (across * 24f)));
            float up = Vector3.Transform(new Vector3(0f, 1.14f, 0f), turned).Y;
            var tool = new Vector3(0.10f + (across * 0.10f), up, 0.28f);
            return s_stands with
            {
                HipsTurn = new(4f, 6f + (across * 8f), 0f),
                Trunk = new(18f, lean, 0f),
                Head = new(26f, -across * 10f, 0f),
                RightHand = LifeHand.Around(1f, tool, turned, 0.22f, new(-0.8f, 0f, 0.6f), new(1f, -0.4f, -0.4f)),
                LeftHand = LifeHand.Around(-1f, tool, turned, -0.14f, new(-0.8f, 0f, 0.6f), new(1f, -0.5f, -0.2f)),
            };
        }

        return new("sweep", 2.6f, true, new FollowThrough(2.6f, true, 1.6f,
            (0f, At(1f, 14f)), (0.9f, At(-1f, -12f)), (1.2f, At(-1f, -12f)), (2.2f, At(1f, 14f)), (2.6f, At(1f, 14f))));
    }

    /// <summary>Somebody has called him from his work: the arm hangs, and a hammer or hatchet in its fist.</summary>
    private static LifeAct HoldTool()
    {
        Stance At(float look) => StandingActs.OnLeg(1f, look) with { RightHand = StandingActs.OnLeg(1f).RightHand with { Grip = 0.84f } };
        return new("hold-tool", 8f, true, new FollowThrough(8f, true, 0.7f, (0f, At(0f)), (3f, At(8f)), (5.5f, At(-6f)), (8f, At(0f))));
    }

    /// <summary>The same with a broom: it stands beside him, clear of his face.</summary>
    private static LifeAct HoldBroom()
    {
        Stance At(float lean)
        {
            Quaternion turned = Turn.Of(new(-8f, 0f, -4f - lean));
            float up = Vector3.Transform(new Vector3(0f, 1.14f, 0f), turned).Y;
            return StandingActs.OnLeg(1f) with
            {
                RightHand = LifeHand.Around(1f, new(0.35f, up, 0.3f), turned, 0.22f, new(-0.5f, 0f, 0.8f), new(1f, -1f, -0.2f)),
                LeftHand = LifeHand.OnHip(-1f),
            };
        }

        return new("hold-broom", 8f, true, new FollowThrough(8f, true, 0.7f, (0f, At(0f)), (3f, At(2f)), (5.5f, At(1f)), (8f, At(0f))));
    }

    /// <summary>Smooths a piece on a line 1.7 m up and half a metre before her, and takes the next one from the basket on the right.</summary>
    private static LifeAct HangWashing()
    {
        Stance Reach(float left, float right, float look) => s_stands with
        {
            Hips = new(0f, 0.875f, 0f),
            HipsTurn = default,
            Trunk = new(-3f, look * 0.3f, 0f),
            Head = new(-16f, look, 0f),
            LeftHand = LifeHand.Of(-1f, new(left, 1.63f, 0.42f), new(-0.1f, 0.9f, 0.6f), new(-1f, 0.2f, 0f), new(1f, -0.4f, 0.2f), 0.4f),
            RightHand = LifeHand.Of(1f, new(right, 1.64f, 0.42f), new(-0.1f, 0.9f, 0.6f), new(-1f, 0.2f, 0f), new(1f, -0.4f, 0.2f), 0.4f),
        };
        Stance bent = s_stands with
        {
            Hips = new(0.02f, 0.74f, -0.14f),
            HipsTurn = new(24f, 20f, 0f),
            Trunk = new(44f, 14f, 0f),
            Head = new(10f, 0f, 0f),
            LeftHand = LifeHand.Of(-1f, new(-0.26f, 0.44f, 0.38f), new(-0.2f, -1f, 0.4f), new(-0.8f, 0f, 0.6f), new(1f, 0.2f, -0.5f), 0.5f),
            RightHand = LifeHand.Of(1f, new(0.46f, 0.42f, 0.30f), new(-0.2f, -1f, 0.4f), new(-0.8f, 0f, 0.6f), new(1f, 0.2f, -0.5f), 0.5f),
        };
        Stance shakes = s_stands with
        {
            Trunk = new(4f, 4f, 0f),
            Head = new(12f, 0f, 0f),
            LeftHand = LifeHand.Of(-1f, new(0.17f, 1.14f, 0.44f), new(-0.2f, 0.1f, 1f), new(-1f, 0.4f, 0f), new(1f, -0.7f, 0f), 0.6f),
            RightHand = LifeHand.Of(1f, new(0.17f, 1.14f, 0.44f), new(-0.2f, 0.1f, 1f), new(-1f, 0.4f, 0f), new(1f, -0.7f, 0f), 0.6f),
        };
        return new("hang-washing", 9f, true, new FollowThrough(9f, true, 1.3f,
            (0f, Reach(0.2f, 0.2f, 0f)), (1f, Reach(0.2f, 0.28f, 12f)), (1.8f, Reach(0.28f, 0.16f, -12f)), (2.6f, Reach(0.2f, 0.2f, 0f)),
            (3.8f, bent), (4.6f, bent), (5.8f, shakes), (6.1f, shakes with { Trunk = new(10f, 4f, 0f) }), (6.4f, shakes), (7.4f, Reach(0.12f, 0.12f, 0f)),
            (9f, Reach(0.2f, 0.2f, 0f))));
    }

    /// <summary>Both hands on the spokes of a wheel as high as his shoulders, and all his weight against it.</summary>
    private static LifeAct HoldWheel()
    {
        Stance strains = AtWheel(-4f, 176f, 10f);
        return new("hold-wheel", 5f, true, new FollowThrough(5f, true, 1f,
            (0f, AtWheel(0f, 180f, 8f)), (1.6f, strains), (2.2f, strains with { Head = new(20f, -10f, 0f) }), (3.6f, AtWheel(2f, 182f, 6f)),
            (5f, AtWheel(0f, 180f, 8f))));
    }

    /// <summary>To the left, hand over hand: one pulls a spoke down while the other one reaches for the next.</summary>
    private static LifeAct TurnWheel() => new("turn-wheel", 2.4f, true, new FollowThrough(2.4f, true, 1.8f,
        (0f, AtWheel(-40f, 110f, 6f)), (1f, AtWheel(45f, 215f, 18f)), (1.25f, AtWheel(20f, 150f, 8f)), (1.5f, AtWheel(-40f, 110f, 6f)),
        (2.2f, AtWheel(30f, 200f, 16f)), (2.4f, AtWheel(-40f, 110f, 6f))));

    /// <summary>The hub is 1.5 m up and 0.46 m before him. The hands are on its right and its left, by degrees from there.</summary>
    private static Stance AtWheel(float right, float left, float trunk)
    {
        StanceHand Grasps(float x, float degrees)
        {
            (float up, float across) = MathF.SinCos(degrees * MathF.PI / 180f);
            var palm = new Vector3(x * across * 0.34f, 1.5f + (up * 0.34f), 0.4f);
            return LifeHand.Of(x, palm, new(-0.1f, 0.5f, 0.85f), new(-1f, 0.2f, 0f), new(1f, -0.9f, -0.3f), 0.8f);
        }

        return s_stands with
        {
            Hips = new(0f, 0.84f, -0.04f), Trunk = new(trunk, 0f, 0f), Head = new(10f, 0f, 0f),
            RightHand = Grasps(1f, right), LeftHand = Grasps(-1f, left),
        };
    }

    private static StanceHand Holds(Vector3 palm, Vector3 fingers, Vector3 thumb, Vector3 elbow)
    {
        return new StanceHand(palm, fingers, thumb, elbow) { Grip = 0.84f };
    }
}
