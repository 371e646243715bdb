using Emberwold.Engine;

namespace Emberwold;

/// <content>The lock, which is saved beside the items, and the id of a box that was made at run time.</content>
public partial class Box
{
    private const string lockState = "The door lock state ";

    private readonly SavedState<bool> savedLock;

    public Box()
    {
        savedLock = new SavedState<bool>(
            this, () => SaveKey is { } key ? lockState + key : null, () => locked, saved => locked = saved);
    }

    public string Tag => "Items";

    public object SaveInfo => new BoxSaveInfo { key = id == null ? null : RecordJson.Write(id) };

    public void Restore(object obj)
    {
        if (((BoxSaveInfo)obj).key is not { } text)
        {
            return;
        }

        // An asset is known by what it is, not by its key: the box keeps the one it has if it is still right.
        IDKeyPair saved = RecordJson.Read<IDKeyPair>(text) ?? new IDKeyPair();
        if (saved.Key.Length == 0)
        {
            id = null;
        }
        else if (id == null || saved.Key != id.Key || saved.Id != id.Id)
        {
            id = saved;
        }
    }

    /// <summary>Saved with the character whose body the box is.</summary>
    [SavedAs("BoxSaveInfo")]
    public sealed class BoxSaveInfo
    {
        /// <summary>The id as JSON; none for a box without one.</summary>
        public string? key;
    }
}
