using System;
using System.Collections.Generic;
using System.IO;
using Emberwold.Engine;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Every scene, template and data asset of the project is read whole, so that wrong content never waits for a player.</summary>
public sealed class AllContentTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    [Fact]
    public void All_content_can_be_loaded()
    {
        var errors = new List<string>();
        int count = 0;

        // A text that lacks a language, or is translated and never said, is a warning while it is written, and an error here. Files
        // are read once, so they come before all that names them.
        using (var log = new LogNotes(LogLevel.Warning))
        {
            foreach (string name in MachineFiles.ListNames())
            {
                Try(() => Assets.Load<WorldMachineDatabase>(MachineFiles.FindPath(name)!));
            }

            errors.AddRange(log.Texts);
        }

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

        void Try(System.Action load)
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

    /// <summary>Without the item database, for instance, a level would forget all that is done in it.</summary>
    [Fact]
    public void Every_level_that_can_be_entered_has_the_services_once()
    {
        var services = new List<Component>();
        Assets.Load<Entity>("Project/LevelServices")!.GetAllInChildren(services, includeInactive: true);
        foreach (string path in Assets.ListPaths("", ".scene"))
        {
            var present = new List<Component>();
            foreach (Entity root in ReadScene(path + ".scene"))
            {
                var found = new List<Component>();
                root.GetAllInChildren(found, includeInactive: true);
                present.AddRange(found);
            }

            if (present.Exists(component => component is EntryPoint))
            {
                Assert.All(services, service => Assert.True(
                    present.FindAll(component => component.GetType() == service.GetType()).Count == 1,
                    $"{path} needs the template Project/LevelServices and no {service.GetType().Name} beside it."));
            }
        }
    }

    public void Dispose() => _test.Dispose();

    private static IReadOnlyList<Entity> ReadScene(string path)
    {
        var reading = new SceneReading(new ContentReader(File.ReadAllText(Assets.FindFile(path, "")!), path));
        while (reading.MoveNext())
        {
        }

        return reading.Roots;
    }
}
