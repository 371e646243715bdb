/*
 * Checks which meshes the underground pass draws and with which shader. A room, furniture inside
 * it and a tree outside are built from the same cube, and the pass is written down again after
 * each change, so its list of commands shows the scene as it stands then.
 */
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class UndergroundTests
{
    [Fact]
    public void Rooms_and_furniture_are_drawn_once_more_each_in_its_own_way()
    {
        using var content = new ShippedContent();
        using var test = new TestWorld();
        Mesh cube = Shapes.MakeCube();
        Entity room = Add("Wall", null);
        room.Add<Underground>();
        Add("Picture of the day", room).Add<IgnoreOnUndergroundRendering>();
        // A renderer without a mesh must be passed over and not end in a command.
        Add("Nothing", room).Get<MeshRenderer>()!.Mesh = null;
        content.Write("Furniture.object", "{ components: [{ $type: \"Underground\", isFurniture: true }] }");
        // The furniture hangs under the room but has an Underground of its own, which decides the
        // shader for the table and the chair.
        Entity furniture = Assets.Load<Entity>("Furniture")!.Copy();
        furniture.Transform.SetParent(room.Transform);
        Add("Table", furniture);
        Add("Chair", furniture);
        Add("Tree", null);
        UndergroundRenderer.CustomRenderPass.Init();
        var pass = new UndergroundRenderer.CustomRenderPass();

        Assert.Equal(["Wall Underground", "Table UndergroundFurniture", "Chair UndergroundFurniture"], List());
        furniture.SetActive(false);
        Assert.Equal(["Wall Underground"], List());
        room.Get<Underground>()!.ComponentEnabled = false;
        Assert.Empty(List());

        // Gives the entity's name and the part of the shader's name after the first slash, in the
        // order of the commands.
        string[] List() => [.. pass.WriteDown().Commands.ToArray().Select(
            command => $"{command.Renderer!.Entity.Name} {command.Material!.ShaderName.Split('/')[1]}")];

        Entity Add(string name, Entity? parent)
        {
            var entity = new Entity(name, parent);
            entity.Add<MeshRenderer>().Mesh = cube;
            return entity;
        }
    }
}
