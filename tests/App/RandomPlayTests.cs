using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Link;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// Somebody presses anything in the shipped levels: walks, shoots, opens windows over one another, takes, wears and throws things,
/// talks, travels and dies. Whatever he did, the game goes on. A minute in each level; EMBERWOLD_PLAY=10 plays ten in each, and
/// EMBERWOLD_SEED=1 presses other things. EMBERWOLD_WINDOW=1 has it drawn and heard.
/// </summary>
public sealed class RandomPlayTests : IDisposable
{
    private const string Map = "TestLevel_GlobalMap";

    private static readonly Key[] s_keys =
    [
        Key.W, Key.W, Key.W, Key.A, Key.S, Key.D, Key.LeftShift, Key.Space, Key.C, Key.F, Key.F, Key.F, Key.R, Key.H, Key.T, Key.L,
        Key.N, Key.B, Key.M, Key.Tab, Key.Escape, Key.P, Key.Digit2, Key.Digit3, Key.Digit5, Key.Digit6, Key.Digit7, Key.MouseLeft,
        Key.MouseLeft, Key.MouseRight,
    ];

    /// <summary>They end the play, or would have the test wait for nothing.</summary>
    private static readonly string[] s_avoided = ["Exit", "Exit to main menu", "Leave after death", "New game", "Delete save"];

    /// <summary>Questions before the same. What is avoided may still lie under the mouse.</summary>
    private static readonly string[] s_declined = ["Leave the game", "Delete for good"];

    /// <summary>Bytes by which the second half may need more than the first. What is used for the first time stays.</summary>
    private const long MostGrowth = 24_000_000;

    private readonly PlayedGame _game = new();

    private static double Minutes =>
        double.TryParse(Environment.GetEnvironmentVariable("EMBERWOLD_PLAY"), out double minutes) ? minutes : 1.0;

    private static int Seed => int.TryParse(Environment.GetEnvironmentVariable("EMBERWOLD_SEED"), out int seed) ? seed : 0;

    [Theory]
    [InlineData("TestLevel1", 1)]
    [InlineData("Quarry", 2)]
    [InlineData("Sawmill", 5)]
    [InlineData("Moor", 6)]
    [InlineData("Adit", 7)]
    [InlineData("Lake", 8)]
    [InlineData("Clearing", 9)]
    [InlineData("ClearingRaiders", 11)]
    [InlineData("Range", 3)]
    [InlineData("TradeYard", 4)]
    [InlineData(Map, 10)]
    public void Anything_can_be_pressed_anywhere(string level, int seed)
    {
        seed += 100 * Seed;
        var random = new Random(seed);
        Chance.Seed(seed);
        World.Current.Scenes.Load(level);
        _game.Arrive();
        var scene = new SceneReference($"Levels/{level}.scene");
        Transfer home = level == Map ? new Transfer(scene, "Farm") : new Transfer(scene, PlayedGame.Place, Quaternion.Identity);
        bool isMetOnTheWay = EncounterController.IsEncounterLevel;
        GiveThings(random);

        // As after a new game, there is something to load for who dies.
        ApplicationManager.Instance!.SaveGame(1);
        long memory = 0;
        string measuredIn = "";
        double settled = Minutes * 30.0, next = 60.0;
        var seen = new HashSet<string> { level };
        for (double played = 0.0; played < Minutes * 60.0;)
        {
            // A level that is seen for the first time brings what it needs, and that stays.
            if (seen.Add(World.Current.Scenes.Active.Name))
            {
                memory = 0;
                settled = Math.Max(settled, played + 30.0);
            }

            if (memory == 0 && played > settled)
            {
                memory = GC.GetTotalMemory(forceFullCollection: true);
                measuredIn = World.Current.Scenes.Active.Name;
            }

            if (random.Next(12) == 0)
            {
                ClickSomething(random);
            }

            // Who has left it comes back.
            if (played > next)
            {
                next += 60.0;
                if (World.Current.Scenes.Active.Name != level)
                {
                    ComeBackToPlay();
                    if (isMetOnTheWay)
                    {
                        ApplicationManager.Instance!.LoadEncounter(home);
                    }
                    else
                    {
                        ApplicationManager.Instance!.ChangeLevel(home);
                    }

                    _game.Arrive();
                }
            }

            Player.Instance!.FPCamera.SetRotation(new Vector2(random.Next(-20, 40), random.Next(360)), false);
            float seconds = 0.02f * random.Next(1, 60);
            Press(seconds, s_keys[random.Next(s_keys.Length)], s_keys[random.Next(s_keys.Length)]);
            played += seconds;
            if (SceneLoadManager.SplashScreenIsVisible)
            {
                _game.Arrive();
            }
        }

        ComeBackToPlay();
        if (World.Current.Scenes.Active.Name == Map)
        {
            _game.Walk("TestLevel1");
        }

        if (memory > 0 && World.Current.Scenes.Active.Name == measuredIn)
        {
            Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - memory, long.MinValue, MostGrowth);
        }

