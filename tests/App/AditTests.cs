/*
 * Plays the Adit level through a PlayedGame: the two endings and the letter that puts the choice
 * off, what the mine does to health, its door and ladders, its enemies, and how Anselm takes being
 * shot. The constructor brings a begun game into the level before each test; the tests then act as
 * a player would and read facts, quests and objects. Several leave for another level and come
 * back, to see what was kept.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Collectibles;
using Emberwold.Engine;
using Emberwold.Interactables;
using Emberwold.QuestSystem;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The burning mine with the end of the story, played.</summary>
public sealed class AditTests : IDisposable
{
    private readonly PlayedGame _game = new();

    private static float Health => Player.Instance!.DamageHandler.CurrentHealth;

    public AditTests()
    {
        _game.Begin();
        PlayedGame.GetFact("WhatGlows", "ended").value = true;
        // The mine costs health without the ember, and the longest test stays for over two
        // minutes.
        PlayedGame.Give("FrostEmber");
        _game.Travel("Adit");
        _game.Run(2f);
    }

    [Theory]
    [InlineData("flooded", "We shut it.", "We shut it all the same.", "Now.")]
    [InlineData("burning", "We leave it open.", "We leave it.")]
    public void The_story_ends_in_two_ways(string end, params string[] decision)
    {
        PlayedGame.GetFact("Vera", "told").value = true;
        // Taken before the decision, since the plate's fall is measured against it both now and
        // after coming back.
        Vector3 plate = PlayedGame.Find("GatePlate").Transform.Position;
        _game.Put(new Vector3(-1.5f, 0.2f, 26.9f), new Vector3(-3f, 1.5f, 27.5f));
        _game.Say("Anselm", "I saw your signs.", end == "burning" ? "Lena lives by an ember." : "And if we leave it?", "Let's decide.");
        _game.Run(1f);
        bool isShut = end == "flooded";
        _game.Say("Anselm", decision);
        _game.Run(2f);

        // The news has to tell what is still to be done.
        Assert.Equal(isShut, Objects.FindAll<Text>().Exists(static text => text.Content == "Shut it with him, or let it burn"));
        if (isShut)
        {
            _game.Use("Second wheel", new Vector3(0f, -1.55f, -0.8f));
            _game.Run(1f);
        }

        _game.TalkTo("Anselm", "I'll go out by the door.");
        _game.Run(18f);
        // The plate has sunk by 2.9 or not at all, and just one of the two objects that mark an
        // ending is there.
        Assert.Equal((isShut ? -2.9f : 0f, isShut, !isShut), (
            MathF.Round(PlayedGame.Find("GatePlate").Transform.Position.Y - plate.Y, 2), Objects.FindByName("Shut gate") != null,
            Objects.FindByName("Sign that it is open") != null));
        Assert.Null(Objects.FindByName("Second wheel"));

        // The river takes its time and leaves both ways out dry.
        _game.Run(140f);
        // Water at -60 has not risen. With the gate shut it must stand 0.4 to 0.43 higher;
        // otherwise the range is 0 to 0 and the least change fails.
        Assert.InRange(PlayedGame.Find("Water").Transform.Position.Y + 60f, isShut ? 0.4f : 0f, isShut ? 0.43f : 0f);

        _game.Travel("TestLevel1");
        _game.Run(5f);
        Assert.True(PlayedGame.GetFact("Valley", end).value);
        Assert.True(PlayerQuestsHolder.Instance!.HasCompletedQuest("TheAdit"));
        _game.TalkTo("Anselm", "Would you do it again?", "I have to go.");
        // Coming back shows what was kept: Anselm has left the mine and the plate is where the
        // ending put it.
        _game.Travel("Adit");
        _game.Run(2f);
        Assert.Null(Objects.FindByName("Anselm"));
        Assert.Equal(isShut ? -2.9f : 0f, PlayedGame.Find("GatePlate").Transform.Position.Y - plate.Y, 0.01f);
    }

    [Fact]
    public void Who_cannot_decide_carries_a_letter_until_Tomas_has_shut_the_gate()
    {
        _game.Put(new Vector3(-1.5f, 0.2f, 26.9f), new Vector3(-3f, 1.5f, 27.5f));
        _game.TalkTo("Anselm", "I saw your signs.", "Let's decide.", "I can't decide this.", "I'll take it.");
        _game.Run(1f);
        _game.Travel("Sawmill");
        _game.Run(2f);
        // Leaving with the letter doesn't end the quest. Only after the talk with Tomas are the
        // flood, the finished quest and the missing letter looked for.
        Assert.True(PlayerQuestsHolder.Instance!.HasActiveQuest("TheAdit"));
        _game.TalkTo("Tomas", "Anselm's friend.", "Anselm needs a second pair of hands.", "The letter can't wait.");
        _game.Travel("TestLevel1");
        _game.Run(3f);
        Assert.Equal((true, true, false), (
            PlayedGame.GetFact("Valley", "flooded").value, PlayerQuestsHolder.Instance!.HasCompletedQuest("TheAdit"),
            Inventory.Instance!.HasItem("SealedLetter")));
    }

    [Fact]
    public void Without_a_frost_ember_there_is_time_to_leave_but_not_to_stay()
    {
        Vector3 gate = new(-1.5f, 0.2f, 26.9f);
        _game.Put(gate, Vector3.Zero);
        _game.Run(30f);
        Assert.Equal(100f, Health);

        Inventory.Instance!.Remove(Inventory.Instance.Items.First(static item => item.PrefabName == "FrostEmber"), 1);
        _game.Run(8f);
        Assert.Contains(Objects.FindAll<FadeText>(), static text => text.Content.Contains("frost ember", StringComparison.Ordinal));
        _game.TalkTo("Anselm", "I saw your signs.", "I have to go up first.");
        Assert.Equal(100f, Health);
        _game.Run(50f);
        // Between a fifth and a half of the health is gone: the mine presses, but leaves time to
        // get out.
        Assert.InRange(Health, 50f, 80f);

        // Who has hardly any health left in an old save gets out by the nearest ladder, and is safe on its landing.
        Player.Instance!.DamageHandler.CurrentHealth = 10f;
        _game.SaveAndLoad();
        _game.Run(20f);
        _game.Put(new Vector3(11.2f, 3f, -1.5f), gate);
        float left = Health;
        _game.Run(60f);
        // More than 5 of the 10 must be left after the load and 20 s below, and then nothing more
        // may be lost in 60 s on the landing.
        Assert.Equal((true, left), (left > 5f, Health));
    }

    [Fact]
    public void The_door_wants_its_number_and_both_ladders_are_climbed()
    {
        var used = new List<int>();
        EventManager.Instance.OnUseSlot += used.Add;
        _game.OpenTheMine();
        // This used.Add is another delegate than the one added, but equal to it, so it is removed.
        // The list stays empty only if opening the door picks no slot.
        EventManager.Instance.OnUseSlot -= used.Add;
        Assert.Empty(used);
        _game.Hold(1.2f, Key.W);
        Assert.True(PlayedGame.Place.Z > -36.5f, $"He stands at {PlayedGame.Place}.");

        foreach ((Vector3 from, Vector3 to) in (ReadOnlySpan<(Vector3, Vector3)>)
            [(new(7.4f, 0f, -1.5f), new(9.6f, 2.2f, -1.5f)), (new(-8.6f, 0f, -32f), new(-10.7f, 2.2f, -32f))])
        {
            _game.Put(from, to);
            // F takes hold of the ladder, 0.6 s are left for getting on it, and W climbs; he has
            // to end at a height of about 2.95.
            _game.Hold(0.1f, Key.F);
            _game.Run(0.6f);
            _game.Hold(2.2f, Key.W);
            _game.Run(0.5f);
            Assert.Equal(2.95f, PlayedGame.Place.Y, 0.1f);
        }
    }

    /// <summary>What hunts him there comes after him anywhere, and no spawner ever sends it home.</summary>
    [Fact]
    public void Whoever_runs_from_the_kindled_of_the_mine_finds_the_way_in_free()
    {
        // Min throws on an empty list, so a mine without any of them fails as well.
        static float FindNearest() => Objects.FindAll<PopulationNPCHandler>()
            .Min(static kindled => Vector3.Distance(kindled.Transform.Position, PlayedGame.Place));

        Objects.FindAll<PopulationNPCHandler>().ForEach(static kindled => kindled.Entity.Get<NavigationAgent>()!.Warp(PlayedGame.Place));
        Assert.True(FindNearest() < 3f);
        _game.Travel("TestLevel1");
        _game.Travel("Adit");
        // The upper bound makes sure that they are still about, and not merely far off.
        Assert.InRange(FindNearest(), 20f, 60f);

        // Older saves don't know where they came from.
        PlayedGame.Find("Ash shape(Clone)").Get<NavigationAgent>()!.Warp(PlayedGame.Place);
        _game.Travel("TestLevel1");
        // This has to stand between the two journeys: leaving writes the save and coming back
        // reads it. Clearing origin makes it look like an older one.
        PlayerSaveManager.FindSave<NPCLevelSaveInfo>("NPC state info Adit")!.infos.ForEach(static kindled => kindled.origin = default);
        _game.Travel("Adit");
        Assert.InRange(FindNearest(), 20f, 60f);
    }

    [Fact]
    public void Anselm_is_shot_at_and_only_minds()
    {
        NPC anselm = Objects.FindAll<NPC>().Find(static npc => npc.Entity.Name == "Anselm")!;
        List<Collider> limbs = anselm.Entity.GetAllInChildren<Collider>();
        Assert.NotEmpty(limbs);
        foreach (Collider limb in limbs)
        {
            limb.Entity.Get<IDamagable>()!.Damage(500f, null, DamageInfo.DamageType.Bullet, Player.Instance!.TargetScript);
        }

        Assert.Contains(Objects.FindAll<FadeText>(), static text => text.Content.Contains("dark enough", StringComparison.Ordinal));
        Assert.True(anselm.CanInteract(Player.Instance!));
    }

    [Fact]
    public void Who_has_read_the_lamp_books_last_page_may_speak_of_it()
    {
        EnablableObject.SetObjectState("lampRoomPage", true);
        // Single throws unless there is just one changer once the page is switched on.
        Objects.FindAll<DatabaseBoolChanger>().Single().Entity.GetInParents<InteractableObject>()!.OnUse(Player.Instance!);
        _game.Run(0.5f);
        Assert.True(Collectible.HideShown());
        Assert.True(PlayedGame.GetFact("LampBook", "last").value);
    }

    public void Dispose() => _game.Dispose();
}
