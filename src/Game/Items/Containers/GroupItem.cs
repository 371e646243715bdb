using Emberwold.Engine;

namespace Emberwold;

/// <summary>Names a template of the catalogue by its table and row.</summary>
public sealed class GroupItem
{
    [Authored] private int id = -1;
    [Authored, UsesName("item's row", Within = nameof(id))] private string table = "";

    public int Id => id;

    public string Table => table;
}
