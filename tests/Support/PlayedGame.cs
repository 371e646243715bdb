using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.WorldMachineDialogueSystem;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The shipped game from its menu on, with the player's keys in the test's hand.</summary>
internal sealed partial class PlayedGame : IDisposable
{
    private readonly ShippedWorld _test = new();

    public PlayedGame()
    {
        _test.World.Scenes.Load("MainMenu");
        _test.Run(3);
    }

    public static Vector3 Place => Player.Instance!.Transform.Position;

    public static Entity Find(string name)
    {
        return Objects.FindByName(name) ?? throw new InvalidOperationException($"There is no '{name}'.");
    }

    public static void Give(string item) =>
        Inventory.Instance!.AddItem(Inventory.AllItems.First(known => known.PrefabName == item).Copy(1));

    public void Run(float seconds) => _test.Run((int)(seconds * 60f), 1f / 60f);

    public IReadOnlyList<string> TakeErrors() => _test.TakeErrors();

    public void Click(string button) => Buttons.Click(button);

    /// <summary>Waits behind the loading screen, and tells which level has come.</summary>
    public string Arrive()
    {
        _test.Run(3);
        for (int i = 0; i < 1000 && (SceneLoadManager.SplashScreenIsVisible || MainMenuController.InitialLoadingProcess); i++)
        {
            _test.Run(1, 0.05f);
        }

        _test.Run(20);
        return _test.World.Scenes.Active.Name;
    }

    /// <summary>Looks at something from so far away, and uses it.</summary>
    public void Use(string thing, Vector3 from)
    {
        Vector3 place = Find(thing).Transform.Position;
        Put(place + from, place);
        Hold(0.1f, Key.F);
        Run(1f);
    }

    public static void SetHour(double hour) => TimeCounter.Instance!.NormalizedTimeOfDay = hour / 24.0;

    /// <summary>The next time that it is so late.</summary>
    public static void WaitForHour(double hour)
    {
        TimeCounter clock = TimeCounter.Instance!;
        clock.AddTimeAmount((((hour / 24.0) - clock.NormalizedTimeOfDay + 1.0) % 1.0) * TimeCounter.SecondsInDay);
    }

    /// <summary>What the game remembers as a yes or no.</summary>
    public static BoolDatabaseVariable GetFact(string file, string name)
    {
        return (BoolDatabaseVariable)PlayerQuestsHolder.Instance!.GetDatabase(file)![name]!;
    }

    public static bool IsAsleep(string person) => FindPerson(person).Target?.myAIBaseScript is { IsAsleep: true };

    /// <summary>How many of an item the player has with him.</summary>
    public static int Count(string item) => Inventory.Instance!.Items.Where(held => held.PrefabName == item).Sum(held => held.Count);

    /// <summary>A new game, from the menu to the farm.</summary>
    public void Begin()
    {
        Click("New game");
        Assert.Equal("TestLevel1", Arrive());
    }

    /// <summary>The game goes on from a save.</summary>
    public void SaveAndLoad()
    {
        string level = World.Current.Scenes.Active.Name;
        ApplicationManager.Instance!.SaveGame(0);
        Run(0.5f);
        ApplicationManager.Instance.RestartSaveLevel();
        Assert.Equal(level, Arrive());
    }

    /// <summary>Says these things to somebody, each as soon as it can be said.</summary>
    public void Say(string person, params string[] answers)
    {
        if (!EventManager.Instance.IsInputFreezed)
        {
            NPC npc = FindPerson(person);
            Assert.True(npc.CanInteract(Player.Instance!), $"{person} doesn't talk now.");
            npc.OnUse(Player.Instance!);
        }

        foreach (string answer in answers)
        {
            Button? found = null;
            for (int i = 0; i < 60 && found == null; i++)
            {
                Run(0.3f);
                found = Objects.FindAll<Button>().Find(button => button.Reacts
                    && button.Entity.GetAllInChildren<Text>().Exists(text => text.Content.Contains(answer, StringComparison.Ordinal)));
            }

            Assert.True(found != null, $"One can't say \"{answer}\".");
            found!.Click();
        }
    }

    /// <summary>The last thing said ends the talk.</summary>
    public void TalkTo(string person, params string[] answers)
    {
        Say(person, answers);
        Run(1f);
        Assert.Equal((1f, false), (Time.Scale, EventManager.Instance.IsInputFreezed));
    }

    /// <summary>Breaks off whatever is being said.</summary>
    public void EndTalk()
    {
        FinishDialogue.FinishIn(DialogueWindowsManager.Instance!.GetDialogueWindow<MainDialogueWindow>()!);
        Run(0.5f);
    }

    /// <summary>Puts the player somewhere, with his eyes on another place, and lets him come to rest.</summary>
    public void Put(Vector3 place, Vector3 target)
    {
        Player.Instance!.FPController.SetPosition(place + new Vector3(0f, 0.05f, 0f));
        Look(place, target);
        Run(0.6f);
    }

    /// <summary>
    /// Unhurt and with a full magazine, he comes within five metres of somebody, keeps his eyes on him and fires for half a second.
    /// Each number is another side to come from.
    /// </summary>
    public void ShootAt(Transform target, int side)
    {
        Player player = Player.Instance!;
        player.DamageHandler.CurrentHealth = 100f;
        player.UsedWeapon.IfExists()?.Item.SetFullAmmo();
        if (player.UsedWeapon.IfExists() is { HadMissfire: true })
        {
            Hold(0.1f, Key.R);
            Run(3f);
        }

        Vector3 aside = Vector3.Transform(new Vector3(0f, -0.7f, 5f), Angles.ToRotation(0f, side * 70f, 0f));
        WaitForWays().FindNearest(target.Position + aside, 3f, -1, out Vector3 place);
        Put(place, target.Position);
        for (int i = 0; i < 12; i++)
        {
            Look(Place, target.Position);
            Hold(0.04f, Key.MouseLeft);
        }
    }

    public void Hold(float seconds, params ReadOnlySpan<Key> keys)
    {
        foreach (Key key in keys)
        {
            _test.World.Input.Press(key, down: true);
        }

        Run(seconds);
        foreach (Key key in keys)
        {
            _test.World.Input.Press(key, down: false);
        }
    }

    public void Dispose() => _test.Dispose();

    private static void Look(Vector3 place, Vector3 target)
    {
        const float EyeHeight = 1.75f, Degrees = 180f / MathF.PI;
        Vector3 way = target - place - new Vector3(0f, EyeHeight, 0f);
        float pitch = MathF.Atan2(-way.Y, new Vector2(way.X, way.Z).Length()) * Degrees;
        Player.Instance!.FPCamera.SetRotation(new Vector2(pitch, MathF.Atan2(way.X, way.Z) * Degrees));
    }

    private static NPC FindPerson(string name)
    {
        return Objects.FindAll<NPC>().Find(npc => npc.Entity.Name == name) ?? throw new InvalidOperationException($"{name} isn't here.");
    }
}
