using System.Globalization;
using System.Numerics;
using System.Text;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Writes a template with the whole tree of bones as entities, each with its name as id: weapons and lamps are hung on them by
/// changing the template. Bodies that can be hit and fall have limbs.
/// </summary>
internal static class BoneTemplate
{
    /// <summary>Beside the animator and the shape there may be another component, as it is written in templates.</summary>
    public static string Write(
        string name, string mesh, string controller, Rig rig, LimbSet? limbs = null, float scale = 1f, string component = "")
    {
        var text = new StringBuilder();
        text.Append(CultureInfo.InvariantCulture, $"{{ id: \"body\", name: \"{name}\", ")
            .Append(CultureInfo.InvariantCulture, $"scale: [{scale:0.###}, {scale:0.###}, {scale:0.###}], components: [\n")
            .Append($"    {{ $type: \"Animator\", controller: \"{controller}\" }},\n")
            .Append($"    {{ $type: \"SkinnedMeshRenderer\", mesh: \"{mesh}\" }},\n")
            .Append(limbs is null ? "" : $"    {limbs.Root},\n")
            .Append(component == "" ? "" : $"    {component},\n")
            .Append("  ], children: [\n");
        WriteBone(text, rig, 0, "    ", limbs);
        return text.Append("  ] }\n").ToString();
    }

    private static void WriteBone(StringBuilder text, Rig rig, int bone, string indent, LimbSet? limbs)
    {
        int parent = rig.Parents[bone];
        Vector3 place = rig.Positions[bone] - (parent < 0 ? Vector3.Zero : rig.Positions[parent]);
        text.Append(CultureInfo.InvariantCulture,
            $"{indent}{{ id: \"{rig.Names[bone]}\", position: [{place.X:0.####}, {place.Y:0.####}, {place.Z:0.####}]");
        string components = limbs is null ? "" : string.Join(", ", limbs.Get(rig.Names[bone]));
        if (components != "")
        {
            text.Append($", layer: \"{limbs!.Layer}\", components: [{components}]");
        }

        bool hasChildren = false;
        for (int child = bone + 1; child < rig.Count; child++)
        {
            if (rig.Parents[child] == bone)
            {
                text.Append(hasChildren ? "" : ", children: [\n");
                hasChildren = true;
                WriteBone(text, rig, child, indent + "  ", limbs);
            }
        }

        text.Append(hasChildren ? indent + "] },\n" : " },\n");
    }
}
