using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using System.Text;

namespace Emberwold.ContentBuilder;

/// <summary>Writes the tree of bones with arms and weapon on it. Each bone and each marked place has its name as id.</summary>
internal sealed class ArmsTemplate(
    string name, Rig rig, Func<string, IEnumerable<(string Name, Vector3 At, string Template)>> getPlaces, Func<string, string> getMesh)
{
    private readonly StringBuilder _text = new();

    public string Write()
    {
        _text.Append(CultureInfo.InvariantCulture, $$"""
            {
              name: "{{name}}", layer: "Weapon",
              components: [
                { $type: "Animator", controller: "{{HeldWeapon.Clips}}/{{name}}" },
                { $type: "SkinnedMeshRenderer", mesh: "{{ArmsBody.File}}", castsShadow: false },
              ],
              children: [

            """);
        WriteBone(0, "    ");
        return _text.Append("  ],\n}\n").ToString();
    }

    private static string Write(Vector3 at) => string.Create(CultureInfo.InvariantCulture, $"[{at.X:0.####}, {at.Y:0.####}, {at.Z:0.####}]");

    private void WriteBone(int bone, string indent)
    {
        int parent = rig.Parents[bone];
        string id = rig.Names[bone], mesh = getMesh(id);
        Vector3 place = rig.Positions[bone] - (parent < 0 ? Vector3.Zero : rig.Positions[parent]);
        _text.Append($"{indent}{{ id: \"{id}\", name: \"{id}\", layer: \"Weapon\", position: {Write(place)}");
        _text.Append(mesh == "" ? "" : $", components: [{{ $type: \"MeshRenderer\", mesh: \"{mesh}\", castsShadow: false }}]");
        _text.Append(", children: [\n");
        foreach ((string mark, Vector3 at, string template) in getPlaces(id))
        {
            string from = template == "" ? "" : $"template: \"{template}\", ";
            _text.Append($"{indent}  {{ {from}id: \"{mark}\", name: \"{mark}\", layer: \"Weapon\", position: {Write(at)} }},\n");
        }

        for (int child = bone + 1; child < rig.Count; child++)
        {
            if (rig.Parents[child] == bone)
            {
                WriteBone(child, indent + "  ");
            }
        }

        _text.Append($"{indent}] }},\n");
    }
}
