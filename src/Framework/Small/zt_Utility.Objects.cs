using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Objects: made and destroyed by way of the pools while there are any, and found by name.</summary>
public static partial class zt_Utility
{
    private static readonly HashSet<int> m_UniqueIDs = new();

    /// <summary>A number that was not given out before.</summary>
    public static int UniqueID
    {
        get
        {
            int id = Chance.Below(1_000_000_000);
            while (!m_UniqueIDs.Add(id))
            {
                if (m_UniqueIDs.Count > 999_999_999)
                {
                    ClearUniqueIDs();
                    Log.Warning(
                        "Warning (qk_Utility.UniqueID) More than 1 billion unique IDs have been generated. This seems like an "
                        + "awful lot for a game client. Clearing dictionary and starting over!");
                }

                id = Chance.Below(1_000_000_000);
            }

            return id;
        }
    }

    private static bool HasPools => zt_PoolManager.HasInstance && zt_PoolManager.Instance!.IsLive;

    public static Entity Instantiate(Entity original) => Instantiate(original, Vector3.Zero, Quaternion.Identity);

    public static Entity Instantiate(Entity original, Vector3 position, Quaternion rotation)
    {
        if (!HasPools)
        {
            return original.Copy(position, rotation);
        }

        return GlobalEventReturn<Entity, Vector3, Quaternion, Entity>.Send(
            "qk_PoolManager Instantiate", original, position, rotation)!;
    }

    /// <summary>Destroys an object after some game time, or gives it back to its pool.</summary>
    public static void Destroy(Entity obj, float t = 0f)
    {
        if (HasPools)
        {
            GlobalEvent<Entity, float>.Send("qk_PoolManager Destroy", obj, t);
        }
        else
        {
            Objects.Destroy(obj, t);
        }
    }

    public static void Activate(Entity obj, bool activate = true) => obj.SetActive(activate);

    /// <summary>The object's own flag, whatever its parents are.</summary>
    public static bool IsActive(Entity obj) => obj.IsSelfActive;

    /// <summary>The first one below that has the name in any letter case, or contains it, depth first.</summary>
    public static Transform? GetTransformByNameInChildren(
        Transform trans, string name, bool includeInactive = false, bool subString = false)
    {
        for (int i = 0; i < trans.ChildCount; i++)
        {
            Transform child = trans.GetChild(i);
            if (IsNamed(child, name, subString) && (includeInactive || child.Entity.IsActive))
            {
                return child;
            }

            if (GetTransformByNameInChildren(child, name, includeInactive, subString).IfExists() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>The nearest one above. What has to be active is the object just below it.</summary>
    public static Transform? GetTransformByNameInAncestors(
        Transform trans, string name, bool includeInactive = false, bool subString = false)
    {
        for (Transform below = trans; below.Parent.IfExists() is { } parent; below = parent)
        {
            if (IsNamed(parent, name, subString) && (includeInactive || below.Entity.IsActive))
            {
                return parent;
            }
        }

        return null;
    }

    /// <summary>Those on the object and its active descendants.</summary>
    public static List<T> ChildComponentsToList<T>(Transform t)
        where T : class
    {
        return t.Entity.GetAllInChildren<T>();
    }

    public static void ClearUniqueIDs() => m_UniqueIDs.Clear();

    /// <summary>A number for a place, the same in every run.</summary>
    public static int PositionToID(Vector3 position)
    {
        return (int)MathF.Abs((position.X * 10000f) + (position.Y * 1000f) + (position.Z * 100f));
    }

    private static bool IsNamed(Transform transform, string name, bool subString)
    {
        string own = transform.Entity.Name;
        return subString
            ? own.Contains(name, StringComparison.OrdinalIgnoreCase)
            : own.Equals(name, StringComparison.OrdinalIgnoreCase);
    }
}
