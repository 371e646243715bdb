namespace Emberwold.ContentBuilder;

/// <summary>Lives in the woods with what he carries.</summary>
internal sealed class Hunter : Person
{
    protected override PersonLook Look => new()
    {
        Headgear = Headgear.Hat, Beard = Beard.Full, HasPack = true, HasScarf = true, HasLongCoat = true,
    };
}
