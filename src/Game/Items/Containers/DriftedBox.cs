using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Holds what was left in a level that the water has taken: what lay there, and what some of its boxes held.</summary>
public sealed class DriftedBox : Box
{
    [Authored] private string level = "";
    [Authored] private List<IDKeyPair> boxes = new();

    /// <summary>Nobody comes to that level any more, so its things stay noted there, and count until this box is saved.</summary>
    protected override List<BaseItem> GetFirstItems(int id, bool useDefault)
    {
        var items = new List<BaseItem>();
        boxes.ForEach(box => items.AddRange(FindSaved(box.Id)?.Items ?? SQLite.Instance.GetItems(box.Id, useDefault)));
        items.AddRange(SQLite.Instance.GetPickUp(level, useDefault).Select(static lying => lying.Item));
        return items;
    }
}
