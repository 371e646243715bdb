/*
 * Plays the opening of the game through its talks, windows and keys: errands for Ida, a walk to
 * the quarry, the wolves at night and sleep until noon. The steps build on each other, since
 * things that are taken, traded or made are used later on. MaybeLoad between them saves and loads
 * at some points, so that each later step also checks what was restored. A second test saves amid
 * a wolf attack and compares the player's health after loading.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Interactables;
using Emberwold.QuestSystem;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The first day and night of a new game in one go, saved and loaded at random moments.</summary>
public sealed class NightAtTheFarmTests : IDisposable
{
    private readonly PlayedGame _game = new();
    /// <summary>
    /// The fixed seed makes each run load at the same points. One more or one less call of
    /// MaybeLoad changes the choice at all points after it.
    /// </summary>
    private readonly Random _random = new(11);

    private static PlayerQuestsHolder Quests => PlayerQuestsHolder.Instance!;

    [Fact]
    public void A_stranger_gets_through_the_first_night_and_goes_on_next_day()
    {
        Chance.Seed(11);
        _game.Begin();
        _game.Run(2f);
        _game.TalkTo("Ida", "Where is he?", "I'll find it.", "I have to go.");
        MaybeLoad();
        Take("Notebook");
        Take("ServicePistol");
        MaybeLoad();
        Trade();
        MakeBandages();
        _game.TalkTo("Ida", "I found his notebook.", "Down where?", "Tell me about the wolves.", "I'll stand there.", "I have to go.");
        Eat("Bread");
        MaybeLoad();

        _game.Walk("Quarry");
        MaybeLoad();
        // Only the end of the name is settled, so the full one is read from what lies in the
        // quarry. First throws if there is no such thing.
        string ember = Objects.FindAll<PickUpItem>().Select(item => item.Item?.PrefabName ?? "").First(name => name.EndsWith("Ember"));
        Take(ember);
        _game.Walk("TestLevel1");
        MaybeLoad();
        // The find has to survive the way back to the farm, and the load if there was one.
        Assert.Contains(Inventory.Instance!.Items, held => held.PrefabName == ember);

        DriveOffTheWolves();
        PlayedGame.SetHour(5.5);
        _game.Run(8f);
        LieDown();
        _game.Click("Sleep");
        _game.Run(4f);
        MaybeLoad();
        // NormalizedTimeOfDay is a fraction of the day: 0.5 times 24 is noon, the earliest hour
        // allowed here.
        Assert.InRange(TimeCounter.Instance!.NormalizedTimeOfDay * 24.0, 12.0, 15.0);
        _game.TalkTo("Ida", "I have to go.");
        Assert.True(Quests.HasCompletedQuest("WardensHouse") && Quests.HasCompletedQuest("WolvesAtTheGate"));
    }

    [Fact]
    public void No_wolf_bites_behind_the_loading_screen()
    {
        _game.Begin();
        _game.WaitForWays();
        Chance.Seed(2);
        PlayedGame.SetHour(22);
        Player player = Player.Instance!;
        player.FPController.SetPosition(new Vector3(0f, 2.2f, -8f));
        for (int i = 0; i < 3; i++)
        {
            // The wolves stand at x -4, 0 and 4, six metres before the player along z.
            Entity wolf = Assets.Load<Entity>("Creatures/Wolf")!.Copy(new Vector3((4f * i) - 4f, 2f, -14f), Quaternion.Identity);
            wolf.Get<NPCSaver>()!.StartAI();
        }

        // Waits 40 seconds at most and stops at the first bite, so that the game is saved while
        // the wolves are still at him.
        for (int i = 0; i < 400 && player.DamageHandler.CurrentHealth > 99f; i++)
        {
            _game.Run(0.1f);
        }

        float health = player.DamageHandler.CurrentHealth;
        Assert.InRange(health, 50f, 99f);
        ApplicationManager.Instance!.SaveGame(0);
        ApplicationManager.Instance.RestartSaveLevel();
        // The steps are short so that the look at his health comes right after the loading. With
        // long ones a wolf could bite him in the time that follows, when it may.
        do
        {
            _game.Run(0.02f);
        }
        while (ApplicationManager.Instance.IsLoading);

        Assert.Equal(health, player.DamageHandler.CurrentHealth, 0.5f);
    }

    public void Dispose() => _game.Dispose();

    private void Take(string item)
    {
        // The item is used directly, so he needn't walk to it. Where it doesn't lie in the level,
        // Find gives null and the test fails here.
        Objects.FindAll<PickUpItem>().Find(one => one.Item?.PrefabName == item)!.OnUse(Player.Instance!);
        _game.Run(1f);
        Assert.Contains(Inventory.Instance!.Items, held => held.PrefabName == item);
    }

    private void Eat(string food)
    {
        // Set to a known level, so that a value under 49 can only come from the meal.
        Player.Instance!.HungryHandler.HungryLevel.Set(50f);
        _game.Hold(0.1f, Key.Tab);
        _game.Run(0.5f);
        ItemActions.UseItem(Objects.FindAll<IconItem>().Find(icon => icon.Item?.PrefabName == food)!);
        _game.Hold(0.1f, Key.Tab);
        _game.Run(1f);
        Assert.InRange(Player.Instance.HungryHandler.HungryLevel.hungry, 0f, 49f);
    }

    /// <summary>Nobody sleeps while he bleeds or the last wolves are still about.</summary>
    private void LieDown()
    {
        // Tries for about 70 seconds at most. If the panel never opens, the method simply returns
        // and the caller's click on Sleep has nothing to hit.
        for (int i = 0; i < 20 && Objects.FindFirst<SleepPanel>() == null; i++)
        {
            if (!Player.Instance!.CanSleepDueToStatus())
            {
                ItemActions.UseItem(BagFixture.Find(Inventory.Instance!.Grid, "Bandage"));
            }

            _game.Run(3f);
            Objects.FindFirst<Bed>()!.Entity.Get<InteractableObject>()!.OnUse(Player.Instance);
            _game.Run(0.5f);
        }
    }

    /// <summary>Cartridges for what he has no use for.</summary>
    private void Trade()
    {
        UIManager screen = UIManager.Instance!;
        // Noted beforehand, as the check at the end counts only the cartridges that were added.
        int cartridges = PlayedGame.Count("Cartridges9x18"), money = Player.Instance!.Money;
        _game.GoTo("Ida");
        _game.Click("Trade");
        _game.Run(0.5f);
        screen.SellWindow.MoveItem(BagFixture.Find(screen.SellWindow.AllItems, "HuntingKnife"), 1);
        _game.Click("Sell");
        Assert.True(Player.Instance.Money > money, "Ida pays nothing for a knife.");
        // Noted again after the sale, so that the last check sees the price of the cartridges
        // alone: he must have paid something and can't be in debt.
        money = Player.Instance.Money;
        screen.BuyWindow.MoveItem(BagFixture.Find(screen.BuyWindow.AllItems, "Cartridges9x18"), 12);
        _game.Click("Buy");
        screen.OnEqupmentExitClick();
        _game.TalkTo("Ida", "I have to go.");
        Assert.Equal((12, 0), (PlayedGame.Count("Cartridges9x18") - cartridges, PlayedGame.Count("HuntingKnife")));
        Assert.InRange(Player.Instance.Money, 0, money - 1);
    }

    /// <summary>Of what lies on the bench in the shed.</summary>
    private void MakeBandages()
    {
        int before = PlayedGame.Count("Bandage");
        Chance.Seed(1);
        // Found by the Yarrow on it, which is also what gets used up.
        Objects.FindAll<Workbench>().Find(bench => bench.Items.Any(item => item.PrefabName == "Yarrow"))!.OnUse(Player.Instance!);
        _game.Run(0.5f);
        _game.Click("Make");
        _game.Run(9f);
        _game.Click("Take all from the bench");
        UIManager.Instance!.OnEqupmentExitClick();
        _game.Run(0.5f);
        Assert.Equal((before + 1, 0), (PlayedGame.Count("Bandage"), PlayedGame.Count("Yarrow")));
    }

    /// <summary>With the pistol, from five metres.</summary>
    private void DriveOffTheWolves()
    {
        ItemActions.Equip(BagFixture.Find(Inventory.Instance!.Grid, "ServicePistol"), WearTypes.None);
        PlayedGame.SetHour(21.2);
        for (int i = 0; i < 200 && !Quests.HasCompletedQuest("WolvesAtTheGate"); i++)
        {
            AnimalHealth? wolf = Objects.FindAll<AnimalHealth>().Find(beast => !beast.IsDead);
            // Waiting counts as one of the 200 rounds too, so the loop ends even if no wolf comes.
            if (wolf == null)
            {
                _game.Run(0.5f);
                continue;
            }

            _game.ShootAt(wolf.Entity.GetInChildren<TargetScript>()!.targetObjectTransform!, i);
            // The variable isn't assigned again after the first test, so null can only mean here
            // that the engine's comparison takes a destroyed object for null. A load follows only
            // when a wolf has fallen.
            if (wolf == null || wolf.IsDead)
            {
                MaybeLoad();
            }
        }

        Assert.True(Quests.HasCompletedQuest("WolvesAtTheGate"), $"{Objects.FindAll<AnimalHealth>().Count(static beast => !beast.IsDead)} wolves are still there.");
        // H puts the pistol away before the save. The last check needs that, as it looks at
        // whether the hidden state comes back by way of the main menu.
        _game.Hold(0.1f, Key.H);
        _game.Run(1f);
        ApplicationManager.Instance!.SaveGame(0);
        _game.Run(0.5f);
        UIManager.Instance!.ExitToMenu();
        Assert.Equal("MainMenu", _game.Arrive());
        _game.Click("Continue");
        Assert.Equal("TestLevel1", _game.Arrive());
        Assert.True(Player.Instance!.UsedWeapon!.InHideState, "The pistol that was put away is in his hand again.");
    }

    private void MaybeLoad()
    {
        // Next(2) gives 0 or 1, so about half of the calls load.
        if (_random.Next(2) == 0)
        {
            _game.SaveAndLoad();
        }
    }
}
