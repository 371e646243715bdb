using System;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>A level of the game's own things, which is saved and loaded, left and met again.</summary>
internal sealed class PlayedLevel : IDisposable
{
    private readonly string _name;
    private bool _isAwake;

    /// <summary>The level is one of the game, or has these things beside what every level needs.</summary>
    public PlayedLevel(string name, string? things = null, int seed = 0)
    {
        _name = name;
        Chance.Seed(seed);
        if (things is not null)
        {
            Test.Content.Write($"Levels/{name}.scene", $$"""{ entities: [{ template: "Project/LevelServices" }, {{things}}] }""");
        }

        Test.Content.Write("Levels/Elsewhere.scene", """
            { entities: [
              { template: "Project/LevelServices" }, { template: "Yard/Block", position: [0, -0.5, 0], scale: [40, 1, 40] },
              { name: "Gate", components: [{ $type: "EntryPoint", tag: "gate" }] },
            ] }
            """);
        EventManager.Instance.OnStartAI += NoteWaking;
        Test.World.Scenes.Load(name);
        Test.Run(20);
    }

    public ShippedWorld Test { get; } = new();

    public bool IsHere => Test.World.Scenes.Active.Name == _name;

    /// <summary>Told when a level has come with all that is known of it, before anybody has gone anywhere.</summary>
    public Action? Woken { get; set; }

    public void SaveAndLoad()
    {
        ApplicationManager.Instance!.SaveGame(1);
        Test.Run(25);
        ApplicationManager.TakeSlot(1);
        ApplicationManager.Instance.LoadSaveLevel();
        FinishLoading();
    }

    /// <summary>Goes to another level and comes back by the gate, which the level must have.</summary>
    public void LeaveAndReturn()
    {
        Go("Elsewhere");
        Go(_name);
    }

    public void Dispose()
    {
        EventManager.Instance.OnStartAI -= NoteWaking;
        Test.Dispose();
    }

    private void Go(string level)
    {
        ApplicationManager.Instance!.ChangeLevel(new Transfer(new SceneReference($"Levels/{level}.scene"), "gate"));
        FinishLoading();
    }

    private void FinishLoading()
    {
        _isAwake = false;
        RunUntil(() => _isAwake);
        Test.Run(3, 0.01f);
        Woken?.Invoke();
        RunUntil(static () => ApplicationManager.Instance is { IsLoading: false });
    }

    private void RunUntil(Func<bool> isDone)
    {
        for (int i = 0; i < 400 && !isDone(); i++)
        {
            Test.Run(1, 0.05f);
        }
    }

    private void NoteWaking() => _isAwake = true;
}
