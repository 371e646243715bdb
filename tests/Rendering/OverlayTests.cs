/*
 * Draws an overlay of two overlapping squares and checks single pixels for order, place and
 * removal. AddOverlay has the world call TwoSquares.Draw for each picture until RemoveOverlay.
 */
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public class OverlayTests
{
    [Fact]
    public void Later_shapes_are_drawn_over_earlier_ones_until_the_overlay_goes()
    {
        using var world = new DrawnWorld();
        var overlay = new TwoSquares();
        world.Drawing.AddOverlay(overlay);
        Texture picture = world.Draw();

        // Overlay y counts up from the bottom and pixel rows count down from the top, hence Height
        // - 5. Red covers 0 to 20 and blue 10 to 30, so 5 is red alone, 15 lies in both and shows
        // the later blue, and 35 is outside.
        Assert.Equal(Color.Red, DrawnWorld.Pixel(picture, 5, DrawnWorld.Height - 5));
        Assert.Equal(Color.Blue, DrawnWorld.Pixel(picture, 15, DrawnWorld.Height - 15));
        Assert.Equal(Color.Black, DrawnWorld.Pixel(picture, 35, DrawnWorld.Height - 35));

        world.Drawing.RemoveOverlay(overlay);
        Assert.Equal(Color.Black, DrawnWorld.Pixel(world.Draw(), 5, DrawnWorld.Height - 5));
    }

    /// <summary>A red square, and a blue one over its upper right quarter.</summary>
    private sealed class TwoSquares : IOverlay
    {
        public void Draw(OverlayPainter painter)
        {
            // Red sits in the lowest byte of the colour and blue in the third.
            Add(painter, 0f, 0xFF0000FF);
            Add(painter, 10f, 0xFFFF0000);
        }

        private static void Add(OverlayPainter painter, float from, uint color)
        {
            painter.Add(
                null,
                [
                    new OverlayCorner(new Vector3(from, from, 0f), Vector2.Zero, color),
                    new OverlayCorner(new Vector3(from, from + 20f, 0f), Vector2.Zero, color),
                    new OverlayCorner(new Vector3(from + 20f, from + 20f, 0f), Vector2.Zero, color),
                    new OverlayCorner(new Vector3(from + 20f, from, 0f), Vector2.Zero, color),
                ],
                [0, 1, 2, 0, 2, 3]);
        }
    }
}
