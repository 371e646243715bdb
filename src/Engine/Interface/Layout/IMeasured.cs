namespace Emberwold.Engine;

/// <summary>A component that knows how large its entity would like to be.</summary>
public interface IMeasured
{
    float GetPreferredSize(LayoutAxis axis);
}
