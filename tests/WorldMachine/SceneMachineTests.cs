using System;
using System.Linq;
using Emberwold.Engine;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Where machines and the objects of levels meet.</summary>
public sealed class SceneMachineTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestSaves _saves = new();
    private readonly TestWorld _test = new();

    [Fact]
    public void A_reference_finds_the_object_of_the_running_level()
    {
        _content.Write("Levels/One.scene", """
            { entities: [
              { name: "Asleep", active: false, components: [ { $type: "SceneObject", id: "bell" } ] },
              { name: "Second", components: [ { $type: "SceneObject", id: "bell" } ] } ] }
            """);
        _content.Write("Levels/Two.scene", """
            { entities: [ { name: "Other", components: [ { $type: "SceneObject", id: "bell" } ] } ] }
            """);
        var reference = new SceneObjectReference("bell");
        Assert.Null(reference.Object);

        Load("One");
        Assert.Equal("Asleep", reference.Object!.Name);
        Assert.Contains("two scene objects 'bell'", Assert.Single(_test.TakeErrors()));

        Load("Two");
        Assert.Equal("Other", reference.Object!.Name);
        Objects.DestroyNow(reference.Object);
        Assert.Null(reference.Object);
    }

    [Fact]
    public void What_is_switched_in_another_level_is_so_when_one_comes_there()
    {
        _content.Write("Levels/One.scene", """
            { entities: [
              { name: "Lamp", components: [ { $type: "EnablableObject", key: "lamp" } ] },
              { name: "Door", components: [ { $type: "EnablableObject", key: "door", isActiveByDefault: true } ] } ] }
            """);
        EnablableObject.SetObjectState("lamp", true);
        Load("One");
        Assert.Equal("Lamp Door", ListActive());

        EnablableObject.SetObjectState("lamp", false);
        EventManager.Instance.SaveGame();
        Load("One");
        Assert.Equal("Door", ListActive());
    }

    [Theory]
    [InlineData("no Or yes", true)]
    [InlineData("yes Or no", true)]
    [InlineData("yes no", false)]
    [InlineData("no Or", false)]
    [InlineData("yes Or", true)]
    [InlineData("", true)]
    public void Conditions_of_an_object_are_alternatives_parted_by_or(string parts, bool holds)
    {
        string components = string.Join(", ", parts.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static part => part == "Or"
            ? """{ $type: "Or" }""" : $$"""{ $type: "IsObjectEnabled", invert: {{(part == "yes" ? "true" : "false")}} }"""));
        _content.Write("Levels/One.scene", $$"""{ entities: [ { name: "Gate", components: [ {{components}} ] } ] }""");
        Load("One");
        Assert.Equal(holds, ConditionChecker.IsSatisfied(Objects.FindByName("Gate")!, null));
    }

    [Theory]
    [InlineData(9f, 18f, 9f, true)]
    [InlineData(9f, 18f, 18f, true)]
    [InlineData(9f, 18f, 20f, false)]
    [InlineData(22f, 6f, 22f, false)]
    [InlineData(22f, 6f, 23f, true)]
    [InlineData(22f, 6f, 3f, true)]
    [InlineData(22f, 6f, 6f, false)]
    public void A_time_of_day_may_go_over_midnight(float from, float to, float hour, bool holds)
    {
        TimeCounter clock = new Entity("Clock").Add<TimeCounter>();
        _test.Run(3);
        clock.NormalizedTimeOfDay = hour / 24.0;
        Assert.Equal(holds, GameClock.IsBetween(from, to));
    }

    public void Dispose()
    {
        _test.Dispose();
        _saves.Dispose();
        _content.Dispose();
    }

    private static string ListActive()
    {
        return string.Join(' ', Objects.FindAll<EnablableObject>().Select(static known => known.Entity.Name));
    }

    private void Load(string level)
    {
        _test.World.Scenes.Load(level);
        _test.Run(3);
    }
}
