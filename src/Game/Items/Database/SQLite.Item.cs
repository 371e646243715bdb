using System;

namespace Emberwold;

public sealed partial class SQLite
{
    /// <summary>Names the row of an item. Containers and loose items are stored as such references, in JSON.</summary>
    public sealed class Item : IEquatable<Item>
    {
        public int Id;

        public string? Table;

        /// <summary>The item's properties as JSON, or none.</summary>
        public string? Data;

        /// <summary>Overrides the count of the row.</summary>
        public int? Count;

        public Item(int id, string table, string? data)
        {
            Id = id;
            Table = table;
            Data = data;
        }

        private Item()
        {
        }

        public bool Equals(Item? other) => other is not null && other.Id == Id && other.Table == Table;

        public override bool Equals(object? other) => Equals(other as Item);

        public override int GetHashCode() => HashCode.Combine(Id, Table);

        public override string ToString() => $"Id: {Id} Table: {Table}";
    }
}
