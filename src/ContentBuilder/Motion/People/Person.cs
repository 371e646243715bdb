using System.Linq;

namespace Emberwold.ContentBuilder;

/// <summary>
/// One person: a shape on the bones that all people share, and a template for it, "People/Marek". A new one needs nothing but
/// its class. How people move is in <see cref="PersonClips"/>.
/// </summary>
internal abstract class Person : IContentMaker
{
    /// <summary>The metres for which the bones are made.</summary>
    private const float RigHeight = 1.8f;

    private const string Feet = "{ $type: \"HeldFeet\", ground: [\"Default\", \"MovingPlatform\"] }";

    /// <summary>From these distances on, in metres, the next simpler shape is drawn.</summary>
    private static readonly float[] s_until = [6f, 13f, 0f];

    protected abstract PersonLook Look { get; }

    public void Make(ContentOutput output)
    {
        string name = GetType().Name;
        Rig rig = PersonRig.Make(Look.Shoulders);
        Shape[] levels = PersonBody.Make(rig, Look, name.Aggregate(7, (seed, letter) => (seed * 31) + letter));
        var model = new RigWriter(rig);
        for (int level = 0; level < levels.Length; level++)
        {
            model.Add($"Body_LOD{level}", levels[level], s_until[level]);
        }

        output.Write($"People/{name}.glb", model.ToBytes());
        string template = BoneTemplate.Write(
            name, $"People/{name}", "Motion/Person", rig, PersonLimbs.Make(rig), Look.Height / RigHeight, Feet);
        output.Write($"People/{name}.object", template);
    }
}
