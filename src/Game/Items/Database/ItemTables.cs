using System.Collections.Generic;
using System.Linq;

namespace Emberwold;

/// <summary>
/// The tables of the item database: their columns in the order in which the file has them. The game reads rows by that order,
/// and the content builder makes the file from it.
/// </summary>
internal static class ItemTables
{
    public const string Weapons = "WeaponItem";
    public const string Ammunition = "AmmoItem";
    public const string Specials = "SpecialItem";
    public const string Containers = "SceneData";
    public const string PickUps = "PickUpData";

    private const string Head = "Id INTEGER PRIMARY KEY, Name TEXT, Description TEXT, Weight REAL, Price REAL, "
        + "IconColumn INTEGER, IconRow INTEGER, IconPath TEXT, PickUpPath TEXT, ";

    private const string Place = "WearType INTEGER, WearState INTEGER, ";
    private const string Slot = Place + "CurrentSlot INTEGER, ";

    /// <summary>In the order in which the catalogue lists items.</summary>
    private static readonly (string Table, string Columns)[] s_tables =
    [
        (Weapons, Head + "ModelPath TEXT, Count INTEGER, Caliber INTEGER, AmmoCount INTEGER, Accuracy REAL, Comfort REAL, "
            + "Damage REAL, FireRate REAL, " + Place + "AmmoId INTEGER, CurrentSlot INTEGER, Meta TEXT"),
        (Ammunition, Head + "Count INTEGER, Caliber INTEGER, " + Place + "Meta TEXT"),
        ("AntiradinItem", Head + "Count INTEGER, Antiradin REAL, " + Slot + "Meta TEXT"),
        ("AquaItem", Head + "Count INTEGER, HealPower TEXT, Calories REAL, " + Slot + "Meta TEXT"),
        ("ArmorItem", Head + "Count INTEGER, Strength INTEGER, Features TEXT, " + Place + "Meta TEXT"),
        ("BatteryItem", Head + "Count INTEGER, Capacity REAL, " + Slot + "Meta TEXT"),
        ("DrugItem", Head + "Count INTEGER, HealPower TEXT, " + Slot + "Meta TEXT"),
        ("EnergyItem", Head + "Count INTEGER, Energy REAL, " + Slot + "Meta TEXT"),
        ("FoodItem", Head + "Count INTEGER, HealPower TEXT, Calories REAL, " + Slot + "Meta TEXT"),
        ("GarbageItem", Head + "Count INTEGER, " + Place + "Meta TEXT"),
        (Specials, Head + "Count INTEGER, Info TEXT, PrefabPath TEXT, " + Place + "Meta TEXT"),
        (Containers, "Id INTEGER PRIMARY KEY, BoxId INTEGER, Item TEXT"),
        (PickUps, "Id INTEGER PRIMARY KEY, PositionX REAL, PositionY REAL, PositionZ REAL, "
            + "RotationX REAL, RotationY REAL, RotationZ REAL, RotationW REAL, Item TEXT, SceneName TEXT"),
    ];

    private static readonly Dictionary<string, string[]> s_columns = s_tables.ToDictionary(
        table => table.Table,
        table => table.Columns.Split(", ").Select(column => column[..column.IndexOf(' ')]).ToArray());

    public static IEnumerable<string> All => s_columns.Keys;

    /// <summary>The tables that hold items, one for each kind.</summary>
    public static IReadOnlyList<string> OfItems { get; } = s_tables.Select(table => table.Table)
        .Except([Containers, PickUps]).ToArray();

    public static string[] GetColumns(string table) => s_columns[table];

    /// <summary>The statements that make an empty database.</summary>
    public static string GetSchema()
    {
        return string.Concat(s_tables.Select(table => $"CREATE TABLE {table.Table} ({table.Columns});\n"));
    }

    /// <summary>A named parameter for each column: "(@Id, @Name, …)".</summary>
    public static string GetValues(string table) => $"(@{string.Join(", @", s_columns[table])})";
}
