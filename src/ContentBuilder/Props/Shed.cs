/*
 * Puts the shed together in one shape, then adds what the game needs around it: shelter, solid
 * boxes and a lantern. Each pass of the main loop adds a long wall, an end wall, two corner posts
 * and a roof slope, with side as the sign of z or x. The light is baked after the last board,
 * since it can only take in what the shape already holds. The solids are written apart from the
 * boards and have to follow them when sizes change.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A weathered shed of boards, 4 × 3 m, with an open doorway towards +x.</summary>
internal sealed class Shed : PropFamily
{
    /// <summary>
    /// Half the length, as Wide is half the width: the walls stand at plus and minus these.
    /// </summary>
    private const float Long = 2f;
    private const float Wide = 1.5f;
    private const float Eaves = 2.2f;
    private const float Ridge = 3.2f;

    protected override Part[] MakeAll()
    {
        var shape = new Shape(5) { Variety = 0.12f, Material = "Wood" };
        Dice dice = shape.Dice;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The material holds for what is added next, so the second pass has to set it back
            // from plain wood.
            shape.Material = Shape.BoardMaterial;
            for (int i = 0; i < 11; i++)
            {
                float left = -Long + (i * Long * 2f / 11f), bulge = dice.Range(0f, 0.03f);
                shape.Box(new Vector3(left, -0.5f, (side * Wide) - 0.03f - bulge),
                    new Vector3(left + (Long * 2f / 11f), Eaves + 0.05f, (side * Wide) + 0.03f + bulge),
                    Palette.Wood, Sides.Bottom);
            }

            for (int i = 0; i < 8; i++)
            {
                float low = -Wide + (i * Wide * 2f / 8f), high = low + (Wide * 2f / 8f), middle = low + 0.1875f;
                // Boards are 0.375 wide, so 3 to 5 leave z open from −0.375 to 0.75, which DoorLow
                // and DoorHigh repeat for the solids.
                if (side > 0 && i is >= 3 and <= 5)
                {
                    // The doorway: only what is above it, and a beam.
                    shape.Box(new Vector3(Long - 0.03f, 2.15f, low), new Vector3(Long + 0.03f, Top(middle), high), Palette.Wood);
                    continue;
                }

                shape.Box(new Vector3((side * Long) - 0.03f, -0.5f, low), new Vector3((side * Long) + 0.03f, Top(middle), high),
                    Palette.Wood, Sides.Bottom);
            }

            shape.Material = "Wood";
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                shape.Block(new Vector3(side * (Long - 0.08f), 0.95f, end * (Wide - 0.08f)), new Vector3(0.1f, 2.6f, 0.1f),
                    Palette.Timber, Sides.Bottom);
            }

            // The way up ends at z = 0 and the height of Ridge, where both slopes meet. Its 1.22 /
            // 1.83 keeps the gable's pitch of 1 / 1.5, so the overhang continues the same plane.
            Roofs.AddShingles(shape, new Vector3(-Long - 0.25f, Eaves - 0.22f, side * (Wide + 0.33f)),
                new Vector3(Long + 0.25f, Eaves - 0.22f, side * (Wide + 0.33f)),
                new Vector3(0f, Ridge - Eaves + 0.22f, -side * (Wide + 0.33f)), 4, 0.75f, Tones.Hex(0x6E5A4C));
        }

        shape.Block(new Vector3(Long, 2.12f, 0.19f), new Vector3(0.1f, 0.1f, 1.3f), Palette.Timber);
        shape.Board(new Vector3(-Long - 0.27f, Ridge + 0.04f, 0f), new Vector3(Long + 0.27f, Ridge + 0.04f, 0f), 0.22f, 0.08f,
            Palette.Timber);
        // The lantern's position repeats this x and z, so rope and lantern have to move together.
        shape.Board(new Vector3(-0.9f, Ridge, 0f), new Vector3(-0.9f, 2.25f, 0f), 0.02f, 0.02f, Palette.Rope);
        shape.BakeSky(new SkyRays { Count = 40, Reach = 3f, Ground = 0f, Least = 0.12f, Bounce = 0.6f, Inwards = 0.25f });
        shape.LightRoom(new Vector3(-Long, -0.5f, -Wide), new Vector3(Long, Ridge, Wide), 0.55f);

        const float DoorLow = -0.375f, DoorHigh = 0.75f, Thick = 0.06f;
        // About 33.7 degrees; the two roof slabs take it with opposite signs.
        float slope = MathF.Atan2(Ridge - Eaves, Wide) * 180f / MathF.PI;
        var slab = new Vector3((Long * 2f) + 0.5f, 0.1f, 2.2f);
        return
        [
            new Part("Shed", shape)
                .Has("Shelter", "center: [0, 1.65, 0], size: [4, 3, 3], sky: 0.7, eyeGain: 1.6")
                .Solid(new Vector3(-Long, -0.5f, Wide - Thick), new Vector3(Long, Eaves, Wide + Thick))
                .Solid(new Vector3(-Long, -0.5f, -Wide - Thick), new Vector3(Long, Eaves, -Wide + Thick))
                .Solid(new Vector3(-Long - Thick, -0.5f, -Wide), new Vector3(-Long + Thick, Ridge - 0.3f, Wide))
                .Solid(new Vector3(Long - Thick, -0.5f, -Wide), new Vector3(Long + Thick, Eaves, DoorLow))
                .Solid(new Vector3(Long - Thick, -0.5f, DoorHigh), new Vector3(Long + Thick, Eaves, Wide))
                .Solid(new Vector3(Long - Thick, 2.15f, DoorLow), new Vector3(Long + Thick, Ridge - 0.3f, DoorHigh))
                .Solid(new Vector3(0f, (Eaves + Ridge) / 2f, 0.85f), slab, new Vector3(slope, 0f, 0f))
                .Solid(new Vector3(0f, (Eaves + Ridge) / 2f, -0.85f), slab, new Vector3(-slope, 0f, 0f))
                .With(new Part("Lantern") { Template = "Props/Lantern", Position = new Vector3(-0.9f, 1.945f, 0f) }),
        ];

        // The height of the roof line at z, less 0.04: 3.16 below the ridge, and 2.285 for the
        // outermost boards, whose middle is at 1.3125.
        static float Top(float z) => Eaves + ((Ridge - Eaves) * (1f - (MathF.Abs(z) / Wide))) - 0.04f;
    }
}
