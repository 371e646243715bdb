using System;
using System.IO;
using System.Numerics;
using System.Runtime.CompilerServices;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class LevelObjectsTests : IDisposable
{
    private readonly TestLevels _levels = new();

    [Fact]
    public void A_new_game_from_the_start_screen_forgets_every_save()
    {
        _levels.Facade.SaveGame(3);
        StartScreen screen = Make<StartScreen>("""loadSceneName: "Mine" """);

        screen.OnNewGameClick();
        _levels.World.Run();

        Assert.Equal(("Mine", false, false), (TestLevels.ActiveLevel, PlayerSaveManager.HasAnySave(), PlayerSaveManager.HasKey("spawn")));
    }

    [Fact]
    public void A_save_while_a_level_comes_keeps_the_places_of_its_things()
    {
        _levels.Facade.StartRoutine(_levels.SaveInEveryFrame());
        TestLevels.Crate.Transform.Position = new Vector3(2f, 0f, 5f);
        _levels.World.World.Scenes.Load("Farm");
        _levels.World.Run(4);

        Assert.Equal(new Vector3(2f, 0f, 5f), TestLevels.Crate.Transform.Position);
    }

    [Fact]
    public void The_first_start_of_the_game_differs_from_all_later_ones()
    {
        string calls = "";
        for (int i = 0; i < 3; i++)
        {
            FirstTimeLoadingController start = new Entity("Start").Add<FirstTimeLoadingController>();
            start.onFirstTime.Add(() => calls += "first ");
            start.onSecondTime.Add(() => calls += "later ");
            _levels.World.Run();
            new Entity("Level").Add<FirstTimeMarker>();
            _levels.World.Run();
        }

        Assert.Equal("first later later ", calls);
    }

    [Fact]
    public void Short_memory_lets_go_of_what_nothing_holds()
    {
        File.WriteAllText(Path.Combine(Assets.Folders[0], "Held.txt"), "held");
        File.WriteAllText(Path.Combine(Assets.Folders[0], "Left.txt"), "left");
        TextAsset held = Assets.Load<TextAsset>("Held")!;
        WeakReference left = LoadLeft();
        MemoryController.Init();

        Memory.TellShortage();
        _levels.World.Run(2);

        Assert.False(left.IsAlive);
        Assert.Same(held, Assets.Load<TextAsset>("Held"));
    }

    public void Dispose() => _levels.Dispose();

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static WeakReference LoadLeft() => new(Assets.Load<TextAsset>("Left"));

    private static T Make<T>(string fields)
        where T : Component
    {
        string path = Path.Combine(Assets.Folders[0], "Made.object");
        File.WriteAllText(path, $$"""{ components: [ { $type: "{{typeof(T).Name}}", {{fields}} } ] }""");
        return Assets.Load<Entity>("Made")!.Copy().Get<T>()!;
    }
}
