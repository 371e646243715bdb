/*
 * Answers at once on the calling thread with ten made-up saves. Each action only writes a log line
 * and reports success, so creating or deleting a save doesn't change what the next fetch lists.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Pretends, so that its window can be tried without any service.</summary>
public sealed class DummySaveDataHandler : SaveDataHandler
{
    private const int Count = 10;

    public override void GetSaves(Action<List<SaveData>?> onComplete)
    {
        var saves = new List<SaveData>();
        for (int i = 0; i < Count; i++)
        {
            string number = i.ToString(CultureInfo.InvariantCulture);
            // The fresh Guid makes each name differ, so the window, which skips repeated names,
            // has a row for each.
            saves.Add(new SaveData(
                DateTime.MinValue, $"{Guid.NewGuid()} Save {number}", Pretend("Saving " + number), Pretend("Loading " + number),
                Pretend("Deleting " + number)));
        }

        onComplete(saves);
    }

    public override void CreateSave(string name, Action<bool>? onComplete)
    {
        // Pretend only builds the action; the second call runs it.
        Pretend("Creating save with name " + name)(onComplete);
    }

    private static SaveDataAction Pretend(string text) => onComplete =>
    {
        Log.Info(text);
        onComplete?.Invoke(true);
    };
}
