using Emberwold.Engine;

namespace Emberwold;

/// <content>The lock, which is saved beside the items, and the id of a box that was made at run time.</content>
public partial class Box
{
    private const string lockState = "The door lock state ";

    public string Tag => "Items";

    public object SaveInfo => new BoxSaveInfo { key = id == null ? null : RecordJson.Write(new KeyRecord { key = id!.Key,
        id = id.Id }) };

    public void Restore(object obj)
    {
        if (((BoxSaveInfo)obj).key is not { } text)
        {
            return;
        }

        KeyRecord saved = RecordJson.Read<KeyRecord>(text) ?? new KeyRecord();
        id = saved.key.Length == 0 ? null : new IDKeyPair { Key = saved.key, Id = saved.id };
    }

    private void SaveLock()
    {
        if (SaveKey is { } key)
        {
            PlayerSaveManager.AddSave(lockState + key, locked);
        }
    }

    private void LoadLock()
    {
        if (SaveKey is { } key && PlayerSaveManager.HasKey(lockState + key))
        {
            locked = PlayerSaveManager.LoadSave<bool>(lockState + key);
        }
    }

    /// <summary>Saved with the character whose body the box is.</summary>
    public sealed class BoxSaveInfo
    {
        /// <summary>The id as JSON; none for a box without one.</summary>
        public string? key;
    }

    private sealed class KeyRecord
    {
        public string key = "";
        public int id;
    }
}
