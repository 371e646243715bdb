namespace Emberwold;

/// <summary>
/// A component of a character whose state is saved with it. The record needs a name in <see cref="SaveTypes"/>.
/// </summary>
public interface INPCStateSaver
{
    /// <summary>Under which the record is found again.</summary>
    string Tag { get; }

    object SaveInfo { get; }

    void Restore(object obj);
}
