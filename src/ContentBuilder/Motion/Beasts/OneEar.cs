namespace Emberwold.ContentBuilder;

/// <summary>The shape of a wolf that has lost an ear. She moves as the others do.</summary>
internal sealed class OneEar : Wolf
{
    protected override float RightEar => 0.14f;

    public override void Make(ContentOutput output) => WriteBody(output);
}
