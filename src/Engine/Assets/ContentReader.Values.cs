/*
 * Turns a JSON value into the type that a field or caller asks for. ReadField finds the field, has
 * ReadValue read it and stores the result; ReadValue deals with simple types and hands arrays,
 * lists, tables and records to helpers, which call it again for what lies inside. A reference
 * comes back as null and is filled in later by the setter its container passed along. Field and
 * _owner tell whose value is being read, and ReadField puts the outer pair back afterwards.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Newtonsoft.Json;

namespace Emberwold.Engine;

public sealed partial class ContentReader
{
    /// <summary>
    /// The field whose value is being read, or in which the read list or table lies. What is marked there can narrow down the
    /// values of an <see cref="IContentValue"/>.
    /// </summary>
    public FieldInfo? Field { get; private set; }

    /// <summary>Reads the value at which the reader stands.</summary>
    public T Read<T>() => (T)ReadValue(typeof(T), null, null)!;

    /// <summary>Calls back for each item with the reader at it.</summary>
    public void ReadList(Action item)
    {
        if (_json.TokenType != JsonToken.StartArray)
        {
            throw Unexpected("a list [ … ]");
        }

        // Stops on the closing bracket, not behind it. Each item must likewise leave the reader on
        // its own last token, or the next step skips something.
        while (Next() != JsonToken.EndArray)
        {
            item();
        }
    }

    /// <summary>Calls back for each property of a record with the reader at its value.</summary>
    public void ReadProperties(Action<string> property) => ReadRecord(property);

    /// <summary>
    /// Doesn't move the reader, so another form can be tried after a false. Null is no text.
    /// </summary>
    public bool TryReadText(out string text)
    {
        text = _json.TokenType == JsonToken.String ? (string)_json.Value! : "";
        return _json.TokenType == JsonToken.String;
    }

    /// <summary>
    /// Takes whole numbers, too, so 2 and 2.0 are equally good; like TryReadText it leaves the
    /// reader where it is.
    /// </summary>
    public bool TryReadNumber(out double number)
    {
        bool isNumber = _json.TokenType is JsonToken.Integer or JsonToken.Float;
        number = isNumber ? Convert.ToDouble(_json.Value, CultureInfo.InvariantCulture) : 0.0;
        return isNumber;
    }

    public float[] ReadNumbers(int least, int most)
    {
        var numbers = new List<float>(most);
        ReadList(() => numbers.Add(TryReadNumber(out double number) ? (float)number : throw Unexpected("a number")));
        // Both bounds are allowed, and the count is checked only after the whole list has been
        // read.
        if (numbers.Count < least || numbers.Count > most)
        {
            throw Wrong(least == most ? $"here should be {least} numbers" : $"here should be {least} to {most} numbers");
        }

        return numbers.ToArray();
    }

    /// <summary>A list of lists of numbers.</summary>
    public List<float[]> ReadRows(int least, int most)
    {
        var rows = new List<float[]>();
        ReadList(() => rows.Add(ReadNumbers(least, most)));
        return rows;
    }

    private static string List(IEnumerable<string> names) => string.Join(", ", names);

    /// <summary>
    /// Reads a value of any authored type. A record is read into the one that is there; a reference is set later, by
    /// the given call.
    /// </summary>
    private object? ReadValue(Type type, object? present, Action<object?>? setLater)
    {
        if (TryReadText(out string name))
        {
            // A string is known by the field it stands in, anything else by its type.
            NoteName(type == typeof(string) ? Field : type, name);
        }

        if (Nullable.GetUnderlyingType(type) is { } inner)
        {
            return _json.TokenType == JsonToken.Null ? null : ReadValue(inner, null, setLater);
        }

        // Must come before the switch: Type.GetTypeCode gives an enum the code of its underlying
        // number, and names would be refused there.
        if (type.IsEnum)
        {
            return ReadEnum(type);
        }

        switch (Type.GetTypeCode(type))
        {
            case TypeCode.Boolean:
                return _json.TokenType == JsonToken.Boolean ? _json.Value : throw Unexpected("true or false");
            case TypeCode.String:
                return _json.TokenType is JsonToken.String or JsonToken.Null ? _json.Value : throw Unexpected("a text");
            case TypeCode.Single or TypeCode.Double:
                return TryReadNumber(out double number)
                    ? Convert.ChangeType(number, type, CultureInfo.InvariantCulture)
                    : throw Unexpected("a number");
            case TypeCode.SByte or TypeCode.Byte or TypeCode.Int16 or TypeCode.UInt16 or TypeCode.Int32 or TypeCode.UInt32
                or TypeCode.Int64 or TypeCode.UInt64:
                return ReadWholeNumber(type);
        }

        if (typeof(IContentValue).IsAssignableFrom(type))
        {
            // Null never reaches the type's own reading.
            return _json.TokenType == JsonToken.Null ? null : ReadOwnForm(type);
        }

        if (type == typeof(Vector2))
        {
            float[] parts = ReadNumbers(2, 2);
            return new Vector2(parts[0], parts[1]);
        }

        if (type == typeof(Vector3))
        {
            float[] parts = ReadNumbers(3, 3);
            return new Vector3(parts[0], parts[1], parts[2]);
        }

        if (type == typeof(Vector4))
        {
            float[] parts = ReadNumbers(4, 4);
            return new Vector4(parts[0], parts[1], parts[2], parts[3]);
        }

        if (type == typeof(Quaternion))
        {
            // A rotation is written as three angles, not as the four parts of a quaternion.
            float[] euler = ReadNumbers(3, 3);
            return Angles.ToRotation(euler[0], euler[1], euler[2]);
        }

        // Stands before the test for null, since a null reference has to go through the setter as
        // well. Where no setter was given, as in Read, a reference is refused.
        if (IsReference(type))
        {
            ReadReference(type, setLater ?? throw Wrong($"a reference to a {type.Name} can't stand here"));
            return null;
        }

        if (_json.TokenType == JsonToken.Null)
        {
            return null;
        }

        return ReadComposite(type, present);
    }

    private static bool IsReference(Type type)
    {
        // Interfaces stand for roles of components and assets, but for those of collections.
        return typeof(EngineObject).IsAssignableFrom(type) || (type.IsInterface && !type.IsGenericType);
    }

    private object? ReadComposite(Type type, object? present)
    {
        if (typeof(GameEventBase).IsAssignableFrom(type))
        {
            // The event already in the field is kept and only its calls are replaced.
            var calls = (GameEventBase?)present ?? (GameEventBase)ClassInfo.Of(type).Make();
            ReadCalls(calls);
            return calls;
        }

        // Has to come before the test for IList, which arrays implement, too, though they have no
        // generic argument to read items by.
        if (type.IsArray)
        {
            return ReadArray(type.GetElementType()!);
        }

        if (typeof(IDictionary).IsAssignableFrom(type))
        {
            return ReadTable(type);
        }

        if (typeof(IList).IsAssignableFrom(type))
        {
            // A list is made anew, so what the file says replaces the present items and doesn't
            // add to them.
            var list = (IList)ClassInfo.Of(type).Make();
            ReadItems(type.GetGenericArguments()[0], list);
            return list;
        }

        return ReadNested(type, present);
    }

    private object ReadOwnForm(Type type)
    {
        Type declaring = type;
        MethodInfo? read = null;
        while (read is null && declaring != typeof(object))
        {
            // GetMethod doesn't find static methods inherited from a base class, so the bases are
            // searched one after the other. The type first asked for is still what gets passed on.
            read = declaring.GetMethod(nameof(IContentValue.ReadContent), [typeof(ContentReader), typeof(Type)]);
            declaring = declaring.BaseType!;
        }

        // Without this flag a ContentException would arrive wrapped in a
        // TargetInvocationException.
        return read!.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [this, type], null)!;
    }

    private object ReadEnum(Type type)
    {
        if (_json.TokenType == JsonToken.StartArray)
        {
            long flags = 0;
            // Flags are joined bit by bit: names worth 1 and 4 give 5, and an empty list gives 0.
            ReadList(() => flags |= Convert.ToInt64(ReadEnum(type), CultureInfo.InvariantCulture));
            return Enum.ToObject(type, flags);
        }

        if (_json.TokenType == JsonToken.Integer)
        {
            // Numbers are taken as they are, even where no name has that value.
            return Enum.ToObject(type, _json.Value!);
        }

        // IsDefined wants one exact name. Enum.Parse alone would also take digits or several names
        // with commas.
        if (TryReadText(out string name) && Enum.IsDefined(type, name))
        {
            return Enum.Parse(type, name);
        }

        throw Unexpected($"one of {List(Enum.GetNames(type))}");
    }

    private object ReadWholeNumber(Type type)
    {
        if (_json.TokenType != JsonToken.Integer)
        {
            throw Unexpected("a whole number");
        }

        try
        {
            // 300 for a byte overflows here and becomes an error about the content; 3.0 was
            // refused above, as it is no integer token.
            return Convert.ChangeType(_json.Value!, type, CultureInfo.InvariantCulture);
        }
        catch (OverflowException)
        {
            throw Wrong($"{_json.Value} is too large or too small");
        }
    }

    private Array ReadArray(Type element)
    {
        // References inside are set later, by their place, so they need the array itself and not the list it grows in.
        var items = new List<object?>();
        // A box for the array, which can be made only when the number of items is known. The
        // queued setters hold the box and look into it when they run.
        var holder = new Array?[1];
        ReadList(() =>
        {
            // Each item has its own copy of the place, so a late setter still hits the right one
            // after the list has grown.
            int place = items.Count;
            items.Add(null);
            items[place] = ReadValue(element, null, value => holder[0]!.SetValue(value, place));
        });
        var array = Array.CreateInstance(element, items.Count);
        for (int i = 0; i < items.Count; i++)
        {
            array.SetValue(items[i], i);
        }

        holder[0] = array;
        return array;
    }

    private void ReadItems(Type element, IList list)
    {
        bool isValue = element.IsValueType;
        ReadList(() =>
        {
            // The index the item will get when it is added below. A reference is added as null,
            // which keeps the place for its setter.
            int place = list.Count;
            object? item = ReadValue(element, null, isValue ? null : value => list[place] = value);
            list.Add(item);
        });
    }

    private IDictionary ReadTable(Type type)
    {
        Type[] kinds = type.GetGenericArguments();
        var table = (IDictionary)ClassInfo.Of(type).Make();
        ReadRecord(name =>
        {
            NoteName(Field, name);
            // Names in JSON are texts, so "3" becomes 3 where the keys are of type int.
            object key = ToPlain(name, kinds[0], _json.LineNumber)!;
            // If a key stands twice, the later value wins.
            table[key] = ReadValue(kinds[1], null, value => table[key] = value);
        });
        return table;
    }

    /// <summary>A plain record inside a component or asset. Where the field is of a base class, "$type" says which one.</summary>
    private object ReadNested(Type type, object? present)
    {
        // A record that is there already is changed in place, and fields the file doesn't mention
        // keep their values.
        object? record = present;
        bool isFirst = true;
        ReadRecord(name =>
        {
            if (name == "$type" && isFirst)
            {
                Type named = ReadTypeName(type);
                // Only a record of exactly the named type is kept; otherwise a new one takes its
                // place and the old values are gone.
                record = record is not null && record.GetType() == named ? record : ClassInfo.Of(named).Make();
            }
            else
            {
                // Made only at the first field, so that "$type" can choose the class before. After
                // that, "$type" is looked up like any field name.
                ReadField(record ??= MakeRecord(type), name);
            }

            isFirst = false;
        });
        // Reached without a record when the braces are empty: that still gives an object with the
        // defaults of its class.
        return record ?? MakeRecord(type);
    }

    private object MakeRecord(Type type)
    {
        if (type.IsAbstract || type.IsInterface)
        {
            throw Wrong($"'$type' must come first and say which {type.Name} this is");
        }

        return ClassInfo.Of(type).Make();
    }

    private Type ReadTypeName(Type expected)
    {
        string name = TryReadText(out string text) ? text : throw Unexpected("the name of a type");
        return TypeNames.Find(name, expected) ?? throw Wrong($"there is no {expected.Name} '{name}'");
    }

    private void ReadField(object owner, string name)
    {
        ClassInfo info = ClassInfo.Of(owner.GetType());
        AuthoredField field = info.FindField(name)
            ?? throw Wrong($"{info.Type.Name} has no field '{name}'. It has: {List(info.Fields.Select(known => known.Name))}");
        // A shared object is not handed on, since reading into it would change it for its other
        // holders; a new one is made. Values are copied by GetValue and need no such care.
        object? present = field.IsShared && !field.Info.FieldType.IsValueType ? null : field.Info.GetValue(owner);
        bool isReference = IsReference(field.Info.FieldType);
        (FieldInfo?, object?) outer = (Field, _owner);
        (Field, _owner) = (field.Info, owner);
        // The setter keeps this owner and field, as Field and _owner will be others when it runs.
        object? value = ReadValue(field.Info.FieldType, present, late => field.Info.SetValue(owner, late));
        (Field, _owner) = outer;
        // For a reference, ReadValue gives null only as a stand-by; storing that would wipe the
        // present value, and the setter does the writing.
        if (!isReference)
        {
            field.Info.SetValue(owner, value);
        }
    }

    /// <summary>Noted when the whole file is read: what stands beside the name may follow it.</summary>
    private void NoteName(MemberInfo? marked, string name)
    {
        // Names outside a field, such as an entity's tag, have no owner and are not noted.
        if (NameNotes.Current is { } notes && marked is not null && _owner is { } owner)
        {
            int line = _json.LineNumber;
            // The last argument lets the receiver ask for another field of the same owner by name,
            // with the value it has at that later time.
            _references.Add(() => notes.Add(_file, marked, name, line,
                field => ClassInfo.Of(owner.GetType()).FindField(field)!.Info.GetValue(owner)));
        }
    }
}
