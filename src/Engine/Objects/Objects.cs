using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>What can be done with any object: finding, copying, destroying. Searches never find templates.</summary>
public static class Objects
{
    /// <summary>Destroys an entity, component or asset at the end of the frame, or after a time. Until then it goes on.</summary>
    public static void Destroy(EngineObject? subject, float afterGameSeconds = 0f) => World.Current.Destroy(subject, afterGameSeconds);

    /// <summary>Destroys at once, with all hooks, before the next statement.</summary>
    public static void DestroyNow(EngineObject? subject) => World.Current.DestroyNow(subject);

    /// <summary>An independent copy of an asset, which no path leads to.</summary>
    public static T CopyAsset<T>(T asset)
        where T : DataAsset
    {
        return Copier.Copy<T>([asset])[0];
    }

    /// <summary>Copies of assets that refer to one another: the copies do so, too, and not to the originals.</summary>
    public static T[] CopyAssets<T>(params ReadOnlySpan<T> assets)
        where T : DataAsset
    {
        return Copier.Copy(assets);
    }

    /// <summary>The first one of a class or interface in the loaded scene, depth first, or none.</summary>
    public static T? FindFirst<T>(bool includeInactive = false)
        where T : class
    {
        IReadOnlyList<Entity> roots = World.Current.Roots;
        for (int i = 0; i < roots.Count; i++)
        {
            if (roots[i].GetInChildren<T>(includeInactive) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    public static List<T> FindAll<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        foreach (Entity root in World.Current.Roots)
        {
            root.GetAllInChildren(found, includeInactive);
        }

        return found;
    }

    /// <summary>The first active entity with a tag, or none.</summary>
    public static Entity? FindByTag(string tag) => Find(tag, static (entity, tag) => entity.Tag == tag);

    /// <summary>The first active entity of a name, or none.</summary>
    public static Entity? FindByName(string name) => Find(name, static (entity, name) => entity.Name == name);

    private static Entity? Find(string sought, Func<Entity, string, bool> fits)
    {
        foreach (Entity root in World.Current.Roots)
        {
            if (Find(root, sought, fits) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    private static Entity? Find(Entity entity, string sought, Func<Entity, string, bool> fits)
    {
        if (!entity.IsActive)
        {
            return null;
        }

        if (fits(entity, sought))
        {
            return entity;
        }

        for (int i = 0; i < entity.Transform.ChildCount; i++)
        {
            if (Find(entity.Transform.GetChild(i).Entity, sought, fits) is { } found)
            {
                return found;
            }
        }

        return null;
    }
}
