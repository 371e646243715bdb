/*
 * Checks by the pixels of drawn frames how billboards and marks cover, shine, follow and fade, and
 * by the corners in MarkList where a wide mark comes to lie. The picture tests put a camera with a
 * red background at the origin, so the red that is left tells how much is covered; Middle or a
 * single pixel reads it. The tests of wide marks build their ground from bare colliders with
 * AddBox and need no camera. Content is opened before the world in each test, so it is disposed
 * after it.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class SpriteTests
{
    private static readonly Billboard s_smoke = new()
    {
        Place = new Vector3(0f, 0f, 4f), Width = 3f, Color = new Vector4(0f, 0f, 0f, 1f), Look = ParticleLook.Mote, Hides = 1f,
    };

    [Fact]
    public void What_hides_covers_what_lies_behind_and_what_shines_adds_to_it()
    {
        using var content = new ShippedContent();
        using var world = new DrawnWorld();
        Shapes.AddCamera(Vector3.Zero).BackgroundColor = Color.Red;
        BillboardList sprites = world.Drawing.Billboards;
        // Nearer than the smoke by one metre, and with Hides at 0 it takes nothing from what is
        // behind it.
        Billboard light = s_smoke with { Place = new Vector3(0f, 0f, 3f), Color = new Vector4(0f, 1f, 0f, 1f), Glow = 3f, Hides = 0f };
        Assert.Equal(Color.Red, Middle(world.Draw()));

        sprites.Add(s_smoke);
        Assert.InRange(Middle(world.Draw()).R, 0f, 0.2f);

        // The list is emptied by each frame, so the light is alone here: green is added while the
        // red behind it stays.
        sprites.Add(light);
        Color both = Middle(world.Draw());
        Assert.True(both is { R: > 0.95f, G: > 0.5f }, $"{both}");

        // However they were added, the farther one is drawn first.
        sprites.Add(light);
        // The smoke at 4 m must go before the light at 3 m. Drawn in the order of adding, the
        // smoke would cover the green as well as the red.
        sprites.Add(s_smoke);
        both = Middle(world.Draw());
        Assert.True(both is { R: < 0.5f, G: > 0.5f }, $"{both}");
        Assert.Equal(Color.Red, Middle(world.Draw()));
    }

    [Fact]
    public void A_camera_that_draws_between_frames_sees_the_sprites_of_the_last_one()
    {
        using var content = new ShippedContent();
        using var world = new DrawnWorld();
        Shapes.AddCamera(Vector3.Zero);
        Camera other = Shapes.AddCamera(Vector3.Zero, order: 1);
        other.BackgroundColor = Color.Red;
        other.Target = new RenderTexture(32, 32);
        world.Drawing.Billboards.Add(s_smoke);
        world.Draw();
        // This one belongs to the next frame. Rendering by hand must still show the smoke of the
        // frame before, so the middle stays dark.
        world.Drawing.Billboards.Add(default);
        other.Render();
        Assert.InRange(DrawnWorld.Pixel(other.Target, 16, 16).R, 0f, 0.2f);
    }

    [Fact]
    public void Marks_follow_what_they_lie_on_fade_and_go_with_it()
    {
        using var content = new ShippedContent();
        using var world = new DrawnWorld();
        Shapes.AddCamera(Vector3.Zero).BackgroundColor = Color.Red;
        MarkList marks = world.Drawing.Marks;
        var soot = new MarkKind { looks = [MarkLook.Moss], color = Color.Black, radius = new Vector2(1.5f), life = 0.5f };
        Transform wall = new Entity("Wall").Transform;
        world.Draw();
        // The wall stands at the origin now, so the mark keeps a distance of 5 m to it in x and
        // lies outside the pixels that Middle reads.
        marks.Add(soot, new Vector3(5f, 0f, 4f), -Vector3.UnitZ, wall);
        Assert.Equal(Color.Red, Middle(world.Draw()));

        // Moving the wall by -5 carries the mark from x = 5 to x = 0, in front of the camera.
        wall.Position = new Vector3(-5f, 0f, 0f);
        Assert.InRange(Middle(world.Draw()).R, 0f, 0.6f);

        for (int i = 0; i < 30; i++)
        {
            world.Draw();
        }

        Assert.Equal(Color.Red, Middle(world.Draw()));

        // The wall is still at x = -5, but the place is given in the world, so this mark is in the
        // middle at once.
        marks.Add(soot, new Vector3(0f, 0f, 4f), -Vector3.UnitZ, wall);
        Assert.InRange(Middle(world.Draw()).R, 0f, 0.6f);
        Objects.Destroy(wall.Entity);
        world.Draw();
        Assert.Equal(Color.Red, Middle(world.Draw()));
    }

    /// <summary>A slope from the west ends at a brink; a crate, a wall and somebody stand on it.</summary>
    [Fact]
    public void A_wide_mark_lies_on_the_ground_alone()
    {
        using var content = new ShippedContent();
        using var world = new DrawnWorld();
        const float Slope = 0.3f, Brink = 1.43f;
        float angle = MathF.Atan(Slope);
        // The top has to follow y = 0.3 x. The centre therefore lies below that line by half the
        // thickness, measured upright: 0.5 / cos(angle). The eastern top edge is then at -8 + 10
        // cos(angle) - 0.5 sin(angle), about 1.43, which is Brink.
        AddBox(new Vector3(-8f, (-8f * Slope) - (0.5f / MathF.Cos(angle)), 0f), new Vector3(20f, 1f, 20f))
            .Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
        AddBox(new Vector3(0f, 0.4f, 1.1f), new Vector3(0.9f));
        AddBox(new Vector3(-1.8f, 1f, 0f), new Vector3(0.2f, 5f, 8f));
        AddBox(new Vector3(0f, 0.9f, -1f), new Vector3(0.5f, 1.8f, 0.5f)).Add<RigidBody>().IsKinematic = true;
        world.Draw();
        MarkList marks = world.Drawing.Marks;
        var soot = new MarkKind { looks = [MarkLook.Scorch], radius = new Vector2(3f), pieces = 8 };
        marks.Add(soot, new Vector3(0f, 0.1f, 0f), Vector3.UnitY);
        float east = 0f;
        foreach (MarkCorner corner in marks.Corners[..(marks.FadingCount * 4)])
        {
            // Each piece has four corners. One on top of the crate, at 0.85 m, would be far above
            // the slope and fail here.
            Assert.InRange(corner.Place.Y - (corner.Place.X * Slope), 0f, 0.03f);
            east = MathF.Max(east, corner.Place.X);
        }

        // The radius of 3 would reach past the brink, so the mark must be cut there, yet come
        // within 0.1 of it. Without corners east stays 0 and fails, too.
        Assert.InRange(east, Brink - 0.1f, Brink + 0.02f);
    }

    [Fact]
    public void A_wide_mark_on_a_low_step_covers_that_and_hangs_over_no_edge()
    {
        using var content = new ShippedContent();
        using var world = new DrawnWorld();
        const float Top = 0.1f;
        AddBox(new Vector3(0f, -0.5f, 0f), new Vector3(20f, 1f, 20f));
        // The step is 0.2 high around y = 0, so its top is at 0.1, and its edges are at x = 1.05
        // and z = 0.21 to both sides.
        AddBox(new Vector3(0f, 0f, 0f), new Vector3(2.1f, Top * 2f, 0.42f));
        world.Draw();
        MarkList marks = world.Drawing.Marks;
        var soot = new MarkKind { looks = [MarkLook.Scorch], radius = new Vector2(3f), turn = Vector2.Zero, pieces = 8 };
        marks.Add(soot, new Vector3(0f, Top, 0f), Vector3.UnitY);
        float widest = 0f;
        foreach (MarkCorner corner in marks.Corners[..(marks.FadingCount * 4)])
        {
            Assert.InRange(corner.Place.Y, Top, Top + 0.03f);
            Assert.InRange(MathF.Abs(corner.Place.Z), 0f, 0.22f);
            // Counts corners near the long edges alone, so a mark that narrows towards its ends,
            // or has no corners, doesn't pass.
            widest = MathF.Abs(corner.Place.Z) > 0.15f ? MathF.Max(widest, MathF.Abs(corner.Place.X)) : widest;
        }

        Assert.InRange(widest, 0.8f, 1.06f);
    }

    private static Entity AddBox(Vector3 place, Vector3 size)
    {
        var box = new Entity("Box") { Transform = { Position = place } };
        box.Add<BoxCollider>().Size = size;
        return box;
    }

    /// <summary>The mean of some pixels, since pictures have facets and gaps.</summary>
    private static Color Middle(Texture picture)
    {
        Vector4 sum = Vector4.Zero;
        for (int i = 0; i < 100; i++)
        {
            // Takes every second pixel of a square, 10 by 10, from 10 before the centre to 8
            // behind it. For i = 37 that is column 7 and row 3: x = 160 - 10 + 14 = 164, y = 90 -
            // 10 + 6 = 86.
            int x = (DrawnWorld.Width / 2) - 10 + (i % 10 * 2), y = (DrawnWorld.Height / 2) - 10 + (i / 10 * 2);
            sum += DrawnWorld.Pixel(picture, x, y).ToVector();
        }

        return Color.FromVector(sum / 100f);
    }
}
