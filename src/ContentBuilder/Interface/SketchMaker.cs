/*
 * Draws one charcoal sketch on a scrap of paper and writes it out. DamGate lays down the paper
 * first and then sends nearly everything through its local Draw, which makes one uneven stroke
 * from two points and a width. The strokes share one Dice, taken in the order they are drawn, so
 * putting a new stroke in the middle can change the look of those after it.
 */
using System;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What people draw for the player while they talk: charcoal on a scrap of paper.</summary>
public sealed class SketchMaker : IContentMaker
{
    private static readonly Vector3 s_coal = Tones.Hex(0x33291F);

    public void Make(ContentOutput output) => output.WriteForged("Sketches/DamGate", DamGate());

    /// <summary>The gate in its frame, a wheel on either side of it, and what it holds back.</summary>
    private static Forge DamGate()
    {
        var forge = new Forge(120, 90, 19);
        var hand = new Dice(23);
        Vector2[] scrap =
        [
            new(3f, 5f), new(44f, 2f), new(82f, 4f), new(117f, 2f), new(115f, 47f),
            new(118f, 86f), new(70f, 88f), new(31f, 85f), new(4f, 88f), new(2f, 41f),
        ];
        Vector3 paper = Tones.Hex(0xDCCBA4);
        forge.Fill(scrap, paper);
        forge.Beat(scrap, 1f, paper, 0f, 40f, 0.025f);

        // Posts, beam and sill, drawn twice as somebody does who thinks.
        foreach (float post in (ReadOnlySpan<float>)[42f, 78f])
        {
            Draw(new(post, 20f), new(post, 76f), 1.8f);
            Draw(new(post + 2.5f, 21f), new(post + 2f, 75f), 1f);
        }

        Draw(new(36f, 22f), new(85f, 21f), 2f);
        Draw(new(38f, 76f), new(84f, 77f), 1.6f);
        // Boards lie at heights 41, 48, 55, 62 and 69, between the posts at 42 and 78, and rise by
        // 0.6 to the right so that they do not look ruled.
        for (int board = 0; board < 5; board++)
        {
            float height = 41f + (board * 7f);
            Draw(new(45f, height), new(77f, height + 0.6f), 1f);
        }

        foreach (float wheel in (ReadOnlySpan<float>)[25f, 96f])
        {
            var middle = new Vector2(wheel, 36f);
            Vector2[] rim = Forge.Disc(middle, 11f, 12);
            for (int i = 0; i < rim.Length; i++)
            {
                Draw(rim[i], rim[(i + 1) % rim.Length], 1.5f);
            }

            // Of the 12 rim points, numbers 0, 3, 6 and 9 get a spoke, a quarter turn apart.
            foreach (Vector2 end in rim.Where((_, i) => i % 3 == 0))
            {
                Draw(middle, end, 1f);
            }

            // Starts 12 below the middle, one unit clear of the rim at 11, and ends level with the
            // foot of the posts at 76.
            Draw(middle + new Vector2(0f, 12f), new(wheel, 76f), 1.3f);
        }

        // The river above the gate.
        for (int wave = 0; wave < 5; wave++)
        {
            float start = 46f + (wave * 6f);
            Draw(new(start, 33f), new(start + 3f, 30.5f), 1f);
            Draw(new(start + 3f, 30.5f), new(start + 6f, 33f), 1f);
        }

        return forge;

        // Lays a faint, bent diamond under a darker straight core of half its width. For width
        // 1.8, the diamond reaches 0.9 to each side of its bend and the core 0.45. The diamond
        // also runs one unit past both ends, which gives the stroke its points. The two ends must
        // differ, as a stroke without length has no direction to normalize.
        void Draw(Vector2 from, Vector2 to, float width)
        {
            Vector2 bend = ((from + to) / 2f) + new Vector2(hand.Range(-0.5f, 0.5f), hand.Range(-0.5f, 0.5f));
            Vector2 way = Vector2.Normalize(to - from), side = new Vector2(-way.Y, way.X) * (width * 0.5f);
            forge.Fill([from - way, bend + side, to + way, bend - side], s_coal, 0.55f);
            forge.Fill([from + (side * 0.5f), to + (side * 0.5f), to - (side * 0.5f), from - (side * 0.5f)], s_coal, 0.75f);
        }
    }
}
