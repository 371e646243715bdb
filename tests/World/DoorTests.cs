using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A door of the game in an empty level, with a player who may carry its key.</summary>
public sealed class DoorTests : System.IDisposable
{
    private readonly BagFixture _bag = new();
    private readonly Door _door;
    private readonly NavigationDoorway _way;
    private int _doors;

    public DoorTests()
    {
        _door = Place("");
        _way = _door.Entity.GetInParents<NavigationDoorway>()!;
    }

    private static Player Player => Player.Instance!;

    private float Turned => Quaternion.Dot(_door.Transform.LocalRotation, Quaternion.Identity);

    public void Dispose() => _bag.Dispose();

    [Fact]
    public void It_swings_when_it_is_used_and_tells_walkers_whether_they_can_pass()
    {
        Assert.Equal((false, PassState.Shut), (_door.State, _way.State));
        _door.OnUse(Player);
        _bag.Test.Run(1);
        Assert.True(_door.State && Turned > 0.9f);
        _bag.Test.Run(60);
        Assert.Equal((true, PassState.Open), (Turned < 0.8f, _way.State));

        _door.OnUse(Player);
        _bag.Test.Run(60);
        Assert.Equal((false, PassState.Shut), (_door.State, _way.State));
        Assert.Equal(1f, Turned, 0.001f);
        _door.Lock();
        Assert.Equal(PassState.Locked, _way.State);
    }

    /// <summary>Key in the bag, whether another fits, whether the lock keeps it; open, keys left.</summary>
    [Theory]
    [InlineData("", false, true, false, 0)]
    [InlineData("GateCard", false, true, false, 1)]
    [InlineData("CellarKey", false, true, true, 0)]
    [InlineData("CellarKey", false, false, true, 1)]
    [InlineData("GateCard", true, true, true, 0)]
    public void Its_lock_opens_for_who_carries_the_key_and_stays_as_it_was_saved(
        string carried, bool fitsToo, bool keepsKey, bool opens, int left)
    {
        string more = fitsToo ? "\"GateCard\"" : "";
        Door door = Place($"{{ $type: \"Lock\", key: \"CellarKey\", additionalKeys: [{more}], "
            + $"removeKey: {(keepsKey ? "true" : "false")} }}");
        int successes = 0;
        door.Entity.Get<Lock>()!.onSuccess.Add(() => successes++);
        door.Lock();
        if (carried.Length > 0)
        {
            BagFixture.Carry(carried);
        }

        door.OnUse(Player);
        _bag.Test.Run(60);
        Assert.Equal((opens, opens, left), (door.State, door.IsOpen, BagFixture.Bag.Items.Count));
        Assert.Equal(opens && !fitsToo ? 1 : 0, successes);

        EventManager.Instance.SaveGame();
        (opens ? (System.Action)door.Lock : door.Unlock)();
        door.SetState(!opens);
        EventManager.Instance.StartGameLoading();
        EventManager.Instance.LoadGame();
        _bag.Test.Run(5);
        Assert.Equal((opens, opens), (door.State, door.IsOpen));
    }

    [Fact]
    public void It_opens_for_those_who_open_doors_until_the_last_has_gone_or_died()
    {
        Entity first = Walker("First"), second = Walker("Second");
        _bag.Test.Run(5);
        Assert.True(_door.State);
        first.Transform.Position = Vector3.Zero;
        _bag.Test.Run(5);
        Assert.True(_door.State);
        Objects.Destroy(second);
        _bag.Test.Run(5);
        Assert.False(_door.State);

        _door.Lock();
        first.Transform.Position = _door.Transform.Position + new Vector3(0.75f, 1f, 0.6f);
        _bag.Test.Run(5);
        Assert.False(_door.State);
    }

    /// <summary>Whether who comes has a mind, and whether the door is locked.</summary>
    [Theory]
    [InlineData(true, false, true)]
    [InlineData(true, true, false)]
    [InlineData(false, false, false)]
    public void A_volume_round_it_opens_it_early_for_who_has_a_mind(bool hasMind, bool isLocked, bool opens)
    {
        var volume = new Entity("Who comes", _door.Entity) { Layer = Layers.Find("NPC collider trigger") };
        SphereCollider reach = volume.Add<SphereCollider>();
        (reach.IsTrigger, reach.Radius) = (true, 3.5f);
        volume.Add<NPCDoorTrigger>();
        if (isLocked)
        {
            _door.Lock();
        }

        Entity runner = Walker("Runner");
        if (hasMind)
        {
            runner.Add<NavigationAgent>();
            runner.Add<BaseScript>();
        }

        runner.Transform.Position = _door.Transform.Position + new Vector3(0f, 0f, 3f);
        _bag.Test.Run(5);
        Assert.Equal(opens, _door.State);
    }

    [Fact]
    public void Nobody_is_locked_in_by_it()
    {
        var someone = new Entity("Someone") { Layer = zt_Layer.LocalPlayer };
        someone.Add<CapsuleCollider>().Radius = 0.3f;
        someone.Transform.Position = _door.Transform.Position + new Vector3(0.5f, 1f, 0f);
        _door.Open();
        _bag.Test.Run(60);
        _door.Open();
        _bag.Test.Run(60);
        Collider leaf = _door.Entity.Get<Collider>()!;
        Assert.Equal((false, true), (_door.State, leaf.IsTrigger));

        someone.Transform.Position = Vector3.Zero;
        _bag.Test.Run(5);
        Assert.False(leaf.IsTrigger);
    }

    /// <summary>With more components on its leaf.</summary>
    private Door Place(string components)
    {
        Entity frame = _bag.Place($$"""
            { template: "Props/Door", position: [{{20 + _doors}}, 0, 0],
              inside: { Leaf: { components: [{ $type: "Door", key: "test {{_doors}}" }, {{components}}] } } }
            """);
        _doors += 20;
        _bag.Test.Run(2);
        return frame.GetInChildren<Door>()!;
    }

    private Entity Walker(string name)
    {
        var walker = new Entity(name);
        walker.Add<DoorOpenMarker>();
        walker.Add<RigidBody>().IsKinematic = true;
        walker.Add<CapsuleCollider>().Radius = 0.3f;
        walker.Transform.Position = _door.Transform.Position + new Vector3(0.75f, 1f, 0.6f);
        return walker;
    }
}
