/*
 * Loads the sawmill and checks where its people are and what they do at set hours, and whether the
 * places they use can be reached. The constructor seeds chance, loads the scene, builds the
 * navigation surface and then starts the AI; the order matters, as people need ways before they
 * set out. Most tests set the clock with SetHour and let time run through LifeWatch, which also
 * gathers faults. The last few ask the scene itself, its markers, mesh and colliders, without
 * letting more time pass.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The sawmill from one morning to the next.</summary>
public sealed class SawmillLifeTests : IDisposable
{
    private readonly ITestOutputHelper _output;
    private readonly ShippedWorld _test = new();
    private readonly LifeWatch _life;

    public SawmillLifeTests(ITestOutputHelper output)
    {
        _output = output;
        _life = new LifeWatch(_test);
        Chance.Seed(5);
        _test.World.Scenes.Load("Sawmill");
        _test.Run();

        // Before a worker could bring the ways in a frame of its own choice.
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
        _life.Run(1f);
        Objects.FindFirst<NPCSaveHandler>()!.StartAI();
    }

    [Theory]
    [InlineData(8)]
    [InlineData(20)]
    public void Everybody_is_up_by_day_and_sleeps_at_night(int from)
    {
        var asleep = new List<string>();
        var awake = new List<string>();
        PlayedGame.SetHour(from);
        // From 20 the hours run to 32, which is 8 in the morning, and 25 is 1 at night. From 8
        // they end at 20, so awake stays empty there.
        for (int hour = from; hour < from + 13; hour++)
        {
            // People are looked at after the minute, so they have had time to follow the hour.
            _life.Watch(60f);
            if (hour % 24 == 1)
            {
                awake.AddRange(LifeWatch.People.Where(static mind => !mind.IsAsleep).Select(LifeWatch.Describe));
            }
            else if (hour % 24 is > 7 and < 21)
            {
                asleep.AddRange(LifeWatch.People.Where(static mind => mind.IsAsleep).Select(LifeWatch.Describe));
            }
        }

        _output.WriteLine(_life.ListTimes());
        Assert.True(_life.Faults.Count == 0, string.Join("\n", _life.Faults));
        Assert.Empty(awake);
        Assert.Empty(asleep);
    }

    [Fact]
    public void Who_has_been_sent_before_the_gate_still_sleeps_in_his_bed()
    {
        EnablableObject.SetObjectState("jonasAtHisStand", false);
        EnablableObject.SetObjectState("jonasAtTheGate", true);
        PlayedGame.SetHour(21.5);
        _life.Run(20f);
        BaseScript jonas = LifeWatch.People.Single(static mind => LifeWatch.GetName(mind) == "Jonas at the gate");
        // Being at his post first shows that he was really sent there before he goes to bed.
        Assert.Equal("post", LifeWatch.GetDoing(jonas));
        _life.Run(110f);
        Assert.True(jonas.IsAsleep, LifeWatch.Describe(jonas));
    }

    [Theory]
    [InlineData(20, 1, true)]
    [InlineData(1, 9, false)]
    public void After_a_sleep_people_are_where_the_hour_wants_them(int from, int to, bool areAsleep)
    {
        // Heads are measured below, so the animators have to keep moving bodies that nobody sees.
        LifeWatch.People.ToList().ForEach(static mind => mind.animationScript.animator.RestsUnseen = false);
        PlayedGame.SetHour(from);
        _life.Run(70f);
        PlayedGame.SetHour(to);
        _life.Run(1f);
        // The second change of the clock stands for the sleep; people then get two seconds to be
        // where the new hour wants them, not the time for a long walk.
        PeacefulBehaviour.LetHoursPass();
        _life.Run(2f);
        Assert.Empty(LifeWatch.People.Where(mind => mind.IsAsleep != areAsleep).Select(LifeWatch.Describe));
        // Who sleeps must lie: a head more than 1 above the body's own position would mean that he
        // is upright.
        Assert.Empty(LifeWatch.People.Where(static mind => mind.IsAsleep && GetHeadHeight(mind) > 1f).Select(LifeWatch.Describe));
        _life.Watch(60f);
        Assert.Empty(_life.Faults);
    }

    [Theory]
    [InlineData(12)]
    [InlineData(1)]
    public void A_shot_in_the_yard_is_noticed_and_a_little_later_life_goes_on(int hour)
    {
        PlayedGame.SetHour(hour);
        _life.Run(70f);
        List<BaseScript> people = LifeWatch.People.ToList();
        List<string> before = people.Where(static mind => mind.IsAsleep).Select(LifeWatch.GetName).ToList();
        // At 1 everybody has to be asleep, at 12 at least one awake.
        Assert.Equal(hour == 1, before.Count == people.Count);

        HashSet<BaseScript> noticed = _life.FindWhoHears(new Vector3(0f, 1f, -6f));

        Assert.Empty(people.Except(noticed).Select(LifeWatch.Describe));
        _life.Watch(60f);
        Assert.Empty(people.Where(static mind => mind.IsAlerted || mind.engaging).Select(LifeWatch.Describe));
        Assert.Equal(before, people.Where(static mind => mind.IsAsleep).Select(LifeWatch.GetName));
        Assert.Empty(_life.Faults);
    }

    /// <summary>Old saves have people who stand on their beds.</summary>
    [Fact]
    public void Whoever_was_saved_on_a_bed_or_bench_can_walk_away()
    {
        BaseScript berg = LifeWatch.People.First();
        NPCPositionSaver saver = berg.Entity.Get<NPCPositionSaver>()!;
        NavMesh mesh = _test.World.GetSystem<NavigationSystem>().GetMesh("Person")!;
        // His first place is the goal of the search for ways, so it is read before he is put
        // about.
        Vector3 yard = berg.Transform.Position;
        var way = new NavPath();
        foreach (DynamicObjectMarker place in Objects.FindAll<DynamicObjectMarker>())
        {
            Vector3 top = place.Transform.Position + new Vector3(0f, 0.6f, 0f);
            // The position lies 0.6 above the marker, as if he had been saved standing on the
            // furniture; the saver has to bring him to ground less than 1.6 away.
            saver.Restore(new NPCPositionSaver.PositionState { position = top, rotation = Quaternion.Identity });
            Vector3 ground = berg.Transform.Position;
            Assert.True(Vector3.Distance(ground, top) < 1.6f, $"From {top:0.0} he was put to {ground:0.0}.");
            // A way that was found may still be incomplete, so the status is asked as well.
            Assert.True(
                mesh.FindPath(ground, yard, -1, way) && way.Status == PathStatus.Complete,
                $"No way leads from {ground:0.0} at {place.Entity.Name}.");
        }
    }

    /// <summary>As when the player has slept until somebody has got up.</summary>
    [Fact]
    public void Who_is_put_elsewhere_while_he_gets_up_can_walk()
    {
        PlayedGame.SetHour(12);
        _life.Run(30f);
        BaseScript berg = LifeWatch.People.First();
        Assert.True(berg.animationScript.IsAtPlace, LifeWatch.Describe(berg));
        // No time runs between these two calls, so he is moved when he has barely begun to get up.
        berg.KillOverrideBehaviour();
        berg.PutAt(new Vector3(-4f, 0f, -6f), Quaternion.Identity);
        Vector3 from = berg.Transform.Position;
        _life.Run(6f);
        Assert.True(Vector3.Distance(from, berg.animationScript.myAIBodyTransform.Position) > 2f, LifeWatch.Describe(berg));
    }

    /// <summary>Their knees are at the way round the fire.</summary>
    [Fact]
    public void Who_sits_by_the_fire_keeps_nobody_from_passing()
    {
        PlayedGame.SetHour(20);
        _life.Run(70f);
        BaseScript cook = LifeWatch.People.Single(static mind => LifeWatch.GetName(mind) == "sawmill-cook");
        BaseScript passer = LifeWatch.People.Single(static mind => LifeWatch.GetName(mind) == "sawmill-washer");
        cook.KillOverrideBehaviour();
        cook.GetBehaviour<DynamicObject>().BeginAtOnce(DynamicObjectMarker.GetAt(new Vector3(0.97f, 0f, -2.42f))!);
        _life.Run(1f);
        // That is about 0.78 from the point given for the cook's seat: 0.56 in x and 0.54 in z.
        passer.PutAt(new Vector3(0.41f, 0f, -1.88f), Quaternion.Identity);
        _life.Run(25f);
        Assert.True(cook.animationScript.IsAtPlace, LifeWatch.Describe(cook));
        Assert.True(passer.animationScript.IsAtPlace, LifeWatch.Describe(passer));
    }

    [Fact]
    public void Nobody_does_anything_in_the_air()
    {
        // The ray starts 0.1 above the place and is 0.2 long, so it finds a floor up to 0.1 below.
        const float Above = 0.1f, Below = 0.1f;
        Assert.Empty(Objects.FindAll<DynamicObjectMarker>(includeInactive: true)
            .Where(static place => !Physics.RayCast(
                place.Transform.Position + new Vector3(0f, Above, 0f), -Vector3.UnitY, Above + Below, out _,
                triggers: TriggerRule.Ignore))
            .Select(static place => $"{place.Entity.Name} at {place.Transform.Position:0.0}"));
    }

    [Fact]
    public void Nobody_goes_to_his_place_through_a_wall()
    {
        var breast = new Vector3(0f, 1.1f, 0f);
        NavMesh mesh = _test.World.GetSystem<NavigationSystem>().GetMesh("Person")!;
        // The order of the conditions matters: FindNearest sets ground, which the second needs.
        // Both stretches are tested at a height of 1.1, from the ground to the entrance and on to
        // the place, so lower things don't count as walls.
        Assert.Empty(Objects.FindAll<DynamicObjectMarker>(includeInactive: true)
            .Where(place => !mesh.FindNearest(place.Entrance, 1f, -1, out Vector3 ground)
                || IsWallBetween(ground + breast, place.Entrance + breast)
                || IsWallBetween(place.Entrance + breast, place.Transform.Position + breast))
            .Select(static place => $"{place.Entity.Name} at {place.Transform.Position:0.0}"));
    }

    [Fact]
    public void Nobody_walks_through_a_campfire()
    {
        const float Half = 0.6f;
        Vector3 fire = Objects.FindByName("Campfire")!.Transform.Position;
        // Nothing walkable may lie within 0.6 of the fire's middle.
        Assert.False(_test.World.GetSystem<NavigationSystem>().GetMesh("Person")!.FindNearest(fire, Half, -1, out _));
    }

    public void Dispose() => _test.Dispose();

    private static bool IsWallBetween(Vector3 from, Vector3 to)
    {
        return Physics.LineCast(from, to, out _, triggers: TriggerRule.Ignore);
    }

    private static float GetHeadHeight(BaseScript mind)
    {
        Transform body = mind.animationScript.myAIBodyTransform;
        // The height is taken from the body's position, so the level of the floor doesn't matter.
        return body.Entity.FindInChildren("head")!.Transform.Position.Y - body.Position.Y;
    }
}
