namespace Emberwold.ContentBuilder;

/// <summary>The shape of a wolf that has lost an ear.</summary>
internal sealed class OneEar : Wolf
{
    protected override float RightEar => 0.14f;
}
