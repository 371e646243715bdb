using System;
using System.Collections.Generic;
using System.IO;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>A small game: two levels with an item database, a player and the facade, and a list of what the hub announces.</summary>
internal sealed class TestLevels : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestSaves _saves;
    private readonly List<Action> _unsubscribe = new();

    /// <summary>
    /// The farm can have more in it, which may need files of its own. If a folder is given, the game that lies there goes on.
    /// </summary>
    public TestLevels(string farm = "", Action<TestContent>? prepare = null, string? folder = null)
    {
        _saves = new TestSaves(folder);
        prepare?.Invoke(_content);
        _content.Write("Data.db", File.ReadAllBytes(Path.Combine(Project.Root, "Content/Built/Data.db")));
        _content.Write("Levels/Empty.scene", "{ entities: [] }");
        _content.Write("Levels/MainMenu.scene", "{ entities: [] }");
        _content.Write("Levels/Farm.scene", Level(farm + """
            { name: "Keys", components: [ { $type: "KeyHolder" } ] },
            { name: "Crate", position: [1, 0, 0], components: [ { $type: "SaveKey" }, { $type: "PositionSaver" } ] },
            { name: "Gate", position: [4, 0, 4], components: [ { $type: "EntryPoint", tag: "gate" } ] },
            """));
        _content.Write("Levels/Mine.scene", Level("""
            { name: "Shaft", position: [7, 0, 7], rotation: [0, 90, 0], components: [ { $type: "EntryPoint", tag: "shaft" } ] },
            """));
        _content.Write("Levels/Ambush.scene", Level("""
            { name: "Encounter", components: [ { $type: "EncounterController" } ] },
            { name: "Place", position: [3, 0, 0], components: [ { $type: "EncounterStartPosition" } ] },
            { name: "Den", components: [ { $type: "Box", loot: "Loot/Apple" } ] },
            { name: "Grave", components: [ { $type: "Box", loot: "Loot/Apple", resetOnEnterEncounter: false } ] },
            """));
        _content.Write("Loot/Apple.asset", """
            { $type: "ItemsGroupSet", groups: [ { items: [ "Apple" ] } ] }
            """);
        _content.Write("Levels/Broken.scene", "{ entities: [ { nonsense: 1 } ] }");
        if (folder is not null && !ApplicationManager.PrepareToContinue() && PlayerSaveManager.HasSave(0))
        {
            throw new InvalidOperationException("There is a save, but none that can be played.");
        }

        World = new TestWorld();
        TaskManager.Init();
        World.World.Scenes.Load("Farm");
        World.Run();
        TestPlayer.Make();
        new Entity("Loose items").Add<PickUpManager>();
        Facade = new Entity("Application").Add<ApplicationManager>();
        World.Run(3);
        Listen();
    }

    public TestWorld World { get; }

    public ApplicationManager Facade { get; }

    public List<string> Events { get; } = new();

    public static string ActiveLevel => Engine.World.Current.Scenes.Active.Name;

    public static Entity Crate => Objects.FindByName("Crate")!;

    public string TakeEvents()
    {
        string events = string.Join(' ', Events);
        Events.Clear();
        return events;
    }

    /// <summary>Runs until the loading screen is gone.</summary>
    public void FinishLoading()
    {
        for (int i = 0; i < 200 && Facade.IsLoading; i++)
        {
            World.Run(1, 0.1f);
        }

        if (Facade.IsLoading)
        {
            throw new InvalidOperationException("The level is never loaded.");
        }
    }

    public void Dispose()
    {
        _unsubscribe.ForEach(remove => remove());
        World.Dispose();
        _saves.Dispose();
        _content.Dispose();
    }

    /// <summary>A routine for the facade, which goes on while levels come and go.</summary>
    public IEnumerator<Wait> SaveInEveryFrame()
    {
        while (true)
        {
            Facade.SaveGame(1);
            yield return Wait.NextFrame;
        }
    }

    private static string Level(string entities)
    {
        return $$"""{ entities: [ { name: "Items", components: [ { $type: "ItemDatabase" } ] }, {{entities}} ] }""";
    }

    private void Listen()
    {
        EventManager hub = EventManager.Instance;
        Action<bool> freeze = on => Events.Add(on ? "Freeze" : "Unfreeze");
        Action<Transfer> before = point => Events.Add("Before" + point.Scene.SceneName);
        Action<Transfer> changed = point => Events.Add("Changed" + point.Scene.SceneName);
        Action save = () => Events.Add("Save");
        Action saved = () => Events.Add("Saved");
        Action load = () => Events.Add("Load");
        Action start = () => Events.Add("StartLoading");
        Action reloadStart = () => Events.Add("ReloadStart");
        Action reloadEnd = () => Events.Add("ReloadEnd");
        Action final = () => Events.Add("Final");
        Action awake = () => Events.Add("AI");
        Action<bool> screen = on => Events.Add(on ? "Screen" : "NoScreen");
        hub.OnFreezeInput += freeze;
        hub.OnBeforeSceneChanged += before;
        hub.OnSceneChanged += changed;
        hub.OnSaveGame += save;
        hub.OnGameSaved += saved;
        hub.OnLoadGame += load;
        hub.OnStartGameLoading += start;
        hub.OnLevelReloadStart += reloadStart;
        hub.OnLevelReloadEnd += reloadEnd;
        hub.OnLoadFinalStage += final;
        hub.OnStartAI += awake;
        SceneLoadManager.Instance.OnChangeSplashScreenState += screen;
        _unsubscribe.Add(() =>
        {
            hub.OnFreezeInput -= freeze;
            hub.OnBeforeSceneChanged -= before;
            hub.OnSceneChanged -= changed;
            hub.OnSaveGame -= save;
            hub.OnGameSaved -= saved;
            hub.OnLoadGame -= load;
            hub.OnStartGameLoading -= start;
            hub.OnLevelReloadStart -= reloadStart;
            hub.OnLevelReloadEnd -= reloadEnd;
            hub.OnLoadFinalStage -= final;
            hub.OnStartAI -= awake;
            SceneLoadManager.Instance.OnChangeSplashScreenState -= screen;
        });
    }
}
