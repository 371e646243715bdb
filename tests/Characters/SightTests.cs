/*
 * Places people and walls on a plane, runs the world and reads from a NotingMind what a person
 * makes of the others. The constructor makes the register before anybody exists and seeds chance,
 * so that runs can be repeated. GetTarget and Find lead from a mind to its TargetScript and to the
 * register's entry for it. Walls are 6 wide along x and 1 deep along z, so the coordinates tell
 * whether a line of sight is free.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Whom people notice, remember, choose and lose. Sides 1 and 2 are enemies. The one who looks stands at 0 and looks along z.</summary>
public sealed class SightTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();

    public SightTests()
    {
        _content.Write("AI/Teams.asset", """
            { $type: "TeamsInfo", teams: [{ id: 1 }, { id: 2 }], enemies: [{ first: 1, second: 2 }] }
            """);
        new Entity("Register").Add<ControllerScript>();
        Chance.Seed(1);
    }

    /// <summary>
    /// The limits lie between neighbouring cases: sight ends between 44 and 46 ahead, and to the
    /// side between about 60 degrees (17 across, 10 ahead) and 74 (17 across, 5 ahead).
    /// </summary>
    [Theory]
    [InlineData("before him", 0f, 44f, true)]
    [InlineData("too far away", 0f, 46f, false)]
    [InlineData("in the corner of his eye", 17f, 10f, true)]
    [InlineData("beside him", 17f, 5f, false)]
    [InlineData("behind the wall", -8f, 20f, false)]
    public void He_sees_what_is_before_him(string where, float x, float z, bool isSeen)
    {
        // The wall covers x from -7 to -1. The line to (-8, 20) crosses it at x -4, while the line
        // straight ahead passes 1 beside it.
        MakeWall(-4f, 10f);
        NotingMind mind = MakePerson("He", 1, 0f, 0f);
        MakePerson("Enemy", 2, x, z);
        _test.Run(100);
        Assert.True(mind.IsEngaging == isSeen, where);
    }

    /// <summary>
    /// In the last case Near stands at z -15, behind the wall at -5, so Far is taken although he is
    /// twice as far away.
    /// </summary>
    [Theory]
    [InlineData(10f, 20f, 1f, "aims at Near")]
    [InlineData(10f, 20f, 5f, "aims at Far")]
    [InlineData(-15f, 30f, 1f, "aims at Far")]
    public void He_fights_the_nearest_of_those_he_sees_and_the_important_before_others(
        float near, float far, float importance, string expected)
    {
        MakeWall(0f, -5f);
        NotingMind mind = MakePerson("He", 1, 0f, 0f);
        NotingMind first = MakePerson("Near", 2, 0f, near), second = MakePerson("Far", 2, 0f, far);
        GetTarget(second).targetPriority = importance;
        // The first notice leaves the choice open; it is made in the second, when both are known,
        // without running the world.
        GetTarget(mind).NoticeATarget(Find(first), updateTarget: false);
        GetTarget(mind).NoticeATarget(Find(second), updateTarget: true);
        Assert.Equal(expected, mind.notes[0]);
    }

    [Fact]
    public void Who_hides_is_known_until_he_has_got_away()
    {
        MakeWall(0f, 10f);
        NotingMind mind = MakePerson("He", 1, 0f, 0f);
        NotingMind enemy = MakePerson("Enemy", 2, 5f, 15f);
        _test.Run(100);
        Assert.True(mind.IsEngaging);

        // The line to (5, 15) passed the wall's end, crossing z 10 at x 3.3; the one to (0, 15) is
        // blocked. Still the fight must go on.
        enemy.Transform.Position = new Vector3(0f, 1f, 15f);
        _test.Run(250);
        Assert.True(mind.IsEngaging);

        mind.notes.Clear();
        // Still behind the wall, he is now 10.3 from where he was last seen instead of 5, and is
        // given up. The 5 in the last note is the x of that place, as his own is 0.
        enemy.Transform.Position = new Vector3(0f, 1f, 24f);
        _test.Run(150);
        Assert.Equal(["aims at nobody", "fights no more", "looks at 5"], mind.notes);
    }

    /// <summary>Nobody knows what he can't see: he goes to where the enemy was, and has lost him when that place is empty.</summary>
    [Fact]
    public void Who_has_slipped_round_a_corner_is_looked_for_where_he_was_seen()
    {
        MakeWall(0f, 10f);
        MakeWall(5f, 17f);
        NotingMind mind = MakePerson("He", 1, 0f, 0f);
        NotingMind enemy = MakePerson("Enemy", 2, 5f, 15f);
        _test.Run(100);
        // Both walls now stand in the line of sight, so the remembered place must stay at z 15 and
        // not follow him.
        enemy.Transform.Position = new Vector3(5f, 1f, 19f);
        _test.Run(250);
        Assert.True(mind.IsEngaging);
        Assert.Equal(new Vector3(5f, 1f, 15f), GetTarget(mind).EnemyPlace);

        mind.notes.Clear();
        // From 1 short of the remembered place the second wall still hides the enemy, so the place
        // is found empty.
        mind.Transform.Position = new Vector3(5f, 1f, 14f);
        _test.Run(150);
        Assert.Equal(["aims at nobody", "fights no more", "looks at 5"], mind.notes);
    }

    [Fact]
    public void The_dead_and_the_harmless_are_left_alone()
    {
        NotingMind mind = MakePerson("He", 1, 0f, 0f);
        NotingMind enemy = MakePerson("Enemy", 2, 0f, 10f);
        _test.Run(100);
        Assert.True(mind.IsEngaging);
        GetTarget(enemy).SetInactive();
        _test.Run(150);
        Assert.False(mind.IsEngaging);
    }

    /// <summary>One friend sees the enemy once he turns round, the other is behind a wall and comes to look.</summary>
    [Fact]
    public void Who_sees_an_enemy_calls_his_friends()
    {
        // Near has the enemy behind his back, since people start out looking along z. Hidden's
        // line to the enemy runs along z 15, where the wall covers x 17 to 23, so he hears the
        // call but doesn't fight.
        MakeWall(20f, 15f);
        MakePerson("He", 1, 0f, 0f);
        NotingMind near = MakePerson("Near", 1, 10f, 30f), hidden = MakePerson("Hidden", 1, 25f, 15f);
        MakePerson("Enemy", 2, 0f, 15f);
        _test.Run(60);
        Assert.Contains("fights", near.notes);
        Assert.Equal(["hears 0"], hidden.notes);
    }

    [Fact]
    public void A_guarded_thing_matters_as_long_as_its_people_are_near()
    {
        var thing = new Entity("Thing");
        thing.Add<TargetScript>().myTeamID = 2;
        AdjustPriorityScript count = thing.Add<AdjustPriorityScript>();
        // The guards pile up, as the lambda adds one for each place while the sequence is
        // compared. With none in reach the priority is -1 and each in reach adds 2: the one at 9
        // doesn't count yet, those at 4 and 3 give 1 and 3.
        Assert.Equal([-1f, 1f, 3f], new[] { 9f, 4f, 3f }.Select(place =>
        {
            MakePerson("Guard", 2, place, 0f);
            count.UpdatePriority();
            return thing.Get<TargetScript>()!.targetPriority;
        }));
        count.SetRadiusToIncrease(10f);
        count.UpdatePriority();
        Assert.Equal(5f, thing.Get<TargetScript>()!.targetPriority);
    }

    public void Dispose()
    {
        _test.Dispose();
        _content.Dispose();
    }

    private static TargetScript GetTarget(NotingMind mind) => mind.Entity.Get<TargetScript>()!;

    private static Target Find(NotingMind mind) => ControllerScript.CurrentController!.GetTarget(GetTarget(mind))!;

    private static void MakeWall(float x, float z) => Yard.Box("Wall", new Vector3(x, 1f, z), new Vector3(6f, 3f, 1f));

    /// <summary>
    /// The entity is inactive while it is put together, so that team, aiEnabled and mind are in
    /// place before it is switched on.
    /// </summary>
    private static NotingMind MakePerson(string name, int team, float x, float z)
    {
        var entity = new Entity(name) { Transform = { Position = new Vector3(x, 1f, z) } };
        entity.SetActive(false);
        TargetScript person = entity.Add<TargetScript>();
        person.myTeamID = team;
        person.aiEnabled = true;
        NotingMind mind = entity.Add<NotingMind>();
        entity.SetActive(true);
        return mind;
    }
}
