/*
 * Builds one clump of twelve blades, each a single triangle rooted 0.1 below the ground and
 * leaning away from the middle.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What grows at the edge of still water.</summary>
internal sealed class Reeds : PropFamily
{
    protected override Part[] MakeAll()
    {
        var shape = new Shape(4) { Variety = 0.1f, Sway = 0.3f };
        Vector3 green = Tones.Hex(0x8C8550);
        for (int i = 0; i < 12; i++)
        {
            float angle = shape.Dice.Range(0f, MathF.Tau), reach = shape.Dice.Range(0f, 0.3f),
                height = shape.Dice.Range(0.8f, 1.5f);
            var foot = new Vector3(MathF.Cos(angle) * reach, -0.1f, MathF.Sin(angle) * reach);
            // Three times the angle turns a blade's width apart from its lean, so the blades show
            // different faces; with 0.05 to either side, each is 0.1 wide at the foot.
            Vector3 side = new Vector3(MathF.Sin(angle * 3f), 0f, MathF.Cos(angle * 3f)) * 0.05f;
            shape.Triangle(foot - side, foot + side, foot
                + new Vector3(MathF.Cos(angle) * 0.25f, height, MathF.Sin(angle) * 0.25f), green * 0.55f, green * 0.55f,
                green * 1.1f);
        }

        return [new Part("Reeds", shape)];
    }
}
