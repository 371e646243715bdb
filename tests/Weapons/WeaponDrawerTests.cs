/*
 * Checks that a weapon under the weaponRoot of a WeaponDrawer is drawn over nearer things, by
 * comparing red with green in the middle of the drawn picture.
 */
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class WeaponDrawerTests
{
    [Fact]
    public void A_weapon_is_seen_in_the_wall_into_which_it_pokes()
    {
        using var content = new ShippedContent();
        using var world = new DrawnWorld();
        content.Write("Eye.object", """
            { components: [{ $type: "Camera", main: true }, { $type: "WeaponDrawer", weaponRoot: "#weapon" }],
              children: [{ id: "weapon", name: "Weapon" }] }
            """);
        Entity eye = Assets.Load<Entity>("Eye")!.Copy();
        Mesh cube = Shapes.MakeCube();
        Shapes.Add(cube, new Vector3(0f, 0f, 4f), Color.Green);
        MeshRenderer weapon = Shapes.Add(cube, new Vector3(0f, 0f, 4.2f), Color.Red);
        Assert.True(See().G > See().R);

        // The red cube stands at 4.2, behind the green one at 4, so only its place under the
        // weapon root can bring it to the front.
        weapon.Transform.SetParent(eye.FindInChildren("Weapon")!.Transform);
        Assert.True(See().R > See().G);
        weapon.ComponentEnabled = false;
        Assert.True(See().G > See().R);

        Color See() => DrawnWorld.Middle(world.Draw());
    }
}
