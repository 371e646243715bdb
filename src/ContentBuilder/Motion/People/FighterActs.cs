using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What people do in a fight besides aiming. Times are seconds.</summary>
internal static class FighterActs
{
    /// <summary>Seconds until the weapon is out.</summary>
    public const float DrawTime = 0.75f;

    private static readonly ArmedStance s_ready = new() { Trunk = new(8f, 8f, 0f), Head = new(4f, -6f, 0f) };

    /// <summary>The hand at the right shoulder blade, where the weapon hangs.</summary>
    private static readonly StanceHand s_overShoulder =
        new(new(0.20f, 1.50f, -0.08f), new(-0.1f, -0.35f, -1f), new(-1f, 0f, 0.3f), new(1f, 0.9f, 0.5f)) { Grip = 0.7f };

    /// <summary>Legs apart, the left one ahead. What lies above the hips is that of somebody who aims.</summary>
    public static void Stand(RigPose pose, float time)
    {
        PersonActs.Aim(pose, 0f, 0f);
        pose.Place("hips", new Vector3(0f, 0.855f + (0.003f * Turn.Sine(time / 2f)), -0.01f));
    }

    /// <summary>The rifle across the chest, its muzzle down to the left: for who runs as fast as he can.</summary>
    public static ArmedStance Carry(float time) => s_ready with
    {
        Trunk = new(8f + Turn.Sine(time / 2f), 6f, 0f),
        Head = new(4f, -2f, 0f),
        Place = new(0.03f, 1.155f, 0.255f),
        Turned = Turn.Of(new Vector3(34f, -52f, -12f)),
    };

    /// <summary>Bent low, the rifle upright before the chest: for who hides.</summary>
    public static ArmedStance Low(float time) => s_ready with
    {
        Trunk = new(38f + (1.5f * Turn.Sine(time / 1.4f)), 8f, 0f),
        Head = new(12f - Turn.Sine(time / 1.4f), -6f, 0f),
        Place = new(0.09f, 1.17f, 0.28f),
        Turned = Turn.Of(new Vector3(-58f, -18f, 0f)),
    };

    /// <summary>The old magazine out at 0.5 s, a new one from the belt at 0.95, in at 1.45; ready at 2.</summary>
    public static ArmedStance Reload(float time)
    {
        ArmedStance up = s_ready with
        {
            Trunk = new(14f, 10f, 0f), Head = new(24f, -8f, 0f), Place = new(0.1f, 1.2f, 0.27f),
            Turned = Turn.Of(new Vector3(-24f, -30f, 28f)),
        };
        var belt = new StanceHand(new(-0.20f, 0.98f, 0.13f), new(0.3f, -1f, 0.2f), new(0.2f, 0f, 1f), new(-1f, 0f, -0.6f));
        ArmedStance near = up with { Left = ArmedStance.Magazine, FreeLeft = belt };
        ArmedStance below = near with { Left = ArmedStance.Magazine + new Vector3(-0.03f, -0.1f, 0f) };
        return Turn.At(
            time,
            [
                (0f, s_ready), (0.30f, near), (0.38f, near), (0.50f, below), (0.85f, below with { LeftFree = 1f }),
                (1.02f, below with { LeftFree = 1f }), (1.36f, below), (1.46f, near), (1.54f, near), (1.80f, up), (2f, s_ready),
            ],
            ArmedStance.Blend);
    }

    /// <summary>The right hand fetches the rifle from the back, the left one takes it in front.</summary>
    public static ArmedStance Draw(float time)
    {
        ArmedStance before = s_ready with { Trunk = new(0f, 0f, 0f), Head = default, LeftFree = 1f, RightFree = 1f };
        ArmedStance behind = before with { Trunk = new(4f, 16f, 4f), Head = new(0f, -4f, 0f), FreeRight = s_overShoulder };
        ArmedStance swung = s_ready with { Trunk = new(8f, -2f, 0f), LeftFree = 0.35f };
        return Turn.At(time, [(0f, before), (0.26f, behind), (0.32f, behind), (0.58f, swung), (DrawTime, s_ready)], ArmedStance.Blend);
    }

