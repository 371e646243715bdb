using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A moment of handling the pistol: the weapon leads, the right hand is fixed to its grip, the left hand has goals.</summary>
internal sealed record ArmsGoals
{
    public Vector3 Weapon { get; init; } = new(0.080f, -0.088f, 0.44f);

    public Vector3 WeaponTurn { get; init; } = new(-1f, -3f, 0f);

    /// <summary>0 forward, 1 all the way back.</summary>
    public float Slide { get; init; }

    /// <summary>Metres that the magazine is out of the grip.</summary>
    public float Magazine { get; init; }

    /// <summary>1 while the magazine lies in the left hand.</summary>
    public float MagazineInHand { get; init; }

    public float Trigger { get; init; }

    /// <summary>How far the left hand is closed.</summary>
    public float Grip { get; init; } = 1f;

    /// <summary>1 while the left hand holds the weapon, 0 at its own goal.</summary>
    public float LeftOnWeapon { get; init; } = 1f;

    public Vector3 LeftWrist { get; init; } = new(-0.18f, -0.50f, 0.28f);

    public Vector3 LeftFingers { get; init; } = new(0.2f, 0.3f, 1f);

    public Vector3 LeftThumb { get; init; } = new(0.2f, 1f, 0f);

    public static ArmsGoals At(float time, params System.ReadOnlySpan<(float Time, ArmsGoals Goals)> keys)
    {
        return Turn.At(time, keys, Blend);
    }

    private static ArmsGoals Blend(ArmsGoals a, ArmsGoals b, float share)
    {
        return new ArmsGoals
        {
            Weapon = Vector3.Lerp(a.Weapon, b.Weapon, share),
            WeaponTurn = Vector3.Lerp(a.WeaponTurn, b.WeaponTurn, share),
            Slide = float.Lerp(a.Slide, b.Slide, share),
            Magazine = float.Lerp(a.Magazine, b.Magazine, share),
            MagazineInHand = float.Lerp(a.MagazineInHand, b.MagazineInHand, share),
            Trigger = float.Lerp(a.Trigger, b.Trigger, share),
            Grip = float.Lerp(a.Grip, b.Grip, share),
            LeftOnWeapon = float.Lerp(a.LeftOnWeapon, b.LeftOnWeapon, share),
            LeftWrist = Vector3.Lerp(a.LeftWrist, b.LeftWrist, share),
            LeftFingers = Vector3.Lerp(a.LeftFingers, b.LeftFingers, share),
            LeftThumb = Vector3.Lerp(a.LeftThumb, b.LeftThumb, share),
        };
    }
}
