using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The story from a new game to both of its ends, by the roads, talks and things that a player has. Saves are loaded on the way.</summary>
public sealed class WholeStoryTests : IDisposable
{
    private readonly PlayedGame _game = new();

    public WholeStoryTests()
    {
        _game.Begin();
        _game.Run(2f);
    }

    private static PlayerQuestsHolder Quests => PlayerQuestsHolder.Instance!;

    /// <summary>Pays with bread and with patience, and knows in the end why one may leave a gate open.</summary>
    [Fact]
    public void Who_talks_to_everybody_leaves_the_gate_open()
    {
        ReadTheNotebook();
        Talk("Ida", "How does one get down there?", "I'll walk.", "I have to go.");
        _game.Walk("Sawmill");
        Talk("Tomas", "And if I don't say?", "I have to go.");
        Talk("Vera", "I'm going in after him.", "I'll find them.", "I have to go.");
        Talk("Marek", "Have you seen an ember with moss on it?", "I'm listening.", "And then?", "And then?", "I have to go.");
        Talk("Berg", "What was it like", "What was it like", "And then?");
        Talk("Berg", "They say you have an ember that burns cold.", "A loaf of bread.", "What was it like", "It was wrong.", "I have to go.");
        Talk("Lena", "Where would one find an ember that beats?", "A patient of Vera's.", "I have to go.");

        _game.Walk("TestLevel1");
        _game.SaveAndLoad();
        TakeFrom("Open the milk can", "HeartEmber");
        _game.Walk("Sawmill");
        Talk("Vera", "About the embers.", "This one burns cold.", "This one has grown over.", "This one beats.", "Keep the charcoal.",
            "Here it is.", "Now, who was the third one for?", "I have to go.");
        _game.Run(2f);
        Assert.True(Quests.HasCompletedQuest("WhatGlows"), "Vera still waits for something.");

        Talk("Tomas", "What is knocking on your radio?", "Where does one find a circuit board?", "Give me the gun's.", "I have to go.");
        _game.SaveAndLoad();
        _game.Walk("Moor");
        Talk("Rusk", "Heroic.", "The dam gate never jammed.", "Berg held it open.", "Lena.", "Sit on the left.", "I have to go.");
        MendTheMast();
        GoWith("Rusk", "Adit", "Is there another way into the mine?", "Let me down.");
        Assert.Equal(3f, PlayedGame.Place.Y, 0.2f); // on the landing behind the locked door
        _game.SaveAndLoad();
        Talk("Anselm", "I saw your signs.", "Lena lives by an ember.", "Let's decide.", "We shut it.", "The mast works. Call them.", "Wait.",
            "Let's decide.", "We leave it open.", "We leave it.");
        GoWith("Anselm", "Moor", "Up the ladders.");
        Assert.InRange(Vector3.Distance(PlayedGame.Place, PlayedGame.Find("Ladder down in the south").Transform.Position), 0f, 6f);

        // Away from the shaft, whichever way he looked before the talk.
        Assert.Equal(new Vector2(0f, 290f), Player.Instance!.FPCamera.Angle);

        AssertEnd("burning", "flooded");
        Talk("Anselm", "Would you do it again?", "I have to go.");
        _game.Walk("Quarry");
        Assert.NotNull(Objects.FindByName("Pickers")); // who were warned have come back
        Assert.Equal((0f, 1f), Weather);
        _game.Walk("Sawmill");
        Assert.Equal((0f, 1f), Weather);
        Talk("Lena", "I have to go.");
    }

    /// <summary>Buys and sells, goes in by the door, and warns the quarry before the water comes.</summary>
    [Fact]
    public void Who_pays_for_everything_shuts_it()
    {
        ReadTheNotebook();
        Talk("Ida", "Tell me about the wolves.", "And if I do nothing?", "Three hundred for nothing?", "Agreed. I sleep soundly.");
        _game.Walk("Sawmill");
        Talk("Vera", "I'm going in after him.", "I'll find them.", "I have to go.");
        Talk("Lena", "Where would one find an ember that beats?", "A patient of Vera's.", "I have to go.");
        Talk("Marek", "Have you seen an ember with moss on it?", "I'm listening.", "And then?", "And then?", "I have to go.");
        _game.Walk("Moor");
        Talk("Rusk", "Trading.", "I'm looking for embers.", "The cold one.", "I have to go.");
        _game.SaveAndLoad();
        _game.Walk("TestLevel1");
        TakeFrom("Open the milk can", "HeartEmber");
        _game.Walk("Sawmill");
        Talk("Vera", "About the embers.", "This one burns cold.", "This one has grown over.", "This one beats.", "Four hundred, then.",
            "Here it is.", "I have to go.");
        _game.Run(2f);
        Talk("Tomas", "Anselm's friend.", "What is knocking on your radio?", "Where does one find a circuit board?", "Give me the gun's.",
            "I have to go.");
        _game.Walk("Moor");
        Talk("Rusk", "I have to get up to the mast.", "Four hundred.", "I have to go.");
        MendTheMast();
        _game.Walk("Adit");
        _game.SaveAndLoad();
        _game.OpenTheMine();
        Talk("Anselm", "I saw your signs.", "Let's decide.", "We shut it.", "I'll go and warn them.");

        _game.Walk("Quarry");
        _game.Use("Ring the bell", new Vector3(0.2f, -1.4f, -1.4f));
        Assert.True(PlayedGame.GetFact("Valley", "warned").value);
        Assert.Null(Objects.FindByName("Pickers"));
        _game.Walk("Adit");
        Talk("Anselm", "Let's decide.", "We shut it.", "Now.");
        _game.Use("Second wheel", new Vector3(0f, -1.55f, -0.8f));
        Talk("Anselm", "I'll go out by the door.");
        _game.SaveAndLoad();
        _game.Walk("TestLevel1");

        AssertEnd("flooded", "burning");
        Talk("Anselm", "Would you do it again?", "I have to go.");
        _game.Run(5f);
        Assert.True(EventManager.Instance.IsInputFreezed, "Nobody tells how it ended.");
        _game.SaveAndLoad();
        Assert.Equal((1f, 0f), Weather);
        _game.Walk("Sawmill");
        Assert.Equal((1f, 0f), Weather);
        Talk("Lena", "I have to go.");
        _game.Walk("Lake");
        Assert.Empty(Objects.FindAll<NPC>());
        Assert.Empty(Objects.FindAll<EnablableObject>()); // both lamps are out
    }

