using System;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Text;

namespace Emberwold.ContentBuilder;

/// <summary>Writes a prop as a model and a template that shows it, with its colliders.</summary>
public sealed class PropWriter(ContentOutput output)
{
    public void Write(string folder, Part prop)
    {
        string model = $"Models/{prop.Name}";
        Part[] seen = prop.WithAllBelow().Where(part => part.Shape is not null).ToArray();
        if (seen.Length > 0)
        {
            var writer = new ModelWriter();
            foreach (Part part in seen)
            {
                writer.Add(new ModelNode(part.FarShape is null ? part.Name : part.Name + "_LOD0",
                    part.Shape) { Until = part.FarFrom });
                if (part.FarShape is { } far)
                {
                    writer.Add(new ModelNode(part.Name + "_LOD1", far));
                }
            }

            output.Write(model + ".glb", writer.ToBytes());
        }

        var text = new StringBuilder();
        WriteEntity(text, prop, seen.Length > 1 ? model + "#" : model, 0);
        output.Write($"{folder}/{prop.Name}.object", text.Append('\n').ToString());
    }

    private static void WriteEntity(StringBuilder text, Part part, string model, int depth)
    {
        string indent = new(' ', depth * 2);
        text.Append(indent).Append("{ ");
        if (part.Template is not null)
        {
            text.Append($"template: \"{part.Template}\"");
        }

        if (part.Name.Length > 0)
        {
            text.Append(part.Template is null ? "" : ", ").Append($"id: \"{part.Name}\"");
        }

        if (part.Name.Length > 0 && part.Template is { } template && !part.Name.StartsWith(template[(template.LastIndexOf('/') + 1)..],
            StringComparison.Ordinal))
        {
            text.Append($", name: \"{part.Name}\"");
        }

        if (part.IsStatic && part.Template is null)
        {
            text.Append(", static: true");
        }

        if (part.Layer is not null)
        {
            text.Append($", layer: \"{part.Layer}\"");
        }

        if (part.Position != Vector3.Zero)
        {
            text.Append(", position: ").Append(Part.Write(part.Position));
        }

        if (part.Rotation is { } rotation)
        {
            text.Append(", rotation: ").Append(Part.Write(rotation));
        }
        else if (part.Yaw != 0f)
        {
            text.Append(CultureInfo.InvariantCulture, $", rotation: [0, {part.Yaw:0.##}, 0]");
        }

        if (part.Shape is not null || part.Components.Count > 0)
        {
            text.Append(", components: [\n");
            if (part.Shape is not null)
            {
                string mesh = model.EndsWith('#') ? model + part.Name : model;
                string shadow = part.CastsShadow ? "" : ", castsShadow: false";
                text.Append(indent).Append($"  {{ $type: \"MeshRenderer\", mesh: \"{mesh}\"{shadow} }},\n");
            }

            foreach (string component in part.Components.Concat(Matter.Describe(part)))
            {
                text.Append(indent).Append("  ").Append(component).Append(",\n");
            }

            text.Append(indent).Append(']');
        }

        if (part.Parts.Count > 0)
        {
            text.Append(", children: [\n");
            foreach (Part child in part.Parts)
            {
                WriteEntity(text, child, model, depth + 1);
                text.Append(",\n");
            }

            text.Append(indent).Append(']');
        }

        text.Append(" }");
    }
}
