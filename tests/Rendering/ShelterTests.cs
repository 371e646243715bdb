/*
 * Checks what a Shelter does to things inside it, to how far they are seen and to the eye of a
 * camera. Rooms come from small objects written by the test, houses from the shipped content. The
 * first two tests read the renderers' values after a Run, the last one reads pixels of a render
 * texture over many frames.
 */
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public class ShelterTests
{
    [Fact]
    public void A_room_takes_the_sky_and_colours_from_what_is_in_it_wherever_the_room_comes_to_life()
    {
        using var content = new TestContent();
        content.Write("Room.object", "{ components: [{ $type: \"Shelter\", center: [0, 1.5, 0], size: [6, 3, 4], sky: 0.25, color: [1, 0.5, 0.5] }] }");
        using var test = new TestWorld();
        // All three corners lie at one point. The mesh only has to give the renderers a place in a
        // group, where their tint can be read.
        var mesh = new Mesh([default, default, default], [0, 1, 2]);
        MeshRenderer Show(float x)
        {
            var thing = new Entity("Thing").Add<MeshRenderer>();
            thing.Transform.Position = new Vector3(x, 0f, 20f);
            thing.Mesh = mesh;
            return thing;
        }

        MeshRenderer inside = Show(1f), outside = Show(4f);
        // Runs before the room exists, so the room has to reach things that are already there.
        // Copied to z = 20 it spans x from -3 to 3, with 1 inside and 4 outside.
        test.Run();
        Assets.Load<Entity>("Room")!.Copy(new Vector3(0f, 0f, 20f), Quaternion.Identity);
        new Entity("Camera").Add<Camera>();
        test.Run();
        // The colour arrives squared, 0.5 * 0.5 = 0.25, and W is the share of sky minus one, 0.25
        // - 1 = -0.75. Zero therefore means the open sky.
        Assert.Equal(new Vector4(1f, 0.25f, 0.25f, -0.75f), inside.Group!.Instances[inside.PlaceInGroup].Tint);
        Assert.Equal(0f, outside.Group!.Instances[outside.PlaceInGroup].Tint.W);

        outside.Transform.Position = new Vector3(-1f, 0f, 20f);
        test.Run();
        Assert.Equal(-0.75f, outside.Group.Instances[outside.PlaceInGroup].Tint.W, 3);
    }

    [Theory]
    [InlineData("Farmhouse", "FrontDoor")]
    [InlineData("YellowHouse", "HouseDoor")]
    public void The_door_of_a_house_is_seen_from_any_distance_and_what_stands_behind_it_is_not(string name, string door)
    {
        using var test = new ShippedWorld();
        Assets.Load<Entity>($"Props/{name}")!.Copy();
        Entity doorway = Objects.FindByName(door)!;
        Entity behind = Assets.Load<Entity>("Props/Crate")!.Copy();
        // One metre behind the door in the door's own space, wherever the house has put it.
        behind.Transform.Position = doorway.Transform.PointToWorld(new Vector3(0f, 0f, -1f));
        new Entity("Camera").Add<Camera>();
        test.Run();
        // The largest float means that no distance hides the door.
        Assert.All(doorway.GetAllInChildren<MeshRenderer>(), static part => Assert.Equal(float.MaxValue, part.Farthest));
        Assert.All(behind.GetAllInChildren<MeshRenderer>(), static part => Assert.InRange(part.Farthest, 1f, 60f));
    }

    [Fact]
    public void Who_walks_into_a_room_sees_better_after_a_moment_also_in_a_picture_that_is_drawn_smaller()
    {
        using var content = new TestContent();
        content.Write("Room.object", "{ components: [{ $type: \"Shelter\", center: [0, 2, 0], size: [6, 3, 4], eyeGain: 1.8 }] }");
        using var world = new DrawnWorld();
        Assets.Load<Entity>("Room")!.Copy(Vector3.Zero, Quaternion.Identity);
        MeshRenderer floor = new Entity("Floor").Add<MeshRenderer>();
        floor.Mesh = Shapes.MakeCube();
        floor.Transform.LocalScale = new Vector3(40f, 1f, 40f);
        // The room spans z from -2 to 2, so -2.5 is outside and -0.5 inside. The same flat floor
        // lies below both, so only the eye can change the picture.
        Camera camera = Shapes.AddCamera(new Vector3(0f, 2f, -2.5f));
        camera.Transform.EulerAngles = new Vector3(90f, 0f, 0f);
        camera.Target = new RenderTexture(64, 64);
        float See(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                world.Draw();
            }

            // The first byte of the pixel in row 32 and column 32, four bytes to a pixel.
            return camera.Target!.Pixels[((32 * 64) + 32) * 4];
        }

        float outside = See(2);
        camera.Transform.Position = new Vector3(0f, 2f, -0.5f);
        Assert.InRange(See(1), outside, outside * 1.05f);
        float inside = See(200);
        // Staying below 250 shows that the pixel hasn't run into the limit of 255, which would
        // hide the real gain.
        Assert.InRange(inside, outside * 1.15f, 250f);
        camera.Transform.Position = new Vector3(0f, 2f, -2.5f);
        Assert.InRange(See(1), inside * 0.95f, inside);
        Assert.Equal(outside, See(200), 2f);
    }
}