    /// <summary>Whoever leaves it to others gets the same water, and Lena has nothing to breathe by.</summary>
    [Fact]
    public void Who_cannot_decide_carries_a_letter()
    {
        PlayedGame.GetFact("WhatGlows", "ended").value = true;
        _game.Walk("Adit");
        _game.OpenTheMine();
        Talk("Anselm", "I saw your signs.", "Let's decide.", "I can't decide this.", "I'll take it.");
        _game.Walk("Sawmill");
        Talk("Tomas", "Anselm's friend.", "Anselm needs a second pair of hands.", "The letter can't wait.");

        // He has just seen her up when he leaves in the morning, whether he has slept there or not.
        foreach (double[] night in (double[][])[[19.0, 23.0, 7.0], [19.0, 7.0]])
        {
            WaitUntil(night);
            _game.Walk("TestLevel1");
            Assert.Equal((1f, 0f), Weather);
            _game.Walk("Sawmill");
            Assert.NotNull(Objects.FindByName("Lena"));
        }

        // A load doesn't save her.
        _game.Walk("TestLevel1");
        WaitUntil(19.0, 23.5);
        _game.SaveAndLoad();
        _game.Run(4f);
        WaitUntil(7.0);
        _game.Walk("Sawmill");
        Assert.Null(Objects.FindByName("Lena"));
        Talk("Tomas", "I have to go.");
    }

    public void Dispose() => _game.Dispose();

    private void WaitUntil(params ReadOnlySpan<double> hours)
    {
        foreach (double hour in hours)
        {
            PlayedGame.WaitForHour(hour);
            _game.Run(1.5f);
        }
    }

    private static (float Snow, float Heat) Weather
    {
        get => World.Current.GetSystem<Drawing>() is var drawing ? (drawing.LevelSnow, MathF.Ceiling(drawing.LevelHeat)) : default;
    }

    private void AssertEnd(string end, string other)
    {
        _game.Walk("TestLevel1");
        _game.Run(1f);
        Assert.Equal((true, false), (PlayedGame.GetFact("Valley", end).value, PlayedGame.GetFact("Valley", other).value));
        Assert.True(Quests.HasCompletedQuest("TheAdit"));
        Assert.Equal(end == "flooded" ? (1f, 0f) : (0f, 1f), Weather);
        Assert.Equal(900, StatStateHolder.Instance!.StatsPoints); // 300 to begin with, and four chapters
    }

    /// <summary>Nobody talks in his sleep: whoever comes by night or too early waits until they are up.</summary>
    private void Talk(string person, params string[] answers)
    {
        if (PlayedGame.IsAsleep(person))
        {
            WaitUntil(7.0);
            _game.Run(5f);
        }

        _game.GoTo(person);
        _game.TalkTo(person, answers);
    }

    private void GoWith(string person, string level, params string[] answers)
    {
        _game.GoTo(person);
        _game.GoWith(person, level, answers);
    }

    private void ReadTheNotebook()
    {
        Talk("Ida", "Where is he?", "I'll find it.", "I have to go.");
        _game.PickUp("Notebook");
        Talk("Ida", "I found his notebook.", "Down where?", "I have to go.");
        _game.Run(1f);
    }

    /// <summary>Opens it as a player does, and puts one thing into the bag.</summary>
    private void TakeFrom(string container, string item)
    {
        _game.Use(container, new Vector3(-0.3f, -0.4f, -1.2f));
        _game.Click("Take all");
        _game.Run(0.5f);
        Assert.Contains(Inventory.Instance!.Items, held => held.PrefabName == item);
    }

    /// <summary>Some wire lies by the wreck at the road, and some by the coach. Who answers takes his time.</summary>
    private void MendTheMast()
    {
        _game.PickUp("CopperWire");
        _game.PickUp("CopperWire");
        _game.Use("Mend the box", new Vector3(-0.5f, -1.5f, -1.5f));
        _game.Run(16f);
        Assert.True(Quests.HasCompletedQuest("TheMast"), "Nobody answers.");
    }
}
