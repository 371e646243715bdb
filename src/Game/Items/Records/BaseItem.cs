using System;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// One item or one stack: a template of the catalogue, or a copy of one that lies in a container, a level or a weapon.
/// Templates are never handed out or changed. Copies share nothing that can change.
/// </summary>
public abstract partial class BaseItem
{
    /// <summary>Where the item lies; set by whoever moves it.</summary>
    public WearState wearState;

    private string _description = "";
    private string _pickUpPath = "";
    private string? _prefabName;
    private int _price;
    private int _count;

    public ItemMeta Meta { get; set; } = new();

    /// <summary>The table of the item database that the record belongs to.</summary>
    public string Table => GetType().Name;

    public int Id { get; set; }

    /// <summary>The name in all languages; <see cref="LocalizationManager.GetLocalized"/> takes one out.</summary>
    public string Name { get; set; } = "";

    /// <summary>The name in the player's language.</summary>
    public string LocalizedName
    {
        get => LocalizationManager.GetLocalized(Name, LocalizationManager.CurrentLanguage, throwOnError: false);
    }

    /// <summary>The whole stored text, pages included.</summary>
    public string Description
    {
        get => _description;
        set
        {
            _description = value;
            Preview = PagesHelper.GetPages(value, out int descriptionEnd)?.ToArray();
            ItemDescription = value[..descriptionEnd];
        }
    }

    /// <summary>What is shown as the item's description.</summary>
    public string ItemDescription { get; private set; } = "";

    /// <summary>The pages of what can be read, or none.</summary>
    public string[]? Preview { get; private set; }

    /// <summary>Of one unit.</summary>
    public float Weight { get; set; }

    public ItemSize IconSize { get; set; }

    public string IconPath { get; set; } = "";

    /// <summary>The template of the item lying in the world; it tells one kind of item from another.</summary>
    public string PickUpPath
    {
        get => _pickUpPath;
        set
        {
            _pickUpPath = value;
            PickupPathHash = value.GetHashCode();
        }
    }

    /// <summary>Compared before the path itself. Differs from run to run, so it is never stored.</summary>
    public int PickupPathHash { get; private set; }

    public WearTypes WearType { get; set; }

    /// <summary>Called with the count each time it is written, also when it stays the same.</summary>
    public Action<int>? OnUpdateCount { get; set; }

    public int Count
    {
        get => _count;
        set
        {
            _count = value;
            OnUpdateCount?.Invoke(value);
        }
    }

    /// <summary>Of one unit, in whole coins.</summary>
    public float Price
    {
        get => _price;
        set => _price = (int)value;
    }

    public virtual bool IsStackable => false;

    public bool IsQuestItem
    {
        get => Meta.HasTag(DefaultTags.QuestItemTag);
        set
        {
            if (value)
            {
                Meta.AddTag(DefaultTags.QuestItemTag);
            }
            else
            {
                Meta.RemoveTag(DefaultTags.QuestItemTag);
            }
        }
    }

    /// <summary>The short name: that of the icon's template without folder and ending.</summary>
    public string PrefabName
    {
        get
        {
            if (_prefabName is not null)
            {
                return _prefabName;
            }

            int slash = IconPath.LastIndexOf('/');
            if (slash < 0)
            {
                Log.Error("No slashes in path");
                return "";
            }

            _prefabName = IconPath[(slash + 1)..Math.Max(slash + 1, IconPath.Length - Assets.TemplateExtension.Length)];
            return _prefabName;
        }
    }

    /// <summary>An independent copy with the same count.</summary>
    public virtual BaseItem Copy() => Clone();

    /// <summary>An independent copy of so many units.</summary>
    public virtual BaseItem Copy(int count)
    {
        BaseItem copy = Clone();
        copy._count = count;
        return copy;
    }

    public override bool Equals(object? other)
    {
        return other is BaseItem item && item.PickupPathHash == PickupPathHash && item.PickUpPath == PickUpPath;
    }

    public override int GetHashCode() => PickupPathHash;

    public override string ToString()
    {
        return $"[{GetType().Name}] Name: {Name}, Weight: {Weight:f2}, Price: {Price:f2}, Count: {Count} ";
    }

    /// <summary>
    /// A copy in all members, with tags, properties and attachments of its own, which nobody listens to yet. Kinds add what else
    /// they own.
    /// </summary>
    protected virtual BaseItem Clone()
    {
        var copy = (BaseItem)MemberwiseClone();
        copy.OnUpdateCount = null;
        copy.Meta = Meta.Clone();
        copy.Properties = CopyProperties(Properties);
        return copy;
    }
}
