using System;
using System.Collections;
using System.Linq;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Emberwold.Engine;

/// <summary>
/// The stricter contract of <see cref="RecordJson"/>: no dictionaries, and nothing is ever missing. An absent text is written
/// as an empty one, an absent list as an empty list and an absent record as a new one.
/// </summary>
internal sealed class PlainRecordContracts : RecordContracts
{
    protected override bool IsWritten(FieldInfo field)
    {
        return base.IsWritten(field) && !typeof(IDictionary).IsAssignableFrom(field.FieldType);
    }

    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization serialization)
    {
        JsonProperty property = base.CreateProperty(member, serialization);
        Type type = property.PropertyType!;
        if (type != typeof(string) && typeof(IEnumerable).IsAssignableFrom(type))
        {
            property.ObjectCreationHandling = ObjectCreationHandling.Replace;
        }

        if (FindStandIn(type) is { } makeStandIn)
        {
            // What is read into the stand-in of a struct's field would be lost.
            if (member.DeclaringType!.IsValueType)
            {
                property.ObjectCreationHandling = ObjectCreationHandling.Replace;
            }

            property.ValueProvider = new NeverMissing(property.ValueProvider!, makeStandIn);
        }

        return property;
    }

    private static Func<object>? FindStandIn(Type type)
    {
        if (type == typeof(string))
        {
            return () => "";
        }

        if (type.IsArray)
        {
            return () => Array.CreateInstance(type.GetElementType()!, 0);
        }

        bool canBeMade = type.IsClass && !type.IsAbstract && type != typeof(object)
            && type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes) is not null;
        return canBeMade && !Holds(type, type, 0) ? () => ClassInfo.Of(type).Make() : null;
    }

    /// <summary>A record that can hold one of its own kind would be written without end.</summary>
    private static bool Holds(Type type, Type sought, int depth)
    {
        return depth > 8 || ClassInfo.Of(type).Fields.Select(field => field.Info.FieldType)
            .Any(inner => inner == sought || (inner.IsClass && inner != typeof(string) && Holds(inner, sought, depth + 1)));
    }

    private sealed class NeverMissing(IValueProvider field, Func<object> makeStandIn) : IValueProvider
    {
        public object GetValue(object target) => field.GetValue(target) ?? makeStandIn();

        public void SetValue(object target, object? value) => field.SetValue(target, value);
    }
}
