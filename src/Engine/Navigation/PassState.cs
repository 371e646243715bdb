namespace Emberwold.Engine;

/// <summary>Whether a doorway can be walked through.</summary>
public enum PassState
{
    Open,

    /// <summary>Only for those who open doors: their area mask has the last bit.</summary>
    Shut,

    /// <summary>For nobody.</summary>
    Locked,
}
