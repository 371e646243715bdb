/*
 * Checks how an Animal hands control between its base behaviour and those that override it, also
 * when it dies or takes fright. The behaviours write what happens to them into the shared list
 * NotedBehaviour.Notes, and the tests compare that list in order. The constructor empties it once
 * the beast has settled, and AssertNotes empties it after each comparison, so each check sees only
 * what is new.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class AnimalTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly Animal _animal;

    public AnimalTests()
    {
        var beast = new Entity("Beast");
        _animal = beast.Add<Animal>();
        beast.Add<Grazing>();
        beast.Add<Fleeing>();
        beast.Add<Hesitating>();
        // Lets the beast take up Grazing first; the notes of that are then dropped, as they belong
        // to no test.
        _test.Run(2);
        NotedBehaviour.Notes.Clear();
    }

    [Fact]
    public void What_overrides_the_base_ends_and_the_base_goes_on()
    {
        _animal.OverrideBehaviour<Fleeing>(autoStart: true);
        Assert.True(_animal.IsOverridedBy<Fleeing>());
        _animal.FinishBehaviour();
        AssertNotes("Grazing suspend", "Fleeing init", "Fleeing start", "Fleeing finish", "Grazing continue");
        Assert.Equal((false, true), (_animal.IsBehaviourOverrided, ((Component)_animal.Behaviour!).ComponentEnabled));

        // Nothing overrides the base any more, so finishing once again must leave no note: Grazing
        // simply goes on.
        _animal.FinishBehaviour();
        AssertNotes();
    }

    /// <summary>The second one has the creature, alone.</summary>
    [Fact]
    public void A_behaviour_may_give_the_creature_away_while_it_prepares_itself()
    {
        _animal.OverrideBehaviour<Hesitating>(autoStart: true);
        Assert.True(_animal.IsOverridedBy<Fleeing>());
        // Hesitating passes the creature to Fleeing before its own start, so a late start would
        // leave two behaviours at work.
        Assert.DoesNotContain("Hesitating start", NotedBehaviour.Notes);
    }

    [Fact]
    public void The_dead_do_nothing_more()
    {
        _animal.OverrideBehaviour<Fleeing>(autoStart: true);
        NotedBehaviour.Notes.Clear();
        _animal.Kill();
        // Only the end of Fleeing is noted. A "Grazing continue" here would mean that the dead
        // beast had gone back to its base.
        AssertNotes("Fleeing finish");
        Assert.Null(_animal.OverrideBehaviour<Fleeing>(autoStart: true));
        Assert.False(_animal.IsOverridedBy<Fleeing>());
    }

    /// <summary>Else the first shot would end every hunt.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void Blasts_frighten_a_beast_and_shots_do_not(bool isBlast, bool isFrightened)
    {
        var wolf = new Entity("Wolf");
        wolf.Add<NavigationAgent>();
        Animal animal = wolf.Add<Animal>();
        wolf.Add<MonsterWander>();
        wolf.Add<RunFromSound>();
        _test.Run(2);
        if (isBlast)
        {
            // Blast and shot happen at the same point, so the place can't explain why only one of
            // them frightens the wolf.
            Animal.DispatchEvent<IAnimalBehaviourBlastHandler>(beast => beast.OnBlast(Vector3.UnitX, 7f));
        }
        else
        {
            BirdRepeller.MakeLoudSound(Vector3.UnitX, 15f);
        }

        Assert.Equal(isFrightened, animal.IsOverridedBy<RunFromSound>());
    }

    public void Dispose() => _test.Dispose();

    private static void AssertNotes(params string[] notes)
    {
        // ToArray takes a copy, and the whole list must match: a missing, additional or misplaced
        // note fails.
        Assert.Equal(notes, NotedBehaviour.Notes.ToArray());
        NotedBehaviour.Notes.Clear();
    }
}
