/*
 * Turns an item into the property lines of its card. AddProperties picks the way by the item's
 * kind: armour and ammo have fixed lines, while other kinds combine their own lines with a
 * CustomPropertiesList, if their template has one. Numbers are raised by what the attachments add,
 * looked up by feature name. An id is a place in FeatureNames.All and in lineDescription alike, so
 * the two tables and the constants in Description.Id have to keep the same order.
 */
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <content>Which lines an item has. What is attached to it counts in.</content>
public sealed partial class ItemProperties
{
    /// <summary>
    /// Writes 5 as "+5", -5 as "-5" and zero without a sign.
    /// </summary>
    private const string SignedFormat = "+#;-#;0";

    /// <summary>The rate of a weapon that shoots as its clips have it, which says nothing about how fast that is.</summary>
    private const float PaceOfClips = 10f;

    /// <summary>
    /// The invariant culture keeps the point as decimal sign whatever the player's language.
    /// </summary>
    private static string Plain(float value) => value.ToString(CultureInfo.InvariantCulture);

    /// <summary>What all attachments together add to a property, in whole points.</summary>
    private static int GetAdditionalItemPropertyValue(string name, AttachmentsState? attachments)
    {
        float sum = 0f;
        foreach (AttachmentState device in attachments?.devices ?? [])
        {
            // A device whose template isn't a SpecialItem, or lacks the feature, adds nothing.
            ItemInfo? attached = (device.Template as SpecialItem)?.Infos;
            sum += attached?.features.Find(feature => feature.featureName == name)?.featureValue ?? 0f;
        }

        // The fraction is cut only after adding up: two pieces with 0.6 each give 1, not 0.
        return (int)sum;
    }

    private static int GetAdditionalItemPropertyValue(int id, AttachmentsState? attachments)
    {
        // The id must be a valid index here; -1 would throw, so callers test it first.
        return GetAdditionalItemPropertyValue(FeatureNames.All[id], attachments);
    }

    /// <summary>What the item's own template says of it, or none.</summary>
    private static CustomPropertiesList? FindCustomList(string path)
    {
        return ObjectManager.Instance.GetTemplate(path).IfExists()?.Get<CustomPropertiesList>();
    }

    private void AddProperties(BaseItem shown)
    {
        // These kinds return before the custom list is looked up, so a list on their templates has
        // no effect.
        switch (shown)
        {
            case ArmorItem armor:
                AddArmor(armor);
                return;
            case AmmoItem ammo:
                AddLine(Description.Id.caliber, Config.GetAmmoName(ammo.Caliber));
                return;
            case GarbageItem:
                return;
        }

        CustomPropertiesList? custom = FindCustomList(shown is WeaponItem weapon ? weapon.ModelPath : shown.PickUpPath);
        bool replaces = custom != null && custom.Type == CustomPropertiesList.ListType.Replace;
        // Without a custom list the item's own lines are shown, and with Append they come before
        // the custom ones.
        if (!replaces)
        {
            AddOwnLines(shown);
        }

        // Energy drinks have the one line or their own, never both.
        if (custom != null && (replaces || shown is not EnergyItem))
        {
            SetupCustomPropertiesList(custom, shown);
        }
    }

    private void AddOwnLines(BaseItem shown)
    {
        // A kind without a case gets no lines here and depends on its custom list alone.
        switch (shown)
        {
            case WeaponItem weapon:
                AddWeapon(weapon);
                break;
            case AntiradinItem pills:
                AddLine(Description.Id.antiradin, Plain(pills.AntiRadiation));
                break;
            case BatteryItem battery:
                AddLine(Description.Id.battery, Plain(battery.Capacity));
                break;
            case EnergyItem energy:
                AddLine(Description.Id.energy, Plain(energy.Energy));
                break;
            case DrugItem drug:
                AddDrug(drug);
                break;
            case SpecialItem special:
                AddFeatures(special);
                break;
        }
    }

    private void AddArmor(ArmorItem armor)
    {
        AddLine(Description.Id.armor, Plain(armor.Strength));
        foreach (ArmorFeature feature in armor.Features ?? [])
        {
            // The -1 marks a feature type that has no line on the card; it is left out below.
            int id = feature.Type switch
            {
                ArmorFeature.TYPE.Chemical => Description.Id.protectionChemical,
                ArmorFeature.TYPE.Heat => Description.Id.protectionHeat,
                ArmorFeature.TYPE.Psycho => Description.Id.protectionPsycho,
                ArmorFeature.TYPE.Radiation => Description.Id.protectionRadiation,
                ArmorFeature.TYPE.Slowdown => Description.Id.slowdown,
                _ => -1,
            };
            if (id >= 0)
            {
                AddLine(id, Plain(feature.Power + GetAdditionalItemPropertyValue(id, armor.Attachments)));
            }
        }
    }

