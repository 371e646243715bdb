namespace Emberwold.Engine;

/// <summary>Tells the layout above how large its entity should be. A negative size says nothing.</summary>
public sealed class LayoutElement : Component
{
    [Authored] private float _preferredWidth = -1f;
    [Authored] private float _preferredHeight = -1f;
    [Authored] private float _minWidth = -1f;
    [Authored] private float _minHeight = -1f;

    /// <summary>Its part of the room that is left over or missing, against the parts of the others.</summary>
    [Authored] private float _flexibleWidth;
    [Authored] private float _flexibleHeight;

    /// <summary>The layout leaves this entity where it is.</summary>
    [Authored] private bool _ignoresLayout;

    public bool IgnoresLayout
    {
        get => _ignoresLayout;
        set
        {
            _ignoresLayout = value;
            Note();
        }
    }

    internal float GetPreferred(LayoutAxis axis) => axis == LayoutAxis.Horizontal ? _preferredWidth : _preferredHeight;

    internal float GetMin(LayoutAxis axis) => axis == LayoutAxis.Horizontal ? _minWidth : _minHeight;

    internal float GetFlexible(LayoutAxis axis) => axis == LayoutAxis.Horizontal ? _flexibleWidth : _flexibleHeight;

    protected internal override void OnEnabled() => Note();

    protected internal override void OnDisabled() => Note();

    private void Note() => (Transform.Parent as RectTransform)?.NoteLayout();
}
