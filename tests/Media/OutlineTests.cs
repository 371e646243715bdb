/*
 * Checks the halo that an Outliner on a camera draws round objects with an Outlinable. Two tests
 * run frames and read the draw commands in the outliner's buffer, which is empty while there is
 * nothing to outline. The third draws a real scene and looks at single pixels, to see on which
 * side of a wall the halo lies. The shipped content is opened first and held until the test ends.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class OutlineTests : IDisposable
{
    private readonly ShippedContent _content = new();

    [Fact]
    public void The_halo_is_made_in_small_pictures_by_as_many_steps_as_were_asked_for()
    {
        using var test = new TestWorld();
        Outliner outliner = AddOutliner(new RenderTexture(1920, 1080));
        MeshRenderer cube = Shapes.Add(Shapes.MakeCube(), new Vector3(0f, 0f, 4f), Color.White);
        test.Run(2);
        Assert.Equal(0, outliner.Buffer.Commands.Length);

        Outlinable outlinable = cube.Entity.Add<Outlinable>();
        test.Run(2);
        DrawCommand[] commands = outliner.Buffer.Commands.ToArray();
        Assert.Equal((4, 6), (CountSteps(commands, 1), CountSteps(commands, 0)));
        // The pictures measure a quarter of the target each way: 1920 / 4 is 480 and 1080 / 4 is
        // 270.
        Assert.Equal(2, commands.Count(command => command is { Kind: DrawCommandKind.TakeTemporary, Width: 480, Height: 270 }));
        // Kept from the state without a mask, so that the mask can be shown to add exactly one
        // draw.
        int plain = commands.Count(command => command.Kind == DrawCommandKind.Draw);

        // A mask goes before the silhouette.
        outlinable.Mask = Outlinable.OutlineMask.Front;
        test.Run();
        commands = [.. outliner.Buffer.Commands.ToArray().Where(command => command.Kind == DrawCommandKind.Draw)];
        Assert.Equal(plain + 1, commands.Length);
        Assert.Equal(
            (outlinable.MaskMaterial, outlinable.OutlineMaterial), (commands[0].Material, commands[1].Material));

        outliner.ComponentEnabled = false;
        // No frame is run in between: disabling must empty the buffer at once.
        Assert.Equal(0, outliner.Buffer.Commands.Length);
    }

    [Fact]
    public void What_is_out_of_sight_or_switched_off_has_none_until_both_are_over()
    {
        using var test = new TestWorld();
        Outliner outliner = AddOutliner(new RenderTexture(64, 64));
        Outlinable outlinable = Shapes.Add(Shapes.MakeCube(), new Vector3(0f, 0f, 4f), Color.White).Entity.Add<Outlinable>();
        // The rows walk from shown to hidden, then to hidden and disabled. In the fourth the cube
        // is in sight again but still disabled, so coming back into view alone must not bring the
        // halo back.
        foreach ((bool isOn, float z, bool isShown) in (ReadOnlySpan<(bool, float, bool)>)
            [(true, 4f, true), (true, -4f, false), (false, -4f, false), (false, 4f, false), (true, 4f, true)])
        {
            outlinable.ComponentEnabled = isOn;
            outlinable.Transform.Position = new Vector3(0f, 0f, z);
            test.Run(4);
            Assert.Equal(isShown, outliner.Buffer.Commands.Length > 0);
        }
    }

    [Theory]
    [InlineData(Outlinable.OutlineMask.None, true, true)]
    [InlineData(Outlinable.OutlineMask.Front, true, false)]
    [InlineData(Outlinable.OutlineMask.Back, false, true)]
    public void A_halo_lies_round_what_is_seen_or_hidden_or_all(Outlinable.OutlineMask mask, bool isRoundSeen, bool isRoundHidden)
    {
        using var world = new DrawnWorld();
        Camera camera = Shapes.AddCamera(Vector3.Zero);
        // Smoothed edges would mix the colours of neighbouring pixels and blur the limits used
        // below.
        camera.SmoothsEdges = false;
        camera.Entity.Add<Outliner>();
        Mesh cube = Shapes.MakeCube();

        // A long bar, whose right half is behind a wall.
        MeshRenderer bar = Shapes.Add(cube, new Vector3(0f, 0f, 6f), Color.Blue);
        bar.Transform.LocalScale = new Vector3(5f, 0.8f, 0.8f);
        // This wall covers x from 0 to 4 at z 4, in front of the bar, which reaches from -2.5 to
        // 2.5. So -1.5 is seen and 1.5 is hidden.
        Shapes.Add(cube, new Vector3(2f, 0f, 4f), Color.Black).Transform.LocalScale = new Vector3(4f, 5f, 0.1f);
        Outlinable outlinable = bar.Entity.Add<Outlinable>();
        outlinable.Mask = mask;
        world.Draw();
        Texture picture = world.Draw();

        Assert.Equal((isRoundSeen, isRoundHidden), (IsGreen(-1.5f), IsGreen(1.5f)));

        // The body itself is free of it, and so is what is far away.
        Vector3 middle = camera.WorldToScreen(new Vector3(-1.5f, 0f, 5.6f));
        // WorldToScreen counts y from the bottom and Pixel counts rows from the top, hence Height
        // - 1 - y.
        Assert.True(DrawnWorld.Pixel(picture, (int)middle.X, DrawnWorld.Height - 1 - (int)middle.Y).G < 0.3f);
        Assert.Equal(0f, DrawnWorld.Pixel(picture, 20, 10).G, 0.02f);

        bool IsGreen(float x)
        {
            // This is a point on the upper front edge of the bar: half of 0.8 above the middle and
            // half of 0.8 in front of z 6. The pixel is read 4 rows higher, just outside the body.
            Vector3 at = camera.WorldToScreen(new Vector3(x, 0.4f, 5.6f));
            return DrawnWorld.Pixel(picture, (int)at.X, DrawnWorld.Height - 1 - (int)at.Y - 4).G > 0.4f;
        }
    }

    public void Dispose() => _content.Dispose();

    private static Outliner AddOutliner(RenderTexture target)
    {
        Camera camera = Shapes.AddCamera(Vector3.Zero);
        camera.Target = target;
        return camera.Entity.Add<Outliner>();
    }

    /// <summary>
    /// The pattern rules out a null material before its shader name is read. Blits by other
    /// shaders, or in the other pass, aren't counted.
    /// </summary>
    private static int CountSteps(DrawCommand[] commands, int pass) => commands.Count(command =>
        command is { Kind: DrawCommandKind.Blit, Material: not null } && command.Material.ShaderName == "Shaders/OutlineSpread"
        && command.Pass == pass);
}
