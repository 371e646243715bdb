using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;

namespace Emberwold.Engine;

/// <summary>
/// Replaces the running scene. The order is fixed: the old objects are disabled and destroyed, "unloaded", the new scene is
/// the active one, its creation and enable hooks, "loaded", "active changed"; start hooks follow in the next frame.
/// </summary>
public sealed class SceneChanger(World world)
{
    private static readonly TimeSpan s_readingTimeEachFrame = TimeSpan.FromMilliseconds(8);

    private SceneLoad? _load;
    private SceneReading? _reading;
    private bool _atOnce;

    public event Action<Scene>? Unloaded;

    public event Action<Scene>? Loaded;

    /// <summary>The former scene and the new one.</summary>
    public event Action<Scene, Scene>? ActiveChanged;

    public Scene Active { get; private set; } = new("", "");

    /// <summary>Finds a scene by its name or path, or none.</summary>
    public static Scene? Find(string nameOrPath) => Assets.FindScene(nameOrPath);

    /// <summary>Has a worker read what a scene needs, where it is likely to be the next one.</summary>
    public void ReadAhead(string nameOrPath)
    {
        if (Find(nameOrPath) is { } scene)
        {
            world.GetSystem<Arrivals>().AddIdle(ReadingAhead.Read(Assets.GetPath(scene)));
        }
    }

    /// <summary>Changes to a scene at the end of this frame.</summary>
    public SceneLoad Load(string nameOrPath) => Begin(nameOrPath, atOnce: true);

    /// <summary>Reads a scene over several frames while the present one goes on, then changes to it.</summary>
    public SceneLoad LoadOverFrames(string nameOrPath) => Begin(nameOrPath, atOnce: false);

    internal void ChangeIfAsked()
    {
        if (_load is not { } load || _reading is not { } reading)
        {
            return;
        }

        try
        {
            var watch = Stopwatch.StartNew();
            while (reading.MoveNext())
            {
                if (!_atOnce && !world.SideWork.IsAwaited && watch.Elapsed > s_readingTimeEachFrame)
                {
                    load.Progress = reading.Progress * 0.9f;
                    return;
                }
            }
        }
        catch (Exception error)
        {
            _load = null;
            _reading = null;
            load.HasFailed = true;
            load.IsDone = true;
            Log.Exception(error, load.Scene);
            return;
        }

        _load = null;
        _reading = null;
        Change(load.Scene, reading.Roots);
        load.Progress = 1f;
        load.IsDone = true;
    }

    /// <summary>Changes to a scene that a test or tool has made in memory.</summary>
    internal void Change(Scene scene, IReadOnlyList<Entity> roots)
    {
        Scene former = Active;
        world.NotifySceneEnding();
        while (world.Roots.FirstOrDefault(static root => !root.SurvivesSceneChange) is { } root)
        {
            world.DestroyNow(root); // what its hooks make goes, too
        }

        Raise(() => Unloaded?.Invoke(former));
        Active = scene;
        world.AddScene(roots);
        world.NotifySceneLoaded();
        Raise(() => Loaded?.Invoke(scene));
        Raise(() => ActiveChanged?.Invoke(former, scene));
    }

    private static void Raise(Action notice)
    {
        try
        {
            notice();
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }

    private SceneLoad Begin(string nameOrPath, bool atOnce)
    {
        Scene scene = Find(nameOrPath) ?? throw new ArgumentException($"There is no scene '{nameOrPath}'.");
        if (_load is { } abandoned)
        {
            abandoned.HasFailed = true;
            abandoned.IsDone = true;
        }

        _load = new SceneLoad(scene);
        _reading = Assets.ReadScene(scene);
        _atOnce = atOnce;
        return _load;
    }
}
