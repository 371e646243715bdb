using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

public static class ResourcesLoader
{
    public static T? Load<T>(string path)
        where T : class
    {
        return Assets.Load<T>(path);
    }

    public static List<T> LoadAll<T>(string path)
        where T : EngineObject
    {
        return Assets.LoadAll<T>(path);
    }

    /// <summary>The rest of a path, from the folder on and without the extension; none without that folder.</summary>
    public static string? CropPath(string path, string startAfterPart)
    {
        string[] parts = path.Split('/');
        int first = Array.FindIndex(parts, part => part.Equals(startAfterPart, StringComparison.OrdinalIgnoreCase));
        if (first < 0)
        {
            return null;
        }

        parts[^1] = parts[^1].Split('.')[0];
        return string.Join('/', parts.Skip(first));
    }
}
