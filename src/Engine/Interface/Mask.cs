namespace Emberwold.Engine;

/// <summary>Shows only those parts of the graphics below it that lie within its rectangle; pointers hit only those, too.</summary>
public sealed class Mask : Component
{
    protected internal override void OnEnabled() => (Transform as RectTransform)?.NoteStructure();

    protected internal override void OnDisabled() => (Transform as RectTransform)?.NoteStructure();
}
