using System.Linq;

namespace Emberwold.ContentBuilder;

/// <summary>Writes a person's shape on the bones that all people share, and a template for it.</summary>
internal static class PersonWriter
{
    /// <summary>The metres for which the bones are made.</summary>
    private const float RigHeight = 1.8f;

    /// <summary>Of faces that are near. With less, low light cuts them into stripes.</summary>
    private const float Softness = 0.65f;

    private const string Life = "{ $type: \"HeldFeet\", ground: [\"Default\", \"MovingPlatform\"] }, { $type: \"PersonFace\" }";

    /// <summary>From these distances on, in metres, the next simpler shape is drawn.</summary>
    private static readonly float[] s_until = [6f, 13f, 0f];

    public static void Write(ContentOutput output, string name, PersonLook look)
    {
        (Rig rig, Shape[] levels) = MakeBody(name, look);
        var model = new RigWriter(rig);
        for (int level = 0; level < levels.Length; level++)
        {
            model.Add($"Body_LOD{level}", levels[level], s_until[level], s_until[level] > 0f ? Softness : 0f);
        }

        output.Write($"People/{name}.glb", model.ToBytes());
        output.Write($"People/{name}.object", BoneTemplate.Write(
            name, $"People/{name}", "Motion/Person", rig, PersonLimbs.Make(rig), look.Height / RigHeight, Life));
    }

    /// <summary>The finest shape first. The name decides what is left to chance.</summary>
    public static (Rig Rig, Shape[] Levels) MakeBody(string name, PersonLook look)
    {
        Rig rig = PersonRig.Make(look.Shoulders);
        return (rig, PersonBody.Make(rig, look, name.Aggregate(7, (seed, letter) => (seed * 31) + letter)));
    }
}
