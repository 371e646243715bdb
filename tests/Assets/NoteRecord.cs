/*
 * Plain nested data for Note; Mass and IsHeavy start non-zero.
 */
namespace Emberwold.Tests;

public sealed class NoteRecord
{
    public float Mass = 2f;
    public bool IsHeavy = true;
    public LogKind Kind;

    public enum LogKind
    {
        Plain,
        Sealed,
    }
}
