/*
 * Wraps a Dictionary so that its pairs can be kept in a record of lists. Lookups and changes go to
 * the dictionary alone. The two lists are filled from it just before writing and poured back into
 * it after reading, so in between they may be out of date.
 */
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.Serialization;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>A dictionary for plain records, which store lists only: its keys and values stand there side by side.</summary>
public sealed class SerializableDictionary<TKey, TValue> : IEnumerable<KeyValuePair<TKey, TValue>>
    where TKey : notnull
{
    private readonly Dictionary<TKey, TValue> dictionary;

    [Authored] private List<TKey> keys = new();
    [Authored] private List<TValue> values = new();

    public SerializableDictionary(IEqualityComparer<TKey>? comparer = null)
    {
        dictionary = new Dictionary<TKey, TValue>(comparer);
    }

    /// <summary>
    /// Keys of an object made this way are compared by their default equality.
    /// </summary>
    private SerializableDictionary()
        : this(null)
    {
    }

    public int Count => dictionary.Count;

    public IEqualityComparer<TKey> Comparer => dictionary.Comparer;

    public IReadOnlyCollection<TKey> Keys => dictionary.Keys;

    public IReadOnlyCollection<TValue> Values => dictionary.Values;

    public TValue this[TKey key]
    {
        get => dictionary[key];
        set => dictionary[key] = value;
    }

    public void Add(TKey key, TValue value) => dictionary.Add(key, value);

    public bool Remove(TKey key) => dictionary.Remove(key);

    public void Clear() => dictionary.Clear();

    public bool ContainsKey(TKey key) => dictionary.ContainsKey(key);

    public bool ContainsValue(TValue value) => dictionary.ContainsValue(value);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => dictionary.TryGetValue(key, out value);

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator() => dictionary.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    [OnSerializing]
    private void FillLists(StreamingContext context)
    {
        // Keys and Values run in the same order as long as nothing changes in between, so a pair
        // shares one index: {a: 1, b: 2} becomes [a, b] and [1, 2].
        keys = [.. dictionary.Keys];
        values = [.. dictionary.Values];
    }

    [OnDeserialized]
    private void FillDictionary(StreamingContext context)
    {
        dictionary.Clear();
        // The lists have to match: a repeated key or a missing value throws, while surplus values
        // are left out.
        for (int i = 0; i < keys.Count; i++)
        {
            dictionary.Add(keys[i], values[i]);
        }
    }
}
