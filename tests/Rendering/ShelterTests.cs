using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public class ShelterTests
{
    [Fact]
    public void A_room_takes_the_sky_from_what_is_in_it_wherever_the_room_comes_to_life()
    {
        using var content = new TestContent();
        content.Write("Room.object", "{ components: [{ $type: \"Shelter\", center: [0, 1.5, 0], size: [6, 3, 4], sky: 0.25 }] }");
        using var test = new TestWorld();
        var mesh = new Mesh([default, default, default], [0, 1, 2]);
        MeshRenderer Show(float x)
        {
            var thing = new Entity("Thing").Add<MeshRenderer>();
            thing.Transform.Position = new Vector3(x, 0f, 20f);
            thing.Mesh = mesh;
            return thing;
        }

        MeshRenderer inside = Show(1f), outside = Show(4f);
        test.Run();
        Assets.Load<Entity>("Room")!.Copy(new Vector3(0f, 0f, 20f), Quaternion.Identity);
        new Entity("Camera").Add<Camera>();
        test.Run();
        Assert.Equal(-0.75f, inside.Group!.Instances[inside.PlaceInGroup].Tint.W, 3);
        Assert.Equal(0f, outside.Group!.Instances[outside.PlaceInGroup].Tint.W);

        outside.Transform.Position = new Vector3(-1f, 0f, 20f);
        test.Run();
        Assert.Equal(-0.75f, outside.Group.Instances[outside.PlaceInGroup].Tint.W, 3);
    }
}
