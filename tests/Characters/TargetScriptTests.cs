/*
 * Checks the register of people, the relations between them, what they hear and what is saved of
 * them. The constructor writes the table of sides and makes the register before anybody exists;
 * MakePerson then adds people, some with a NotingMind that keeps notes. Find asks the register for
 * those around the origin and gives their numbers as one string.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Sides 1 and 2 are enemies, 3 is at peace with all.</summary>
public sealed class TargetScriptTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();
    private readonly ControllerScript _register;

    public TargetScriptTests()
    {
        _content.Write("AI/Teams.asset", """
            { $type: "TeamsInfo", teams: [{ id: 1 }, { id: 2 }, { id: 3 }], enemies: [{ first: 1, second: 2 }] }
            """);
        _register = new Entity("Register").Add<ControllerScript>();
    }

    [Fact]
    public void The_register_knows_who_is_there()
    {
        TargetScript[] people = [MakePerson(1, 0f), MakePerson(2, 10f), MakePerson(3, 20f)];
        Assert.Equal([1, 2, 3], people.Select(person => person.myUniqueID));
        // Adding somebody who is already known gives back his number, not a new one.
        Assert.Equal(2, _register.AddTarget(people[1].Transform, people[1]));

        Objects.DestroyNow(people[1].Entity);
        // Number 2 isn't given out again after its owner is gone, so the newcomer can't be taken
        // for him.
        Assert.Equal(4, MakePerson(2, 10f).myUniqueID);
        // The radius includes its edge, as number 4 stands at exactly 10. Null for the teams means
        // any side.
        Assert.Equal("1 4", Find(null, 10f));
        Assert.Equal("4", Find([2, 3], 10f));

        // SetInactive and a switched-off component both take a person out of the search, though
        // his entity still exists.
        people[0].SetInactive();
        Assert.Equal("4 3", Find(null, 20f));
        people[2].ComponentEnabled = false;
        Assert.Equal("4", Find(null, 20f));
    }

    /// <summary>
    /// Without opinions the sides decide. A single opinion overrules the table, and where two
    /// clash, Enemy wins whichever of them holds it.
    /// </summary>
    [Theory]
    [InlineData(1, 1, null, null, Relation.Friend)]
    [InlineData(1, 2, null, null, Relation.Enemy)]
    [InlineData(1, 2, Relation.Friend, null, Relation.Friend)]
    [InlineData(1, 3, Relation.Friend, Relation.Enemy, Relation.Enemy)]
    [InlineData(1, 3, Relation.Enemy, Relation.Friend, Relation.Enemy)]
    public void What_two_think_of_each_other_goes_before_their_sides(
        int team, int otherTeam, Relation? opinion, Relation? otherOpinion, Relation expected)
    {
        TargetScript one = MakePerson(team, 0f), other = MakePerson(otherTeam, 1f);
        Tell(one, otherTeam, opinion);
        Tell(other, team, otherOpinion);
        Assert.Equal(expected, TargetScript.GetPersonalRelationBetween(one, other));
        Assert.Equal(expected, TargetScript.GetPersonalRelationBetween(other, one));
    }

    [Fact]
    public void His_side_follows_the_table()
    {
        TargetScript person = MakePerson(1, 0f);
        Assert.Equal([2], person.enemyTeamsIDs);
        // The person's list follows the table without a run. Being at peace doesn't make an ally:
        // the one listed is his own side.
        TeamsInfo.Info.MakeEnemy(1, 3, ignorePermanentFriendship: false);
        Assert.Equal([2, 3], person.enemyTeamsIDs);
        Assert.Equal([1], person.alliedTeamsIDs);
    }

    [Fact]
    public void A_shot_is_heard_in_the_next_frame_by_who_is_at_peace()
    {
        // The shot is heard at 14 but not at 16. The third person is nearest, at 2, but engaged,
        // so he must take no note.
        NotingMind near = MakePerson(1, 14f, true).Entity.Get<NotingMind>()!;
        NotingMind far = MakePerson(1, 16f, true).Entity.Get<NotingMind>()!;
        NotingMind busy = MakePerson(1, 2f, true).Entity.Get<NotingMind>()!;
        busy.IsEngaging = true;
        Yard.Box("Wall", new Vector3(0f, 0f, 5f), Vector3.One);
        var gun = new Entity("Gun");
        var none = Curve.Constant(0f);
        var bullet = new Bullet(1f, 20f, 0f, none, 0, 0f, none, none);
        HitHelper.MakeShoot(bullet, gun.Transform, new Shooter { Layers = Physics.UsualLayers });
        // MakeShoot itself tells nobody; the note comes with the run, and once although two steps
        // are made.
        Assert.Empty(near.notes);
        _test.Run(2);
        Assert.Equal(["looks at 0"], near.notes);
        Assert.Empty(far.notes);
        Assert.Empty(busy.notes);
    }

    [Fact]
    public void His_side_and_opinions_are_saved()
    {
        TargetScript person = MakePerson(1, 0f);
        person.canFailGameOnDeath = true;
        person.SetPersonalRelation(3, Relation.Enemy);
        // The text carries the type, since it is read back as a plain object. Restore then has to
        // turn a person of side 2 into one of side 1.
        object saved = SaveJson.ReadTyped<object>(SaveJson.WriteTyped(person.SaveInfo))!;

        TargetScript again = MakePerson(2, 0f);
        again.Restore(saved);
        Assert.True(again.myTeamID == 1 && again.canFailGameOnDeath && again.IsPersonalEnemy(3));
        // Data of another type must be taken without an exception.
        again.Restore("something else");

        HashSet<RelationInfo> relations = [new(3, Relation.Enemy), new(2, Relation.Friend)];
        // The set is written as a JSON string that holds the list, hence the quote before the
        // bracket.
        string text = SaveJson.Write(relations);
        Assert.StartsWith("\"[", text);
        Assert.Equal(relations, SaveJson.Read<HashSet<RelationInfo>>(text)!);
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }

    /// <summary>
    /// Team and mind are given while the entity is inactive, so that they are in place when it is
    /// switched on.
    /// </summary>
    private static TargetScript MakePerson(int team, float place, bool hasMind = false)
    {
        var entity = new Entity("Person") { Transform = { Position = new Vector3(place, 0f, 0f) } };
        entity.SetActive(false);
        TargetScript person = entity.Add<TargetScript>();
        person.myTeamID = team;
        if (hasMind)
        {
            entity.Add<NotingMind>();
        }

        entity.SetActive(true);
        return person;
    }

    /// <summary>
    /// Null stands for no opinion and leaves the person as he was made.
    /// </summary>
    private static void Tell(TargetScript person, int team, Relation? opinion)
    {
        if (opinion is { } relation)
        {
            person.SetPersonalRelation(team, relation);
        }
    }

    private string Find(List<int>? teams, float radius)
    {
        var found = new List<Target>();
        _register.GetCurrentTargetsInRange(teams, found, Vector3.Zero, radius);
        // Sorted by x, so that the tests don't depend on the order in which the register finds
        // people.
        return string.Join(' ', found.OrderBy(target => target.transform.Position.X).Select(target => target.uniqueIdentifier));
    }
}