    /// <summary>What its script names is what it does.</summary>
    private void AddDrug(DrugItem drug)
    {
        ScriptExecutor.Script? script = Objects.FindFirst<ScriptExecutor>().IfExists()?.GetScript(drug.ScriptName);
        // With no executor in the scene or no script of that name there is nothing to go through,
        // and only the calories may follow.
        foreach (ScriptExecutor.VariableData variable in script?.variables ?? [])
        {
            // A variable without a caption is passed over silently, unlike a custom property,
            // which is logged.
            if (FindCaption(variable.type) is { } caption)
            {
                MakeLine().Setup(caption, variable.value, ItemPropertiesLine.LineColor.Basic);
            }
        }

        if (drug is EdibleItem edible)
        {
            AddLine(drug is AquaItem ? Description.Id.water : Description.Id.food, Plain(edible.Calories));
        }
    }

    private LineDescription? FindCaption(string name)
    {
        // The common table goes first, so a custom description with the same name is used only if
        // the table has none. Hidden names are searched too.
        return lineDescription.GetByName(name) ?? customDescriptions.Find(known => known.typeName == name);
    }

    private void AddWeapon(WeaponItem weapon)
    {
        AddSum(Description.Id.accuracy, weapon.Accuracy);
        AddSum(Description.Id.comfort, weapon.Comfort);
        AddSum(Description.Id.damage, weapon.Damage);
        // The weapon's own rate is compared exactly, before attachments count in; 10 leaves the
        // line out, 10.5 shows it.
        if (weapon.FireRate != PaceOfClips)
        {
            AddSum(Description.Id.fireRate, weapon.FireRate);
        }

        // A weapon with no ammo count shows neither capacity nor caliber, even if an attachment
        // would add to the capacity.
        if (weapon.AmmoCount > 0)
        {
            AddSum(Description.Id.ammoCapacity, weapon.AmmoCount);
            AddLine(Description.Id.caliber, Config.GetAmmoName(weapon.Caliber));
        }

        // The weapon's own value keeps its fraction while the bonus is whole: 42.5 with a bonus of
        // 3 reads "45.5".
        void AddSum(int id, float value) => AddLine(id, Plain(value + GetAdditionalItemPropertyValue(id, weapon.Attachments)));
    }

    private void AddFeatures(SpecialItem special)
    {
        foreach (SpecialItemFeature feature in special.Infos.features)
        {
            // Hidden names and names missing from the table both give -1 and get no line.
            int id = Description.Id.GetByID(feature.featureName, onlyVisible: true);
            if (id >= 0)
            {
                // The bonus is added before the cut to a whole number, so 2.7 and 1 give 3.
                int value = (int)(feature.featureValue + GetAdditionalItemPropertyValue(id, special.Attachments));
                AddLine(
                    id,
                    value.ToString(feature.useColoring ? "0" : SignedFormat, CultureInfo.InvariantCulture),
                    GetColor(feature.useColoring, feature.isPositive));
            }
        }
    }

    /// <summary>Special items show by sign and colour what the player gains and loses.</summary>
    private void SetupCustomPropertiesList(CustomPropertiesList custom, BaseItem shown)
    {
        foreach (Property property in custom.Properties)
        {
            if (FindCaption(property.PropertyName) is not { } caption)
            {
                // One unknown name costs only its own line; the rest of the list is still written.
                Log.Error($"No description {property.PropertyName} was found", this);
                continue;
            }

            // The property's own wish for colour counts only on special items; on others it is
            // ignored.
            bool useColoring = shown is SpecialItem && property.UseColoring;
            string text = property.Value;
            // Only whole numbers take the attachments' bonus. "5" with a bonus of 3 becomes "+8"
            // when coloured and "8" otherwise, while a text such as "2.5" or "5-10" is shown as it
            // stands.
            if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value))
            {
                value += GetAdditionalItemPropertyValue(property.PropertyName, shown.Attachments);
                text = value.ToString(useColoring ? SignedFormat : "0", CultureInfo.InvariantCulture);
            }

            MakeLine().Setup(caption, text, GetColor(useColoring, property.IsPositive));
        }
    }

    /// <summary>
    /// Green or red follows the isPositive flag and not the number's sign, so a negative value can
    /// be green. Without colouring the flag is ignored.
    /// </summary>
    private static ItemPropertiesLine.LineColor GetColor(bool useColoring, bool isPositive) => (useColoring, isPositive) switch
    {
        (false, _) => ItemPropertiesLine.LineColor.Basic,
        (true, true) => ItemPropertiesLine.LineColor.Green,
        (true, false) => ItemPropertiesLine.LineColor.Red,
    };

    /// <summary>
    /// The id goes straight into the table as an index, so it has to be checked before the call.
    /// </summary>
    private void AddLine(int id, string value, ItemPropertiesLine.LineColor color = ItemPropertiesLine.LineColor.Basic)
    {
        MakeLine().Setup(lineDescription.Get(id), value, color);
    }
}
