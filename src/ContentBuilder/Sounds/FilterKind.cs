namespace Emberwold.ContentBuilder;

public enum FilterKind
{
    Low,
    High,
    Band,
}
