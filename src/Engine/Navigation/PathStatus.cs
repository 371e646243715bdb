namespace Emberwold.Engine;

public enum PathStatus
{
    /// <summary>There is no way, because an end doesn't lie on the mesh.</summary>
    Invalid,

    /// <summary>The goal can't be reached; the path ends as near to it as one gets.</summary>
    Partial,

    Complete,
}
