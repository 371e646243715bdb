/*
 * Turns an object graph into the bytes of one binary save, breadth first. Write makes a writer for
 * a single graph, and WriteAll puts down the header, the library and the root, then whatever waits
 * in _waiting until nothing is left. WriteClass and WriteArray pass their values to WriteMember or
 * WritePrimitive; WriteMember gives a new object a number in _ids and queues it, so shared and
 * circular references end as numbers. GetMembers chooses the member names that LegacySave looks
 * for, so the two classes must change together.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Emberwold.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Emberwold;

/// <summary>
/// Writes an object with all that it holds as older builds did ([MS-NRBF]), for <see cref="LegacySave"/> to read. It may be made
/// of whatever has a name in <see cref="SaveTypes"/>.
/// </summary>
internal sealed class LegacyWriter
{
    /// <summary>
    /// Objects and the library draw on one range of numbers: 1 is the root, 2 the library, and
    /// _lastId starts there so that the next object gets 3.
    /// </summary>
    private const int Root = 1;
    private const int Library = 2;
    private const string OwnLibrary = "Emberwold";
    private const string SystemLibrary = "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";

    private static readonly RecordContracts s_contracts = new();

    /// <summary>The format's numbers for types whose values stand in the file as they are.</summary>
    private static readonly Dictionary<Type, byte> s_primitives = new()
    {
        [typeof(bool)] = 1,
        [typeof(byte)] = 2,
        [typeof(double)] = 6,
        [typeof(int)] = 8,
        [typeof(long)] = 9,
        [typeof(float)] = 11,
    };

    private readonly MemoryStream _file = new();
    private readonly BinaryWriter _writer;
    private readonly Type? _surrogateType;
    private readonly ISurrogate? _surrogate;
    /// <summary>
    /// Compares by reference, so two equal but separate objects keep a record each, even if their
    /// type defines Equals by content.
    /// </summary>
    private readonly Dictionary<object, int> _ids = new(ReferenceEqualityComparer.Instance);
    private readonly Queue<object> _waiting = new();
    private int _lastId = Library;

    private LegacyWriter(Type? surrogateType, ISurrogate? surrogate)
    {
        _writer = new BinaryWriter(_file);
        _surrogateType = surrogateType;
        _surrogate = surrogate;
    }

    private enum Record : byte
    {
        Header = 0,
        SystemClass = 4,
        OwnClass = 5,
        Text = 6,
        Array = 7,
        Primitive = 8,
        Reference = 9,
        None = 10,
        End = 11,
        Library = 12,
    }

    /// <summary>What a member or the items of an array may be.</summary>
    private enum Kind : byte
    {
        Primitive = 0,
        Text = 1,
        Anything = 2,
        SystemClass = 3,
        OwnClass = 4,
    }

    public static byte[] Write(object data, Type? surrogateType = null, ISurrogate? surrogate = null)
    {
        var writer = new LegacyWriter(surrogateType, surrogate);
        writer.WriteAll(data);
        return writer._file.ToArray();
    }

    /// <summary>
    /// Whatever lies in another assembly counts as a system type: its record gives no library
    /// number, and as a type argument it is named with SystemLibrary.
    /// </summary>
    private static bool IsOwn(Type type) => type.Assembly == typeof(LegacyWriter).Assembly;

    /// <summary>0 for whatever isn't one.</summary>
    private static byte FindPrimitive(object? value) => value is null ? (byte)0 : s_primitives.GetValueOrDefault(value.GetType());

    private static bool IsPair(Type type) => type.Name == typeof(KeyValuePair<,>).Name;

    /// <summary>
    /// A nested type of our own gets '+' in place of '.', by which LegacySave can tell that it is
    /// nested. Type arguments are named recursively, each with its library: a List of int becomes
    /// System.Collections.Generic.List`1[[System.Int32, mscorlib, ...]].
    /// </summary>
    private static string GetName(Type type)
    {
        string name = IsPair(type) ? type.Name : SaveTypes.GetName(type);
        if (!type.IsConstructedGenericType)
        {
            return IsOwn(type) ? name.Replace('.', '+') : type.FullName!;
        }

        IEnumerable<string> arguments = type.GetGenericArguments()
            .Select(static argument => $"[{GetName(argument)}, {(IsOwn(argument) ? OwnLibrary : SystemLibrary)}]");
        return $"{type.Namespace}.{type.Name}[{string.Join(',', arguments)}]";
    }

    /// <summary>
    /// Makes an array of exactly as many items, which Array.Copy unboxes into the item type. A
    /// generic dictionary seen as a plain IEnumerable yields KeyValuePair values, not
    /// DictionaryEntry, so its pairs fit too.
    /// </summary>
    private static Array ToArray(IEnumerable collection, Type item)
    {
        object?[] items = [.. collection.Cast<object?>()];
        var array = Array.CreateInstance(item, items.Length);
        Array.Copy(items, array, items.Length);
        return array;
    }

    private void WriteAll(object data)
    {
        Begin(Record.Header, Root);
        _writer.Write(-1); // no headers of a remote call
        _writer.Write(1);
        _writer.Write(0);
        Begin(Record.Library, Library);
        _writer.Write(OwnLibrary);
        // The loop looks up each object in _ids, so the root has to be entered first. A null root
        // fails here.
        _ids.Add(data, Root);
        // WriteObject may queue more while this runs. TryDequeue sets next to null once the queue
        // is empty, which ends the loop.
        for (object? next = data; next is not null; _waiting.TryDequeue(out next))
        {
            WriteObject(next, _ids[next]);
        }

        _writer.Write((byte)Record.End);
    }

    private void Begin(Record record, int id)
    {
        _writer.Write((byte)record);
        _writer.Write(id);
    }

    private void WriteObject(object value, int id)
    {
        switch (value)
        {
            case string text:
                Begin(Record.Text, id);
                _writer.Write(text);
                break;
            case Array array:
                WriteArray(array, id);
                break;
            default:
                WriteClass(value, id);
                break;
        }
    }

    private void WriteArray(Array array, int id)
    {
        Type item = array.GetType().GetElementType()!;
        // Failing here leaves the disk alone, since DataPrefs.Save passes on only finished bytes.
        if (item.IsArray || array.Rank > 1)
        {
            throw new JsonSerializationException($"{array.GetType()} has rows within rows, which nothing reads.");
        }

        Begin(Record.Array, id);
        _writer.Write((byte)0); // one row after the other, of which there is one
        _writer.Write(1);
        _writer.Write(array.Length);
        if (s_primitives.TryGetValue(item, out byte primitive))
        {
            _writer.Write((byte)Kind.Primitive);
            _writer.Write(primitive);
            // These items stand bare, without a record byte or type number each, since the array
            // has named their type once.
            foreach (object? value in array)
            {
                WritePrimitive(value);
            }

            return;
        }

        Kind kind = item == typeof(string) ? Kind.Text : item == typeof(object) ? Kind.Anything
            : IsOwn(item) ? Kind.OwnClass : Kind.SystemClass;
        _writer.Write((byte)kind);
        if (kind is Kind.OwnClass or Kind.SystemClass)
        {
            _writer.Write(GetName(item));
            WriteLibraryOf(item);
        }

        foreach (object? value in array)
        {
            WriteMember(value);
        }
    }

    private void WriteClass(object value, int id)
    {
        // What follows keeps the order of the format: names, kinds, type numbers of the primitives
        // alone, library, values. A dictionary with 3 entries has the members 0, null, 3 and an
        // array, so primitives is 8, 0, 8, 0, the kinds are 0, 2, 0, 2 and the type numbers 8, 8.
        Type type = value.GetType();
        (string Name, object? Value)[] members = [.. GetMembers(value, type)];
        Begin(IsOwn(type) ? Record.OwnClass : Record.SystemClass, id);
        // LegacySave knows an enum by its member and ItemMeta by its name before it asks
        // SaveTypes, so neither is looked up there.
        _writer.Write(value is Enum or ItemMeta ? type.FullName! : GetName(type));
        _writer.Write(members.Length);
        foreach ((string name, _) in members)
        {
            _writer.Write(name);
        }

        // Goes by the value, not the declared type: an int in an object member counts as
        // primitive, while null and texts are Anything and bring a record of their own.
        byte[] primitives = [.. members.Select(static member => FindPrimitive(member.Value))];
        _writer.Write([.. primitives.Select(static primitive => (byte)(primitive > 0 ? Kind.Primitive : Kind.Anything))]);
        _writer.Write([.. primitives.Where(static primitive => primitive > 0)]);
        WriteLibraryOf(type);
        for (int i = 0; i < members.Length; i++)
        {
            if (primitives[i] > 0)
            {
                WritePrimitive(members[i].Value);
            }
            else
            {
                WriteMember(members[i].Value);
            }
        }
    }

    private void WriteLibraryOf(Type type)
    {
        // The record of a system class has no place for this number; writing it would shift all
        // that follows.
        if (IsOwn(type))
        {
            _writer.Write(Library);
        }
    }

    /// <summary>Values and texts stand where they belong. Of other objects only the number does; they follow later.</summary>
    private void WriteMember(object? value)
    {
        if (value is null)
        {
            _writer.Write((byte)Record.None);
        }
        else if (FindPrimitive(value) is > 0 and var primitive)
        {
            // Only items of arrays come here, as WriteClass writes primitive members itself.
            // Nothing has named the type of this one yet, so its number goes first.
            _writer.Write((byte)Record.Primitive);
            _writer.Write(primitive);
            WritePrimitive(value);
        }
        else if (value is string or ValueType)
        {
            // Takes a number but no entry in _ids, so a text that is used twice is written twice.
            WriteObject(value, ++_lastId);
        }
        else
        {
            if (!_ids.TryGetValue(value, out int id))
            {
                // Entered before its record is written, so cycles end: if root A holds B and B
                // holds A, B gets 3 and waits, and its record then refers to 1 without queuing
                // anything.
                _ids.Add(value, id = ++_lastId);
                _waiting.Enqueue(value);
            }

            Begin(Record.Reference, id);
        }
    }

    /// <summary>
    /// Each type in s_primitives needs a case here. One without would leave no bytes, and the
    /// reader would lose its place.
    /// </summary>
    private void WritePrimitive(object? value)
    {
        switch (value)
        {
            case bool flag:
                _writer.Write(flag);
                break;
            case byte number:
                _writer.Write(number);
                break;
            case double number:
                _writer.Write(number);
                break;
            case int number:
                _writer.Write(number);
                break;
            case long number:
                _writer.Write(number);
                break;
            case float number:
                _writer.Write(number);
                break;
        }
    }

    private IEnumerable<(string Name, object? Value)> GetMembers(object value, Type type)
    {
        // Comes first, so that a surrogate overrules the forms below for its type.
        if (type == _surrogateType)
        {
            var members = new Dictionary<string, object?>();
            _surrogate!.GetObjectData(value, members);
            return members.Select(static member => (member.Key, member.Value));
        }

        // Only a root value gets this far, since primitives elsewhere are written without a class
        // record.
        if (s_primitives.ContainsKey(type))
        {
            return [("m_value", value)];
        }

        Type[] arguments = type.GetGenericArguments();
        // The order counts: dictionaries and lists are IEnumerable as well and would otherwise be
        // written as sets.
        switch (value)
        {
            case Enum:
                return [(LegacySave.EnumMember, Convert.ChangeType(value, type.GetEnumUnderlyingType()))];
            case ItemMeta meta:
                return [("tags", meta.Tags)];
            case IDictionary entries:
                Array pairs = ToArray(entries, typeof(KeyValuePair<,>).MakeGenericType(arguments));
                return [("Version", 0), ("Comparer", null), ("HashSize", pairs.Length), ("KeyValuePairs", pairs)];
            case IList list:
                // The array is as long as the list, so LegacySave, which takes _size items from
                // _items, gets all of them.
                return [("_items", ToArray(list, arguments[0])), ("_size", list.Count), ("_version", 0)];
            case IEnumerable set:
                Array elements = ToArray(set, arguments[0]);
                return [("Version", 0), ("Comparer", null), ("Capacity", elements.Length), ("Elements", elements)];
            case var _ when IsPair(type):
                // ReadPairs asks for these names in lower case. Reflection fetches the values, as
                // the type arguments are known only at run time.
                return [("key", type.GetProperty("Key")!.GetValue(value)), ("value", type.GetProperty("Value")!.GetValue(value))];
            default:
                // The values are fetched only when WriteClass spreads the result. A type that
                // resolves to another kind of contract fails at the cast.
                return ((JsonObjectContract)s_contracts.ResolveContract(type)).Properties.Where(static field => !field.Ignored)
                    .Select(field => (field.PropertyName!, field.ValueProvider!.GetValue(value)));
        }
    }
}
