namespace Emberwold.Engine;

/// <summary>Whether a doorway can be walked through.</summary>
public enum PassState
{
    Open,

    /// <summary>Open only to agents that open doors: their area mask has the last bit.</summary>
    Shut,

    /// <summary>Open to nobody.</summary>
    Locked,
}
