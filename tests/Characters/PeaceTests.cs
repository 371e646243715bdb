/*
 * Runs the yard level with a fixed seed and lets LifeWatch collect what goes wrong and how long
 * people spend on what. The constructor builds the navigation surface and runs three seconds, so
 * the tests start with people who have ways to walk on. Faults are gathered during a run and
 * asserted at its end, so one failure shows the whole list. Describe takes a picture of everybody,
 * which the load test compares before and after.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// Eight people live in their yard, hear a shot, and come through saves as they were. EMBERWOLD_LIVES says for how many minutes,
/// and how often the game is loaded.
/// </summary>
public sealed class PeaceTests : IDisposable
{
    private readonly ITestOutputHelper _output;
    private readonly PlayedLevel _level;
    /// <summary>
    /// One number serves as minutes in one test and as the count of loads in another; 3 gives 180
    /// seconds or three loads. Text that is no number throws before a test begins.
    /// </summary>
    private readonly int _length = int.Parse(Environment.GetEnvironmentVariable("EMBERWOLD_LIVES") ?? "3", CultureInfo.InvariantCulture);
    private readonly LifeWatch _life;

    public PeaceTests(ITestOutputHelper output)
    {
        _output = output;
        _level = new PlayedLevel("LifeYard", seed: 5);
        _life = new LifeWatch(_level.Test);
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
        _life.Run(3f);
    }

    [Fact]
    public void Nobody_stands_about_or_walks_into_a_wall()
    {
        _life.Watch(_length * 60f);
        _output.WriteLine(_life.ListTimes());
        Assert.True(_life.Faults.Count == 0, string.Join("\n", _life.Faults));
        // Without these two a yard in which nobody sits or talks would pass as faultless.
        Assert.Contains(_life.Times.Keys, static doing => doing.StartsWith("Sit", StringComparison.Ordinal));
        Assert.True(_life.Times.ContainsKey("talk"));
    }

    [Fact]
    public void A_shot_is_heard_and_a_minute_later_life_goes_on()
    {
        _life.Run(30f);
        List<BaseScript> people = LifeWatch.People.ToList();
        HashSet<BaseScript> heard = _life.FindWhoHears(new Vector3(0f, 1f, -14f));

        // This compares in order, so it needs People sorted by name as well as everybody having
        // heard.
        Assert.Equal(people, heard.OrderBy(static mind => mind.Entity.Name));
        _life.Run(60f);
        Assert.Empty(people.Where(static mind => mind.IsAlerted || mind.engaging).Select(static mind => mind.Entity.Name));
    }

    [Fact]
    public void Everybody_is_where_he_was_after_a_load()
    {
        for (int i = 0; i < _length; i++)
        {
            _life.Run(25f);
            Dictionary<string, (Vector3 Place, Vector3 Ground, string Doing)> before = Describe(), after = new();
            // The picture is taken by the callback during the load; if it weren't called, after
            // would stay empty and everybody would count as gone.
            _level.Woken = () => after = Describe();
            _level.SaveAndLoad();
            foreach ((string name, (Vector3 place, Vector3 ground, string doing)) in before)
            {
                _life.Check(after.ContainsKey(name), $"{name} is gone");
                (Vector3 now, Vector3 nowGround, string does) = after.GetValueOrDefault(name);
                _life.Check(Vector3.Distance(place, now) < 0.3f, $"{i}: {name} ({doing}) was moved from {place:0.00} to {now:0.00}");
                _life.Check(Vector3.Distance(ground, nowGround) < 0.4f, $"{i}: {name} ({doing}) gets up at {nowGround:0.00}, not at {ground:0.00}");
                // Only sitting has to survive the load; who walked or stood may do something else
                // afterwards.
                _life.Check(doing == does || !doing.StartsWith("Sit", StringComparison.Ordinal), $"{i}: {name} did {doing}, now {does}");
            }
        }

        Assert.True(_life.Faults.Count == 0, string.Join("\n", _life.Faults));
    }

    [Fact]
    public void Machines_steer_people_and_the_dead_alarm_who_finds_them()
    {
        BaseScript otto = Find("Otto"), kolb = Find("Kolb");
        _life.Run(40f);
        StateMachine.InvokeEventGlobal("SendOtto", null);
        _life.Run(1f);
        // One second has to be enough to leave what he used; the way itself gets 40 more.
        Assert.True(otto.IsMovingToPoint && !otto.usingDynamicObject, "He gets up and goes.");
        _life.Run(40f);
        Vector3 post = SceneObject.GetObject("NorthPost")!.Transform.Position;
        Assert.True(Vector3.Distance(otto.Transform.Position, post) < 2.5f, $"He is at {otto.Transform.Position:0.0}.");

        StateMachine.InvokeEventGlobal("Quarrel", null);
        Assert.True(TeamsInfo.Info.IsEnemy(kolb.myTargetScript.myTeamID, Find("Jana").myTargetScript.myTeamID));
        StateMachine.InvokeEventGlobal("MakeUp", null);
        Assert.False(TargetScript.IsEnemies(kolb.myTargetScript, Find("Tomas").myTargetScript));

        List<BaseScript> others = LifeWatch.People.Where(mind => mind != kolb).ToList();
        StateMachine.InvokeEventGlobal("Alarm", null);
        Assert.True(kolb.healthScript.IsDead);
        bool isFound = false;
        // This waits up to 300 times 0.4, or 120 seconds, and stops at the first who is alerted or
        // has a point to look at.
        for (int i = 0; i < 300 && !isFound; i++)
        {
            _life.Run(0.4f);
            isFound = others.Exists(static mind => mind.IsAlerted || mind.animationScript.LookPoint is not null);
        }

        Assert.True(isFound, "Nobody cares for him.");
    }

    public void Dispose() => _level.Dispose();

    /// <summary>
    /// Single throws if the name is missing or there twice.
    /// </summary>
    private static BaseScript Find(string name) => LifeWatch.People.Single(mind => mind.Entity.Name == name);

    /// <summary>Who sits has left the ground, and comes back to it where he sat down.</summary>
    private static Dictionary<string, (Vector3 Place, Vector3 Ground, string Doing)> Describe()
    {
        return LifeWatch.People.ToDictionary(static mind => mind.Entity.Name, static mind => (
            mind.animationScript.myAIBodyTransform.Position, mind.navmeshInterfaceClass.agent.NextPosition, LifeWatch.GetDoing(mind)));
    }
}
