namespace Emberwold.ContentBuilder;

public enum FilterKind
{
    Low,
    High,
    Band,

    /// <summary>Lifts the highs by 4 dB, as a head does for its ears.</summary>
    Head,
}
