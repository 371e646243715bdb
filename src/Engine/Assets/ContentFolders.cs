using System;
using System.IO;

namespace Emberwold.Engine;

/// <summary>Finds the content beside the program, or above it while the program runs in a checkout.</summary>
public static class ContentFolders
{
    /// <summary>What people write and draw, then what the content builder has made.</summary>
    public static string[] Find()
    {
        for (string? folder = AppContext.BaseDirectory; folder is not null; folder = Path.GetDirectoryName(folder))
        {
            string loadable = Path.Combine(folder, "Content", "Loadable");
            if (Directory.Exists(loadable))
            {
                return [loadable, Path.Combine(folder, "Content", "Built")];
            }
        }

        throw new ContentException($"There is no folder Content/Loadable at {AppContext.BaseDirectory} or above it.");
    }
}
