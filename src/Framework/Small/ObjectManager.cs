using Emberwold.Engine;

namespace Emberwold;

/// <summary>Finds templates by the paths that the item database and saves hold: "Content/Loadable/Items/Axe.object".</summary>
public sealed class ObjectManager
{
    private const char dot = '.';

    private ObjectManager()
    {
    }

    public static ObjectManager Instance { get; } = new();

    /// <summary>The template at a stored path, or none.</summary>
    public Entity? GetTemplate(string? path)
    {
        // The beginning is the same for all and never looked at.
        if (string.IsNullOrEmpty(path) || path.Length <= Assets.PathPrefix.Length)
        {
            return null;
        }

        string name = path[Assets.PathPrefix.Length..];
        int end = name.IndexOf(dot);
        return ResourcesLoader.Load<Entity>(end < 0 ? name : name[..end]);
    }

    /// <summary>A new copy of the template, or none, which is logged.</summary>
    public Entity? GetObject(string? path)
    {
        if (string.IsNullOrEmpty(path))
        {
            return null;
        }

        if (GetTemplate(path).IfExists() is { } template)
        {
            return template.Copy();
        }

        Log.Error($"Can't load object {path}");
        return null;
    }
}
