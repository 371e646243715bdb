/*
 * Plays a checkpoint and a conditional trigger in a small level and checks what entering and
 * leaving them sets off. The level text goes to TestLevels, whose World steps the game and whose
 * TakeEvents hands over the events since it was last asked. PlayerAt moves the player and Throw
 * makes a named thing in the trigger, and both tell only once the world has run.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class LevelVolumeTests : IDisposable
{
    /// <summary>
    /// The conditions read in order as Stone or Stick, so a thing named Leaf matches neither.
    /// </summary>
    private readonly TestLevels _levels = new("""
        { name: "Check", position: [0, 0, 50], components: [ { $type: "BoxCollider", size: [4, 4, 4] }, { $type: "CheckPoint" } ] },
        { name: "Volume", position: [0, 0, 80], components: [ { $type: "BoxCollider", size: [4, 4, 4], isTrigger: true },
            { $type: "Trigger" }, { $type: "NamedCondition", name: "Stone" }, { $type: "Or" }, { $type: "NamedCondition", name: "Stick" } ] },
        """);

    [Fact]
    public void A_checkpoint_saves_at_every_entry_but_not_while_a_game_is_loaded_into_it()
    {
        PlayerAt(50f);
        Assert.Equal("Save Saved", _levels.TakeEvents());

        // The game comes back inside the checkpoint. Its Save may come only after NoScreen, once
        // the loading is over.
        EventManager.Instance.RestartGame();
        _levels.FinishLoading();
        _levels.World.Run(3);
        Assert.EndsWith("Load ReloadEnd Unfreeze Final AI NoScreen Save Saved", _levels.TakeEvents());

        // He has to leave for 60 first, or there would be no new entry at 50.
        PlayerAt(60f);
        PlayerAt(50f);
        Assert.Equal("Save Saved", _levels.TakeEvents());
    }

    [Fact]
    public void A_checkpoint_entered_in_a_fight_saves_once_that_is_over()
    {
        Player.Instance!.DamageHandler.Damage(new DamageInfo(5f, null, DamageInfo.DamageType.Bullet));
        PlayerAt(50f);
        _levels.World.Run(500);
        Assert.Equal("", _levels.TakeEvents());

        _levels.World.Run(300);
        Assert.Equal("Save Saved", _levels.TakeEvents());
    }

    [Fact]
    public void A_trigger_counts_what_meets_its_conditions()
    {
        var trigger = Objects.FindFirst<Utility.Trigger>()!;
        string calls = "";
        trigger.onEnter.Add(other => calls += $"+{other.Entity.Name} ");
        trigger.onExit.Add(other => calls += $"-{other.Entity.Name} ");
        trigger.onSomeoneBecomeInside.Add(() => calls += "full ");
        trigger.onBecomeEmpty.Add(() => calls += "empty ");
        _levels.World.Run(60);
        Entity stone = Throw("Stone");
        Throw("Leaf");
        Entity stick = Throw("Stick");
        _levels.World.Run(30);
        // "full" is called once for two entries, as the volume stops being empty only once.
        Assert.Equal("+Stone +Stick full ", calls);

        // Stick is still inside, so "empty" must not follow yet.
        stone.Transform.Position = Vector3.Zero;
        _levels.World.Run(30);
        Assert.Equal("+Stone +Stick full -Stone ", calls);

        // A destroyed thing stops counting at once and gets no "-Stick", yet "empty" must still be
        // called.
        Objects.DestroyNow(stick);
        Assert.False(trigger.HasInside);
        _levels.World.Run(30);
        Assert.Equal("+Stone +Stick full -Stone empty ", calls);
    }

    public void Dispose() => _levels.Dispose();

    private static Entity Throw(string name)
    {
        var thing = new Entity(name);
        thing.Transform.Position = new Vector3(0f, 0f, 80f);
        thing.Add<SphereCollider>();
        // Kinematic, so that it stays where it is put and doesn't fall out of the volume.
        thing.Add<RigidBody>().IsKinematic = true;
        return thing;
    }

    private void PlayerAt(float z)
    {
        Player.Instance!.FPController.SetPosition(new Vector3(0f, 0f, z));
        _levels.World.Run(3);
    }
}
