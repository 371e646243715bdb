namespace Emberwold;

/// <summary>A component of a character whose state is saved with it, in a record with a <see cref="SavedAsAttribute"/>.</summary>
public interface INPCStateSaver
{
    /// <summary>Under which the record is found again.</summary>
    string Tag { get; }

    object SaveInfo { get; }

    void Restore(object obj);
}
