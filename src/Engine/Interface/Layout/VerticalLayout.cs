namespace Emberwold.Engine;

/// <summary>Children from the top down, all as wide as the rectangle unless told otherwise.</summary>
public sealed class VerticalLayout() : LineLayout(stretches: true)
{
    protected override LayoutAxis Along => LayoutAxis.Vertical;
}
