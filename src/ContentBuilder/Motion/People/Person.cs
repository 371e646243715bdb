namespace Emberwold.ContentBuilder;

/// <summary>
/// Somebody with a name: "People/Marek" and "Portraits/Marek". A new one needs nothing but its class. How people move is in
/// <see cref="PersonClips"/>; those without names belong to a <see cref="Side"/>.
/// </summary>
internal abstract class Person : IContentMaker
{
    protected abstract PersonLook Look { get; }

    public void Make(ContentOutput output)
    {
        PersonWriter.Write(output, GetType().Name, Look);
        Bust.Write(output, GetType().Name, Look);
    }
}
