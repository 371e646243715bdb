using System;
using System.Collections.Generic;
using System.IO;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Every scene, template and data asset of the project is read whole, so that wrong content never waits for a player.</summary>
public sealed class AllContentTests : IDisposable
{
    private readonly ShippedContent _content = new();
    private readonly TestWorld _test = new();

    [Fact]
    public void All_content_can_be_loaded()
    {
        var errors = new List<string>();
        int count = 0;
        foreach (string path in Assets.ListPaths("", ".object"))
        {
            Try(() => Assets.Load<Entity>(path));
        }

        foreach (string path in Assets.ListPaths("", ".asset"))
        {
            Try(() => Assets.Load<DataAsset>(path));
        }

        foreach (string path in Assets.ListPaths("", ".scene"))
        {
            Try(() => ReadScene(path + ".scene"));
        }

        Assert.True(errors.Count == 0, string.Join('\n', errors));
        Assert.True(count > 50, $"Only {count} files were found.");

        void Try(Action load)
        {
            count++;
            try
            {
                load();
            }
            catch (ContentException error)
            {
                errors.Add(error.Message);
            }
        }
    }

    /// <summary>A source without a group would be as loud as ever while the options or the map silence the rest.</summary>
    [Fact]
    public void Every_sound_source_belongs_to_a_group_of_the_mix()
    {
        var sources = new List<AudioSource>();
        foreach (string path in Assets.ListPaths("", ".object"))
        {
            Assets.Load<Entity>(path)!.GetAllInChildren(sources, includeInactive: true);
            Assert.True(sources.TrueForAll(source => source.Output != null), path);
        }
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }

    private static void ReadScene(string path)
    {
        var reading = new SceneReading(new ContentReader(File.ReadAllText(Assets.FindFile(path, "")!), path));
        while (reading.MoveNext())
        {
        }
    }
}
