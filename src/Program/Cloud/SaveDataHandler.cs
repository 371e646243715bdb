using System;
using System.Collections.Generic;

namespace Emberwold;

/// <summary>Keeps whole games elsewhere than in the numbered slots, by name.</summary>
public abstract class SaveDataHandler
{
    /// <summary>Does something with a saved game, and tells whether it went through.</summary>
    public delegate void SaveDataAction(Action<bool>? onComplete);

    /// <summary>Gives none, and not an empty list, when they can't be fetched.</summary>
    public abstract void GetSaves(Action<List<SaveData>?> onComplete);

    /// <summary>Saves the running game under a name.</summary>
    public abstract void CreateSave(string name, Action<bool>? onComplete);

    /// <summary>A saved game, and what can be done with it.</summary>
    public readonly record struct SaveData(
        DateTime ModificationTime, string Name, SaveDataAction OnSave, SaveDataAction OnLoad, SaveDataAction OnDelete);
}
