using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Emberwold.Engine;

/// <summary>
/// Tells the JSON library what a record is made of: the fields that content files know, too, in their order and under the
/// same names. References to engine objects and events are left out, because another run couldn't resolve them.
/// <see cref="JsonIgnoreAttribute"/> leaves out a field that only content sets. A field that can't be none by its type keeps what
/// it has where a file, which may come from anybody, says none.
/// </summary>
public class RecordContracts : DefaultContractResolver
{
    protected override List<MemberInfo> GetSerializableMembers(Type type)
    {
        return ClassInfo.Of(type).Fields.Select(field => (MemberInfo)field.Info).Where(field => IsWritten((FieldInfo)field)).ToList();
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
