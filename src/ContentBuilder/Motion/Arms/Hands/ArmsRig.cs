using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// The player's arms as seen from the eye, which is the origin. At rest they point ahead, palms inwards, thumbs up. In a hand's
/// own space fingers lie along z and the thumb's side is y.
/// </summary>
internal static class ArmsRig
{
    public static IReadOnlyList<string> Fingers { get; } = ["index", "middle", "ring", "little"];

    /// <summary>
    /// Where each finger begins in the hand, where x counts from the back towards the palm, the lengths of its links and its radius.
    /// </summary>
    public static IReadOnlyList<(Vector3 Root, float[] Links, float Radius)> Sizes { get; } =
    [
        (new(0.002f, 0.0315f, 0.092f), [0.044f, 0.027f, 0.0225f], 0.0098f),
        (new(-0.001f, 0.0105f, 0.097f), [0.049f, 0.031f, 0.0235f], 0.0102f),
        (new(0f, -0.011f, 0.093f), [0.045f, 0.029f, 0.023f], 0.0097f),
        (new(0.004f, -0.0305f, 0.083f), [0.035f, 0.022f, 0.02f], 0.0088f),
    ];

    public static Vector3 ThumbRoot { get; } = new(0.008f, 0.024f, 0.024f);

    public static IReadOnlyList<float> ThumbLinks { get; } = [0.046f, 0.035f, 0.027f];

    /// <summary>With the weapon's moving parts, each on the weapon or on an earlier part.</summary>
    public static Rig Make(params IEnumerable<WeaponPart> parts)
    {
        var rig = new Rig();
        rig.Add("root", null, 0f, 0f, 0f);
        foreach ((string side, float x) in new[] { ("L", -1f), ("R", 1f) })
        {
            Vector3 wrist = new(x * 0.19f, -0.30f, 0.44f);
            rig.Add("arm" + side, "root", wrist.X, wrist.Y, -0.10f);
            rig.Add("forearm" + side, "arm" + side, wrist.X, wrist.Y, 0.18f);
            rig.Add("hand" + side, "forearm" + side, wrist.X, wrist.Y, wrist.Z);
            for (int finger = 0; finger < Fingers.Count; finger++)
            {
                AddFinger(rig, Fingers[finger], side, wrist + (Sizes[finger].Root * new Vector3(-x, 1f, 1f)), Sizes[finger].Links);
            }

            AddFinger(rig, "thumb", side, wrist + (ThumbRoot * new Vector3(-x, 1f, 1f)), ThumbLinks);
        }

        rig.Add("weapon", "root", 0f, 0f, 0f);
        foreach (WeaponPart part in parts)
        {
            rig.Add(part.Name, "weapon", part.Pivot.X, part.Pivot.Y, part.Pivot.Z);
        }

        return rig;
    }

    private static void AddFinger(Rig rig, string name, string side, Vector3 at, IReadOnlyList<float> links)
    {
        string parent = "hand" + side;
        for (int link = 0; link < 3; link++)
        {
            string bone = $"{name}{link + 1}{side}";
            rig.Add(bone, parent, at.X, at.Y, at.Z);
            at.Z += links[link];
            parent = bone;
        }
    }
}
