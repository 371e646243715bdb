using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Text;
using System.Threading.Tasks;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Items whose models, icons and templates are made together: when one of them changes, those of its family are made again.
/// Each model lies or stands round its own middle and has its real size.
/// </summary>
internal abstract class ItemFamily : IContentMaker
{
    /// <summary>How large one cell of the inventory is: in points of the picture, and in the interface's units.</summary>
    private const int Cell = 132;
    private const int CellUnits = 44;

    /// <summary>Thinner or lighter things would shake or fall through floors.</summary>
    internal const float LeastThickness = 0.03f;
    private const double LeastMass = 0.1;

    public IEnumerable<string> Sources => Tables.Select(ItemSource.GetFile);

    /// <summary>The files of the catalogue in which its items stand.</summary>
    protected abstract string[] Tables { get; }

    /// <summary>How each item is built, and how long its longest side is, in metres.</summary>
    protected abstract Dictionary<string, (float Length, Action<Shape> Build)> Models { get; }

    /// <summary>Where attachments show on an item that lies in a level, by its key and as it is built.</summary>
    protected virtual Dictionary<string, (string Attachment, Vector3 At)[]> Fittings => new();

    public bool Has(ItemSource item) => Models.ContainsKey(item.Key);

    public Shape MakeModel(ItemSource item) => MakeModel(item, out _);

    public void Make(ContentOutput output)
    {
        ItemSource[] items = Tables.SelectMany(table => ItemSource.ReadAll(output, table)).Where(Has).ToArray();
        Parallel.ForEach(items, item =>
        {
            Shape shape = MakeModel(item, out Matrix4x4 pose);
            output.Write($"Models/Items/{item.Key}.glb", ModelWriter.Write(item.Key, shape));
            output.Write($"Icons/{item.Key}.png", DrawIcon(item, shape));
            output.Write($"Items/Icons/{item.Key}.object", DescribeIcon(item));
            output.Write($"Items/Pickups/{item.Key}.object", DescribePickUp(item, shape, pose));
        });
    }

    /// <summary>Weapons are built with their muzzles to the right, and point to the left.</summary>
    private Shape MakeModel(ItemSource item, out Matrix4x4 pose)
    {
        (float length, Action<Shape> build) = Models[item.Key];
        var built = new Shape(item.Id);
        build(built);
        (Vector3 low, Vector3 high) = built.Measure();
        Vector3 size = high - low;
        float scale = length / MathF.Max(size.X, MathF.Max(size.Y, size.Z));
        float mirror = item.Table == ItemTables.Weapons ? -1f : 1f;
        pose = Matrix4x4.CreateTranslation((low + high) / -2f) * Matrix4x4.CreateScale(mirror * scale, scale, scale);
        return new Shape().Add(built, pose);
    }

    private static byte[] DrawIcon(ItemSource item, Shape shape)
    {
        int width = (int)item.Columns["IconColumn"] * Cell, height = (int)item.Columns["IconRow"] * Cell;
        (float turn, float tilt) = GetView(item);
        return Portrait.Draw(shape, width, height, turn, tilt).ToPng();
    }

    /// <summary>Weapons are turned less, or long ones would climb out of their row.</summary>
    private static (float Turn, float Tilt) GetView(ItemSource item) => item.Table == ItemTables.Weapons ? (16f, 7f) : (25f, 15f);

    /// <summary>The template of the item in a grid.</summary>
    private static string DescribeIcon(ItemSource item)
    {
        int width = (int)item.Columns["IconColumn"] * CellUnits, height = (int)item.Columns["IconRow"] * CellUnits;
        return $$"""
            {
              template: "Interface/ItemIcon",
              name: "{{item.Key}}",
              rect: { sizeDelta: [{{width}}, {{height}}] },
              inside: { picture: { components: [{ $type: "Image", sprite: "Icons/{{item.Key}}" }] } },
            }

            """;
    }

    /// <summary>
    /// The template of the item lying in a level. Who inspects it first sees it as on its icon, and reads on its card what it
    /// does in a minute, where that is less than one point a second.
    /// </summary>
    private string DescribePickUp(ItemSource item, Shape shape, Matrix4x4 pose)
    {
        // The view of the icon, as roll, pitch and yaw make it.
        (string rotation, string angle) = item.Table == ItemTables.Weapons
            ? ("[-6.7, 16.1, -1.9]", "5.5")
            : ("[-13.6, 25.8, -6.5]", "9");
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
                { $type: "ItemInspectorInitialParameters", initialRotation: {{rotation}}, fow: {{angle}} },{{EffectLines.Describe(item)}}{{string.Concat(item.Components.Select(static component => $"\n    {component},"))}}
              ],{{DescribeFittings(item, pose)}}
            }

            """);
    }

    /// <summary>Attachments look along z, as all that is held does.</summary>
    private string DescribeFittings(ItemSource item, Matrix4x4 pose)
    {
        if (!Fittings.TryGetValue(item.Key, out (string Attachment, Vector3 At)[]? fittings))
        {
            return "";
        }

        var text = new StringBuilder("\n  children: [");
        foreach ((string attachment, Vector3 built) in fittings)
        {
            Vector3 at = Vector3.Transform(built, pose);
            text.Append(CultureInfo.InvariantCulture, $$"""

                    {
                      name: "{{attachment}}", position: [{{at.X:0.000}}, {{at.Y:0.000}}, {{at.Z:0.000}}], rotation: [0, -90, 0], components: [
                        { $type: "MeshRenderer", mesh: "Models/Held/Attachments#{{attachment}}" },
                        { $type: "PickupAttachment", reference: "{{attachment}}" },
                      ],
                    },
                """);
        }

        return text.Append("\n  ],").ToString();
    }
}
