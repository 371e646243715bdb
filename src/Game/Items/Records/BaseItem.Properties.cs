using System;
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;
using Newtonsoft.Json;

namespace Emberwold;

/// <content>What other parts of the game keep with an item, by name.</content>
public abstract partial class BaseItem
{
    public const string AttachmentsKey = "Attachments";

    /// <summary>Nothing is kept by this name yet: an item's tags are in its <see cref="Meta"/>.</summary>
    public const string TagsKey = "Tags";

    public Dictionary<string, object?> Properties { get; set; } = new();

    /// <summary>What is attached to the item. Made, and from then on saved with the item, when first asked for.</summary>
    public AttachmentsState? Attachments
    {
        get
        {
            if (!Properties.TryGetValue(AttachmentsKey, out object? value))
            {
                value = new AttachmentsState();
                Properties.Add(AttachmentsKey, value);
            }

            return value as AttachmentsState;
        }
    }

    /// <summary>Properties for another item: what can change in them is copied, too.</summary>
    public static Dictionary<string, object?> CopyProperties(Dictionary<string, object?> properties)
    {
        var copy = new Dictionary<string, object?>(properties);
        if (copy.TryGetValue(AttachmentsKey, out object? value) && value is AttachmentsState attachments)
        {
            copy[AttachmentsKey] = attachments.Clone();
        }

        return copy;
    }

    /// <summary>
    /// Properties for a save. One that can't be written is left out: for that fault of the game nobody may lose a level.
    /// </summary>
    public static Dictionary<string, object?> CopyWritable(Dictionary<string, object?> properties)
    {
        Dictionary<string, object?> copy = CopyProperties(properties);
        foreach ((string key, object? value) in properties)
        {
            try
            {
                SaveJson.WriteTyped(value);
            }
            catch (JsonException error)
            {
                Log.Error($"The property '{key}' of an item can't be saved: {error.Message}");
                copy.Remove(key);
            }
        }

        return copy;
    }

    /// <summary>Numbers come back from a save as long and double; whoever keeps an int or float gets that again.</summary>
    public T? GetPropertyOrDefault<T>(string key, T? defaultValue)
    {
        if (!Properties.TryGetValue(key, out object? value))
        {
            return defaultValue;
        }

        try
        {
            return value is long or double && typeof(T) != value.GetType() && typeof(T) != typeof(object)
                ? (T?)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture)
                : (T?)value;
        }
        catch (Exception error) when (error is InvalidCastException or NullReferenceException)
        {
            Log.Error("Error getting property " + error.Message);
            return defaultValue;
        }
    }

    public void SetProperty<T>(string key, T value) => Properties[key] = value;
}
