using System;
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <content>What other parts of the game keep with an item, by name.</content>
public abstract partial class BaseItem
{
    public const string AttachmentsKey = "Attachments";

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