        // Whoever carries far too much rightly stands still.
        Inventory.Instance!.MaxWeight = 10_000;
        Vector3 start = PlayedGame.Place;
        _game.Put(start, start + Vector3.UnitZ);
        float farthest = new[] { Key.W, Key.A, Key.S, Key.D }.Max(key =>
        {
            Vector3 before = PlayedGame.Place;
            _game.Hold(1f, key);
            return Vector3.Distance(before, PlayedGame.Place);
        });
        Assert.InRange(farthest, 0.5f, 20f);
    }

    public void Dispose() => _game.Dispose();

    private static void GiveThings(Random random)
    {
        BaseItem[] all = Inventory.AllItems.Where(item => item.PrefabName != "NoAmmo").ToArray();
        for (int i = 0; i < 25; i++)
        {
            Inventory.Instance!.AddItem(all[random.Next(all.Length)].Copy(random.Next(1, 4)));
        }

        BagFixture.Wear(BagFixture.Carry("Detector"));
    }

    /// <summary>By the mouse, which reaches only what lies on top.</summary>
    private void ClickSomething(Random random)
    {
        if (Input.IsCursorCaptured)
        {
            return;
        }

        List<Button> buttons = Objects.FindAll<Button>().FindAll(button => button.Reacts && !s_avoided.Contains(button.Entity.Name));
        if (buttons.Count > 0)
        {
            // Not by its name: all answers of a talk have the same one, and the first may only lead back to them.
            World.Current.Input.MoveMouse(Buttons.FindMiddle(buttons[random.Next(buttons.Count)]), Vector2.Zero);
            Press(0.06f, Key.MouseLeft);
        }
    }

    private void Press(float seconds, params ReadOnlySpan<Key> keys)
    {
        _game.Hold(seconds, keys);
        if (ModalWindow.Open is { } question && s_declined.Any(name => question.Entity.Name.StartsWith(name)))
        {
            question.NoButton.Click();
        }
    }

    /// <summary>Closes what is open as a player would. Who has died goes on from his last save.</summary>
    private void ComeBackToPlay()
    {
        for (int i = 0; i < 90 && !IsFree(); i++)
        {
            if (Player.Instance!.FPPlayer.Dead.Active)
            {
                _game.Run(3f);
                Objects.FindAll<Button>().Find(button => button.Entity.Name == "Load after death").IfExists()?.Click();
                _game.Run(0.1f);
                Objects.FindAll<Button>().Find(button => button.Entity.Name == "Load save" && button.Reacts).IfExists()?.Click();
                _game.Arrive();
            }
            else
            {
                // Escape ends neither a talk, which goes on by its answers, nor a pause.
                List<Button> answers = Objects.FindAll<Button>().FindAll(button => button.Entity.Name.StartsWith("Answer") && button.Reacts);
                if (answers.Count > 0)
                {
                    answers[new Random(i).Next(answers.Count)].Click();
                }

                if (zt_TimeUtility.Paused)
                {
                    _game.Hold(0.1f, Key.P);
                }

                if (i % 6 == 5)
                {
                    ClickSomething(new Random(i));
                }

                World.Current.Input.Type("", Key.Escape); // for the text field that he may be in
                _game.Hold(0.1f, Key.Escape);
            }

            _game.Run(0.5f);
        }

        Assert.True(IsFree(), $"Time goes by {Time.Scale} (pause {zt_TimeUtility.Paused}), input is {(EventManager.Instance.IsInputFreezed ? "frozen" : "free")}, "
            + $"and {(Player.Instance!.FPPlayer.Dead.Active ? "he is dead" : "he lives")}. He could press "
            + string.Join(", ", Objects.FindAll<Button>().FindAll(button => button.Reacts).Select(button => button.Entity.Name).Distinct()));
    }

    private static bool IsFree()
    {
        bool isOnMap = World.Current.Scenes.Active.Name == Map && !WindowStack.IsAnyOpen && !Inventory.Instance!.isActive;
        return Time.Scale == 1f && (isOnMap || !EventManager.Instance.IsInputFreezed) && !Player.Instance!.FPPlayer.Dead.Active
            && !SceneLoadManager.SplashScreenIsVisible;
    }
}
