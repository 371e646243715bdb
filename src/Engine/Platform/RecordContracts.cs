using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Emberwold.Engine;

/// <summary>
/// Tells the JSON library what a record is made of: the fields that content files know, too, in their order and under the
/// same names. References to engine objects and events are left out, because another run couldn't resolve them.
/// <see cref="JsonIgnoreAttribute"/> leaves out a field that only content sets.
/// </summary>
/// <remarks>
/// Files may come from anybody. Where one says none, a field that can't be none by its type keeps what it has, and a list or
/// dictionary of records goes without the entry.
/// </remarks>
public class RecordContracts : DefaultContractResolver
{
    protected override List<MemberInfo> GetSerializableMembers(Type type)
    {
        return ClassInfo.Of(type).Fields.Select(field => (MemberInfo)field.Info).Where(field => IsWritten((FieldInfo)field)).ToList();
    }

    protected override JsonArrayContract CreateArrayContract(Type objectType)
    {
        JsonArrayContract contract = base.CreateArrayContract(objectType);
        if (IsRecord(contract.CollectionItemType))
        {
            contract.OnDeserializedCallbacks.Add(static (read, _) => DropNone(read as IList));
        }

        return contract;
    }

    protected override JsonDictionaryContract CreateDictionaryContract(Type objectType)
    {
        JsonDictionaryContract contract = base.CreateDictionaryContract(objectType);
        if (IsRecord(contract.DictionaryValueType))
        {
            contract.OnDeserializedCallbacks.Add(static (read, _) => DropNone((IDictionary)read));
        }

        return contract;
    }

    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization serialization)
    {
        JsonProperty property = base.CreateProperty(member, serialization);
        string name = member.Name.TrimStart('_');
        property.PropertyName = member.DeclaringType!.Namespace == "System.Numerics" ? name.ToLowerInvariant() : name;
        if (new NullabilityInfoContext().Create((FieldInfo)member).WriteState == NullabilityState.NotNull
            && !property.PropertyType!.IsValueType)
        {
            property.ValueProvider = new NeverNone(property.ValueProvider!);
        }

        property.Readable = true;
        property.Writable = true;
        return property;
    }

    protected virtual bool IsWritten(FieldInfo field)
    {
        Type type = field.FieldType;
        Type item = type.IsArray ? type.GetElementType()! : type.IsGenericType ? type.GetGenericArguments()[^1] : type;
        return !typeof(EngineObject).IsAssignableFrom(item) && !typeof(GameEventBase).IsAssignableFrom(type);
    }

    private static bool IsRecord(Type? type) => type is { IsClass: true } && type != typeof(object);

    private static void DropNone(IList? list)
    {
        for (int i = list is null or { IsFixedSize: true } ? -1 : list.Count - 1; i >= 0; i--)
        {
            if (list![i] is null)
            {
                list.RemoveAt(i);
            }
        }
    }

    private static void DropNone(IDictionary entries)
    {
        foreach (object key in entries.Keys.Cast<object>().Where(key => entries[key] is null).ToArray())
        {
            entries.Remove(key);
        }
    }

    private sealed class NeverNone(IValueProvider field) : IValueProvider
    {
        public object? GetValue(object target) => field.GetValue(target);

        public void SetValue(object target, object? value)
        {
            if (value is not null)
            {
                field.SetValue(target, value);
            }
        }
    }
}
