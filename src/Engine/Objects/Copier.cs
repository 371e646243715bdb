/*
 * Copies entity trees and data assets in two passes, so that references between the copied objects
 * can be turned to the copies. The first pass makes an empty counterpart of each object and notes
 * it in the original's CopyTarget. The second fills the authored fields, where CopyValue reads
 * that mark for engine objects and recurses into plain data and collections. The marks are cleared
 * at the end, since one left behind would draw a later copy's references to this copy. The marks
 * and s_pairs are shared state, used under s_gate.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Threading;

namespace Emberwold.Engine;

/// <summary>
/// Copies entities with all below them, and data assets. Authored values are copied deep, references inside the original
/// point inside the copy, and all that isn't authored starts as the constructor leaves it. Nothing of a copy runs yet.
/// </summary>
internal static class Copier
{
    private static readonly Lock s_gate = new();
    private static readonly List<(Entity Original, Entity Copy)> s_pairs = new();
    /// <summary>
    /// Has a lock of its own because AuthoredField's constructor asks IsShared without holding
    /// s_gate.
    /// </summary>
    private static readonly Dictionary<Type, bool> s_shared = new();

    public static Entity Copy(Entity original) => Copy(original, null, null);

    /// <summary>Also notes the counterparts of named objects, so that a reader can address the inside of the copy.</summary>
    public static Entity Copy(Entity original, Dictionary<string, EngineObject>? ids, Dictionary<string, EngineObject>? copiedIds)
    {
        // Templates are copied while workers read others, and the marks on their objects are in use until the end.
        using Lock.Scope scope = s_gate.EnterScope();
        // The lock lets its own thread in again, so a copy begun within another may find entries
        // here. It works from this index on and removes only those.
        int first = s_pairs.Count;
        // The whole tree must stand before a field is filled: a component may refer to an entity
        // that comes later in the walk.
        Entity root = MakeShell(original);
        for (int i = first; i < s_pairs.Count; i++)
        {
            (Entity from, Entity to) = s_pairs[i];
            for (int c = 0; c < from.ComponentList.Count; c++)
            {
                // The index pairs the two lists because MakeShell attaches the twins in the
                // original's order.
                CopyFields(from.ComponentList[c], to.ComponentList[c]);
            }
        }

        if (ids is not null)
        {
            foreach ((string id, EngineObject named) in ids)
            {
                // Named objects outside the copied tree carry no mark and are left out.
                if (named.CopyTarget is { } counterpart)
                {
                    copiedIds![id] = counterpart;
                }
            }
        }

        for (int i = first; i < s_pairs.Count; i++)
        {
            Entity from = s_pairs[i].Original;
            from.CopyTarget = null;
            from.Transform.CopyTarget = null;
            foreach (Component component in from.ComponentList)
            {
                component.CopyTarget = null;
            }
        }

        s_pairs.RemoveRange(first, s_pairs.Count - first);
        // Only the root is renamed: "Lamp" becomes "Lamp(Clone)", while its children keep their
        // names.
        root.Name = original.Name + "(Clone)";
        return root;
    }

    /// <summary>Copies assets; where one refers to another of them, its copy refers to the copy.</summary>
    public static T[] Copy<T>(ReadOnlySpan<T> originals)
        where T : DataAsset
    {
        using Lock.Scope scope = s_gate.EnterScope();
        var copies = new T[originals.Length];
        try
        {
            for (int i = 0; i < copies.Length; i++)
            {
                copies[i] = (T)ClassInfo.Of(originals[i].GetType()).Make();
                copies[i].Name = originals[i].Name + "(Clone)";
                originals[i].CopyTarget = copies[i];
            }

            for (int i = 0; i < copies.Length; i++)
            {
                CopyFields(originals[i], copies[i]);
            }
        }
        finally
        {
            // Runs after a failure, too, and covers originals that the first loop never reached.
            foreach (T original in originals)
            {
                original.CopyTarget = null;
            }
        }

        return copies;
    }

    /// <summary>True where original and copy may hold the same value: plain values, texts, immutable types, assets.</summary>
    public static bool IsShared(Type type)
    {
        // The lock isn't held while the answer is worked out. Two threads may then both do the
        // work, but they store the same result.
        lock (s_shared)
        {
            if (s_shared.TryGetValue(type, out bool known))
            {
                return known;
            }
        }

        // A struct passes if all its instance fields do: one of three floats is shared, one that
        // holds a List isn't. Being an engine object isn't enough to pass, so such references
        // reach CopyValue and are redirected there.
        bool shared = type == typeof(string)
            || type == typeof(Type)
            || (typeof(IContentValue).IsAssignableFrom(type) && !typeof(ICloneable).IsAssignableFrom(type))
            || typeof(Delegate).IsAssignableFrom(type)
            || type.IsPrimitive
            || type.IsEnum
            || (type.IsValueType && type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
                .All(field => field.FieldType == type || IsShared(field.FieldType)));
        lock (s_shared)
        {
            s_shared[type] = shared;
        }

        return shared;
    }

    public static void CopyFields(object from, object to)
    {
        foreach (AuthoredField field in ClassInfo.Of(from.GetType()).Fields)
        {
            object? value = field.Info.GetValue(from);
            // The value that the constructor left in the copy goes along, so that CopyValue can
            // fill that object instead of making another.
            field.Info.SetValue(to, field.IsShared ? value : CopyValue(value, field.Info.GetValue(to)));
        }
    }

    /// <summary>What a reference in the original becomes in the copy.</summary>
    public static T? Redirect<T>(T? reference)
        where T : EngineObject
    {
        return reference is { CopyTarget: T counterpart } ? counterpart : reference;
    }

    private static object? CopyValue(object? value, object? made)
    {
        // The order matters: an array is also an IList, but has a fixed size and would throw on
        // Clear or Add.
        switch (value)
        {
            case null:
                return null;
            case EngineObject reference:
                return reference.CopyTarget ?? reference;
            case GameEventBase calls:
                return calls.CopyTo((GameEventBase?)made ?? (GameEventBase)ClassInfo.Of(value.GetType()).Make());
            case IContentValue and ICloneable changing:
                return changing.Clone();
            case Array array:
                return CopyArray(array);
            case IDictionary table:
                return CopyTable(table, made as IDictionary);
            case IList list:
                return CopyList(list, made as IList);
        }

        Type type = value.GetType();
        // The field's declared type may hide a shared value: a field of type object that holds the
        // number 5 ends here.
        if (IsShared(type))
        {
            return value;
        }

        // A HashSet is no IList, and its private storage isn't authored, so CopyFields would leave
        // it empty.
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(HashSet<>))
        {
            return Activator.CreateInstance(type, value);
        }

        // A struct is always made anew, as a box that CopyFields changes in place. A plain object
        // held by two fields becomes two copies.
        object copy = made is not null && made.GetType() == type && !type.IsValueType ? made : ClassInfo.Of(type).Make();
        CopyFields(value, copy);
        return copy;
    }

    private static Array CopyArray(Array array)
    {
        // The clone already holds the right elements if their type is shared; otherwise each is
        // replaced.
        var copy = (Array)array.Clone();
        if (!IsShared(array.GetType().GetElementType()!))
        {
            for (int i = 0; i < copy.Length; i++)
            {
                copy.SetValue(CopyValue(array.GetValue(i), null), i);
            }
        }

        return copy;
    }

    private static IList CopyList(IList list, IList? made)
    {
        IList copy = made is not null && made.GetType() == list.GetType() ? made : (IList)Activator.CreateInstance(list.GetType())!;
        // The constructor may have put defaults in: with two of them, a list of three would
        // otherwise end up with five.
        copy.Clear();
        foreach (object? item in list)
        {
            copy.Add(CopyValue(item, null));
        }

        return copy;
    }

    private static IDictionary CopyTable(IDictionary table, IDictionary? made)
    {
        // Keeping the constructor's table also keeps its comparer, which a newly created one
        // wouldn't have.
        IDictionary copy = made ?? (IDictionary)Activator.CreateInstance(table.GetType())!;
        copy.Clear();
        foreach (DictionaryEntry entry in table)
        {
            copy[entry.Key] = CopyValue(entry.Value, null);
        }

        return copy;
    }

    /// <summary>
    /// Builds the entity and, by recursion, all below it. The constructor used here adds nothing to
    /// a world, so no hook runs.
    /// </summary>
    private static Entity MakeShell(Entity original)
    {
        var transform = (Transform)ClassInfo.Of(original.Transform.GetType()).Make();
        original.Transform.CopyTo(transform);
        // Layer is set while the copy has no components, so its setter notifies none.
        var copy = new Entity(original.Name, transform)
        {
            Tag = original.Tag,
            Layer = original.Layer,
            IsStatic = original.IsStatic,
            IsSelfActive = original.IsSelfActive,
        };
        original.CopyTarget = copy;
        original.Transform.CopyTarget = transform;
        s_pairs.Add((original, copy));
        foreach (Component component in original.ComponentList)
        {
            var twin = (Component)component.Class.Make();
            // The twin isn't created yet, so the setter only stores the flag and doesn't ask for
            // an owner or a world.
            twin.ComponentEnabled = component.ComponentEnabled;
            component.CopyTarget = twin;
            copy.Attach(twin);
        }

        for (int i = 0; i < original.Transform.ChildCount; i++)
        {
            MakeShell(original.Transform.GetChild(i).Entity).Transform.LinkTo(transform);
        }

        return copy;
    }
}
