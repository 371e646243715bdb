/*
 * Extends the common item record with a strength and a list of features, and writes both into its
 * database row.
 */
using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>Clothes, helmets and plates that protect.</summary>
public sealed class ArmorItem : BaseItem
{
    public int Strength { get; set; }

    /// <summary>What the armour does beside its strength, or none.</summary>
    public List<ArmorFeature>? Features { get; set; }

    /// <summary>
    /// The copy holds one unit, whatever this record's Count is.
    /// </summary>
    public override BaseItem Copy() => Copy(1);

    public override string ToString() => $"{base.ToString()}Protection:{Strength}, WearOn:{wearState}, CanWearOn:{WearType}";

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@Strength", Strength));
        parameters.Add(new SqliteParameter("@Features", SaveJson.Write(Features)));
        return parameters;
    }

    protected override BaseItem Clone()
    {
        var copy = (ArmorItem)base.Clone();
        // The base clone copies only the reference to the list, so without this a feature added to
        // one armour would also appear on its copy.
        copy.Features = Features is null ? null : new List<ArmorFeature>(Features);
        return copy;
    }
}
