using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Hands the objects of a level the numbers that their saves go by. Those that the level lists have the same in every run;
/// the others get the lowest free ones in the order in which they start.
/// </summary>
public sealed class KeyHolder : Singleton<KeyHolder>
{
    [Authored] private List<KeyObjectPair> pairs = new();

    /// <summary>−1 for an object without a key.</summary>
    public int GetKey(SaveKey saveKey) => pairs.Find(pair => ReferenceEquals(pair.KeyObject, saveKey))?.Key ?? -1;

    public void Register(SaveKey saveKey)
    {
        if (GetKey(saveKey) >= 0)
        {
            return;
        }

        int key = 0;
        while (pairs.Exists(pair => pair.Key == key))
        {
            key++;
        }

        pairs.Add(new KeyObjectPair(key, saveKey));
        pairs = pairs.OrderBy(pair => pair.Key).ToList();
    }

    public void Unregister(SaveKey saveKey)
    {
        pairs.RemoveAll(pair => pair.KeyObject == null || ReferenceEquals(pair.KeyObject, saveKey));
    }

    public sealed class KeyObjectPair
    {
        [Authored] private int key;
        [Authored] private SaveKey? keyObject;

        public KeyObjectPair()
        {
        }

        public KeyObjectPair(int key, SaveKey keyObject)
        {
            this.key = key;
            this.keyObject = keyObject;
        }

        public int Key => key;

        public SaveKey? KeyObject => keyObject;
    }
}
