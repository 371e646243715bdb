namespace Emberwold.Engine;

/// <summary>Children from left to right, each as high as it would like to be unless told otherwise.</summary>
public sealed class HorizontalLayout() : LineLayout(stretches: false)
{
    protected override LayoutAxis Along => LayoutAxis.Horizontal;
}
