namespace Emberwold.ContentBuilder;

/// <summary>
/// One person: a shape on the bones that all people share, and a template for it, "People/Hunter". A new one needs nothing but
/// its class. How people move is in <see cref="PersonClips"/>.
/// </summary>
internal abstract class Person : IContentMaker
{
    protected abstract PersonLook Look { get; }

    public void Make(ContentOutput output)
    {
        string name = GetType().Name;
        Rig rig = PersonRig.Make();
        byte[] model = new RigWriter(rig)
            .Add("Body_LOD0", PersonBody.Make(rig, Look))
            .Add("Body_LOD1", PersonFarBody.Make(rig, Look))
            .ToBytes();
        output.Write($"People/{name}.glb", model);
        string template = BoneTemplate.Write(name, $"People/{name}", "Motion/Person", rig, PersonLimbs.Make(rig));
        output.Write($"People/{name}.object", template);
    }
}
