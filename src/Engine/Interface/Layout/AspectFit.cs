namespace Emberwold.Engine;

public enum AspectFit
{
    /// <summary>As small as possible while it covers the whole parent.</summary>
    CoverParent,

    /// <summary>As large as possible within the parent.</summary>
    InsideParent,
}
