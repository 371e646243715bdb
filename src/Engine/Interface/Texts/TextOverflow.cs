namespace Emberwold.Engine;

/// <summary>What becomes of lines that a text's rectangle is too low for.</summary>
public enum TextOverflow
{
    Show,
    Cut,
}
