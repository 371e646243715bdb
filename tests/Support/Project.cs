/*
 * Climbs from the folder of the test binaries to the nearest one that holds Emberwold.slnx, and
 * keeps that path for the whole run.
 */
using System;
using System.IO;

namespace Emberwold.Tests;

/// <summary>The checkout that these tests were built in.</summary>
public static class Project
{
    public static string Root { get; } = FindRoot();

    private static string FindRoot()
    {
        string? folder = AppContext.BaseDirectory;
        while (folder is not null && !File.Exists(Path.Combine(folder, "Emberwold.slnx")))
        {
            // BaseDirectory ends in a separator, so the first step only strips that; above the
            // root comes null, which ends the loop.
            folder = Path.GetDirectoryName(folder);
        }

        return folder ?? throw new InvalidOperationException("The tests don't lie in a checkout.");
    }
}