    /// <summary>Pushes the rifle crosswise into somebody's face; it meets him after 0.22 s.</summary>
    public static ArmedStance Strike(float time)
    {
        ArmedStance back = s_ready with
        {
            Trunk = new(-6f, 22f, 0f), Place = new(0.02f, 1.24f, 0.22f), Turned = Turn.Of(new Vector3(-14f, -72f, 0f)),
        };
        ArmedStance hit = s_ready with
        {
            Trunk = new(24f, -10f, 0f), Head = new(0f, 0f, 0f), Place = new(0f, 1.40f, 0.46f), Turned = Turn.Of(new Vector3(4f, -86f, 0f)),
        };
        return Turn.At(time, [(0f, s_ready), (0.1f, back), (0.22f, hit), (0.34f, hit), (0.8f, s_ready)], ArmedStance.Blend);
    }

    /// <summary>The left hand throws; what it holds leaves it after 0.25 s.</summary>
    public static ArmedStance Throw(float time)
    {
        StanceHand Hand(float x, float y, float z, float grip) =>
            new(new(x, y, z), new(0.1f, 0.8f, 0.5f), new(1f, 0f, 0f), new(-1f, 0.2f, -0.5f)) { Grip = grip };
        ArmedStance low = s_ready with { Place = new(0.17f, 1.10f, 0.22f), Turned = Turn.Of(new Vector3(30f, -24f, 0f)), LeftFree = 1f };
        ArmedStance back = low with { Trunk = new(-10f, -30f, 0f), Head = new(-4f, 0f, 0f), FreeLeft = Hand(-0.36f, 1.62f, -0.20f, 0.8f) };
        ArmedStance away = low with { Trunk = new(16f, 16f, 0f), Head = new(-2f, 0f, 0f), FreeLeft = Hand(-0.16f, 1.62f, 0.44f, 0.2f) };
        ArmedStance after = low with { Trunk = new(22f, 26f, 0f), FreeLeft = Hand(0.02f, 1.10f, 0.44f, 0.1f) };
        return Turn.At(time, [(0f, back), (0.12f, back), (0.25f, away), (0.4f, after), (0.7f, s_ready)], ArmedStance.Blend);
    }

    /// <summary>Ducks to a side, −1 or 1, while the legs run there.</summary>
    public static ArmedStance Duck(float side, float time)
    {
        ArmedStance low = s_ready with
        {
            Trunk = new(34f, side * 10f, side * -18f), Head = new(-4f, 0f, side * -6f), Place = new(0.06f, 1.2f, 0.24f),
            Turned = Turn.Of(new Vector3(-22f, -36f, 0f)),
        };
        return Turn.At(time, [(0f, s_ready), (0.16f, low), (0.42f, low), (0.62f, s_ready)], ArmedStance.Blend);
    }

    /// <summary>One step beside a cover, the weight on the outer leg.</summary>
    public static Stance Lean(float side, float time)
    {
        Stance idle = PersonActs.Idle(0f);
        var outer = new StanceFoot(new Vector3(side * 0.90f, 0f, 0.06f), 0f, side * 22f);
        var inner = new StanceFoot(new Vector3(side * 0.40f, 0f, -0.10f), 12f, side * 8f);
        return idle with
        {
            Hips = new Vector3(side * 0.70f, 0.80f + (0.003f * Turn.Sine(time / 2f)), 0f),
            HipsTurn = new Vector3(4f, 12f, side * -7f),
            LeftFoot = side < 0f ? outer : inner,
            RightFoot = side < 0f ? inner : outer,
        };
    }

    /// <summary>A blow against the chest, half a step back, up again after a second.</summary>
    public static Stance Stagger(float time)
    {
        Stance idle = PersonActs.Idle(0f);
        Stance back = idle with
        {
            Hips = new Vector3(-0.03f, 0.79f, -0.12f),
            HipsTurn = new Vector3(10f, -14f, -4f),
            Trunk = new Vector3(24f, -16f, -6f),
            Head = new Vector3(18f, -8f, 0f),
            LeftFoot = new StanceFoot(new Vector3(-0.16f, 0f, 0.16f), 0f, -6f),
            RightFoot = new StanceFoot(new Vector3(0.17f, 0f, -0.34f), 20f, 20f),
        };
        return Stance.At(time, (0f, idle), (0.1f, PersonActs.Fall(0.12f)), (0.42f, back), (0.75f, back), (1.2f, idle));
    }
}
