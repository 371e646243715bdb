using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using System.Threading.Tasks;

namespace Emberwold.ContentBuilder;

/// <summary>Makes the model, the icon and the templates of every item of the catalogue.</summary>
public sealed class ItemArtMaker : IContentMaker
{
    /// <summary>How large one cell of the inventory is: in points of the picture, and in the interface's units.</summary>
    private const int Cell = 132;
    private const int CellUnits = 44;

    /// <summary>Thinner or lighter things would shake or fall through floors.</summary>
    internal const float LeastThickness = 0.03f;
    private const double LeastMass = 0.1;

    public string Name => "ItemArt";

    public IEnumerable<string> Sources => ItemSource.Everything;

    public void Make(ContentOutput output)
    {
        List<ItemSource> items = ItemSource.ReadAll(output.ProjectRoot);
        var files = new (byte[] Model, byte[] Picture, string PickUp)[items.Count];
        Parallel.For(0, items.Count, i =>
        {
            Shape shape = ItemModels.Make(items[i]);
            files[i] = (ModelWriter.Write(items[i].Key, shape), DrawIcon(items[i], shape), DescribePickUp(items[i], shape));
        });
        for (int i = 0; i < items.Count; i++)
        {
            output.Write($"Models/Items/{items[i].Key}.glb", files[i].Model);
            output.Write($"Icons/{items[i].Key}.png", files[i].Picture);
            output.Write($"Items/Icons/{items[i].Key}.object", DescribeIcon(items[i]));
            output.Write($"Items/Pickups/{items[i].Key}.object", files[i].PickUp);
        }
    }

    /// <summary>Weapons are turned less, or long ones would climb out of their row.</summary>
    private static byte[] DrawIcon(ItemSource item, Shape shape)
    {
        int width = (int)item.Columns["IconColumn"] * Cell, height = (int)item.Columns["IconRow"] * Cell;
        Picture icon = item.Table == ItemTables.Weapons
            ? Portrait.Draw(shape, width, height, turn: 16f, tilt: 7f)
            : Portrait.Draw(shape, width, height);
        return icon.ToPng();
    }

    /// <summary>
    /// The template of the item in a grid. Highlights lie behind it and shine through its plate. The plate is no image, because
    /// whoever wants the item's picture takes the first image.
    /// </summary>
    private static string DescribeIcon(ItemSource item)
    {
        int width = (int)item.Columns["IconColumn"] * CellUnits, height = (int)item.Columns["IconRow"] * CellUnits;
        return $$"""
            {
              name: "{{item.Key}}",
              rect: { sizeDelta: [{{width}}, {{height}}] },
              children: [
                {
                  name: "Plate",
                  rect: { anchorMin: [0, 0], anchorMax: [1, 1], sizeDelta: [-2, -2] },
                  components: [ { $type: "RawImage", color: "#33434A85" } ],
                },
                {
                  name: "Picture",
                  rect: { anchorMin: [0, 0], anchorMax: [1, 1], sizeDelta: [0, 0] },
                  components: [ { $type: "Image", sprite: "Icons/{{item.Key}}", keepsAspect: true, catchesPointer: false } ],
                },
              ],
            }

            """;
    }

    /// <summary>The template of the item lying in a level.</summary>
    private static string DescribePickUp(ItemSource item, Shape shape)
    {
        (Vector3 low, Vector3 high) = shape.Measure();
        Vector3 size = Vector3.Max(high - low, new Vector3(LeastThickness));
        double mass = Math.Max(LeastMass, (double)item.Columns["Weight"]);
        return string.Create(CultureInfo.InvariantCulture, $$"""
            {
              name: "{{item.Key}}",
              layer: "Pickup",
              components: [
                { $type: "PickUpItem" },
                { $type: "MeshRenderer", mesh: "Models/Items/{{item.Key}}" },
                { $type: "BoxCollider", size: [{{size.X:0.000}}, {{size.Y:0.000}}, {{size.Z:0.000}}] },
                { $type: "RigidBody", mass: {{mass:0.00}} },
              ],
            }

            """);
    }
}
