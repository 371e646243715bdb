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
    private const float Frame = 0.04f;
    private const float Look = 0.4f;

    private readonly ITestOutputHelper _output;
    private readonly ShippedContent _content = new();
    private readonly TestSaves _saves = new();
    private readonly TestWorld _test = new();
    private readonly int _length = int.Parse(Environment.GetEnvironmentVariable("EMBERWOLD_LIVES") ?? "3", CultureInfo.InvariantCulture);
    private readonly List<string> _faults = new();

    public PeaceTests(ITestOutputHelper output)
    {
        _output = output;
        TaskManager.Init();
        UpdateManager.Init();
        Chance.Seed(5);
        _test.World.Scenes.Load("LifeYard");
        _test.Run(5);
        Objects.FindFirst<NavigationSurface>()!.BuildNow();
        Run(3f);
    }

    private static IEnumerable<BaseScript> People => Objects.FindAll<BaseScript>().OrderBy(static mind => mind.Entity.Name);

    [Fact]
    public void NobodyStandsAboutOrWalksIntoAWall()
    {
        var since = new Dictionary<string, (string Doing, float From)>();
        var ways = new Dictionary<string, (Vector3 Place, float From)>();
        var times = new Dictionary<string, float>();
        for (float time = 0f; time < _length * 60f; time += Look)
        {
            Run(Look);
            foreach (BaseScript mind in People)
            {
                (string name, string doing) = (mind.Entity.Name, GetDoing(mind));
                times[doing] = times.GetValueOrDefault(doing) + Look;
                (string former, float from) = since.GetValueOrDefault(name, (doing, time));
                since[name] = former == doing ? (former, from) : (doing, time);
                Check(time - since[name].From < 100f || doing == "post", $"{name} does nothing but {doing} at {time:0} s");

                Vector3 place = mind.animationScript.myAIBodyTransform.Position;
                (Vector3 last, float there) = ways.GetValueOrDefault(name, (place, time));
                ways[name] = doing != "walk" || Vector3.Distance(last, place) > 0.4f ? (place, time) : (last, there);
                Check(time - ways[name].From < 5f, $"{name} walks on the spot at {place:0.0} to {mind.currentBehaviour}, {time:0} s");
            }
        }

        float all = times.Values.Sum();
        _output.WriteLine(string.Join(", ", times.OrderByDescending(static pair => pair.Value)
            .Select(pair => $"{pair.Key} {pair.Value / all:0%}")));
        Assert.True(_faults.Count == 0, string.Join("\n", _faults));
        Assert.True(times.ContainsKey("Sit") || times.Keys.Any(static doing => doing.StartsWith("Sit", StringComparison.Ordinal)));
        Assert.True(times.ContainsKey("talk"));
    }

    [Fact]
    public void AShotIsHeardAndAMinuteLaterLifeGoesOn()
    {
        Run(30f);
        List<BaseScript> people = People.ToList();
        ControllerScript.CurrentController!.CreateAlert(new Vector3(0f, 1f, -14f), 60f);
        var heard = new HashSet<BaseScript>();
        for (int i = 0; i < 25; i++)
        {
            Run(Frame);
            heard.UnionWith(people.Where(static mind => mind.IsAlerted || mind.animationScript.LookPoint is not null));
        }

        Assert.Equal(people, heard.OrderBy(static mind => mind.Entity.Name));
        Run(60f);
        Assert.Empty(people.Where(static mind => mind.IsAlerted || mind.engaging).Select(static mind => mind.Entity.Name));
    }

    [Fact]
    public void EverybodyIsWhereHeWasAfterALoad()
    {
        for (int i = 0; i < _length; i++)
        {
            Run(25f);
            Dictionary<string, (Vector3 Place, string Doing)> before = Describe(), after = new();
            ApplicationManager.Instance!.SaveGame(1);
            _test.Run(2);
            ApplicationManager.TakeSlot(1);

            // The last to hear that they wake; afterwards who was walking goes on.
            void Note() => after = Describe();
            void Listen() => EventManager.Instance.OnStartAI += Note;
            EventManager.Instance.OnLoadFinalStage += Listen;
            ApplicationManager.Instance!.LoadSaveLevel();
            for (int k = 0; k < 400 && ApplicationManager.Instance is not { IsLoading: false }; k++)
            {
                _test.Run(1, 0.05f);
            }

            EventManager.Instance.OnLoadFinalStage -= Listen;
            EventManager.Instance.OnStartAI -= Note;
            foreach ((string name, (Vector3 place, string doing)) in before)
            {
                Check(after.ContainsKey(name), $"{name} is gone");
                (Vector3 now, string does) = after.GetValueOrDefault(name);
                Check(Vector3.Distance(place, now) < 0.3f, $"{i}: {name} ({doing}) was moved from {place:0.00} to {now:0.00}");
                Check(doing == does || !doing.StartsWith("Sit", StringComparison.Ordinal), $"{i}: {name} did {doing}, now {does}");
            }
        }

        Assert.True(_faults.Count == 0, string.Join("\n", _faults));
    }

    [Fact]
    public void MachinesSteerPeopleAndTheDeadAlarmWhoFindsThem()
    {
        BaseScript otto = Find("Otto"), kolb = Find("Kolb");
        Run(40f);
        StateMachine.InvokeEventGlobal("SendOtto", null);
        Run(1f);
        Assert.True(otto.IsMovingToPoint && !otto.usingDynamicObject, "He gets up and goes.");
        Run(40f);
        Vector3 post = SceneObject.GetObject("NorthPost")!.Transform.Position;
        Assert.True(Vector3.Distance(otto.Transform.Position, post) < 2.5f, $"He is at {otto.Transform.Position:0.0}.");

        StateMachine.InvokeEventGlobal("Quarrel", null);
        Assert.True(TeamsInfo.Info.IsEnemy(kolb.myTargetScript.myTeamID, Find("Jana").myTargetScript.myTeamID));
        StateMachine.InvokeEventGlobal("MakeUp", null);
        Assert.False(TargetScript.IsEnemies(kolb.myTargetScript, Find("Tomas").myTargetScript));

        List<BaseScript> others = People.Where(mind => mind != kolb).ToList();
        StateMachine.InvokeEventGlobal("Alarm", null);
        Assert.True(kolb.healthScript.IsDead);
        bool isFound = false;
        for (int i = 0; i < 300 && !isFound; i++)
        {
            Run(Look);
            isFound = others.Exists(static mind => mind.IsAlerted || mind.animationScript.LookPoint is not null);
        }

        Assert.True(isFound, "Nobody cares for him.");
    }

    public void Dispose()
    {
        _test.Dispose();
        _saves.Dispose();
        _content.Dispose();
    }

    private static BaseScript Find(string name) => People.Single(mind => mind.Entity.Name == name);

    private static Dictionary<string, (Vector3 Place, string Doing)> Describe()
    {
        return People.ToDictionary(
            static mind => mind.Entity.Name, static mind => (mind.animationScript.myAIBodyTransform.Position, GetDoing(mind)));
    }

    /// <summary>What one sees him do.</summary>
    private static string GetDoing(BaseScript mind)
    {
        bool walks = mind.navmeshInterfaceClass.agent.Velocity.Length() > 0.3f && !mind.animationScript.IsHeld;
        DynamicObjectMarker? place = mind.animationScript.IsAtPlace
            ? Objects.FindAll<DynamicObjectMarker>().Find(marker => marker.User == mind) : null;
        bool isThere = place != null
            && Vector3.Distance(place.Transform.Position, mind.animationScript.myAIBodyTransform.Position) < 0.05f;
        return place != null ? isThere ? place.Animation : "on his way down"
            : walks ? "walk" : mind.IsTalking ? "talk" : mind.IsAlerted ? "look" : mind.IsWaitingForDialogue ? "greet"
            : mind.currentBehaviour is PeacefulBehaviour { TypeOfBehaviour: PeacefulBehaviour.BehaviourType.StayStill } ? "post"
            : "stand";
    }

    private void Run(float seconds) => _test.Run((int)MathF.Round(seconds / Frame), Frame);

    private void Check(bool isRight, string fault)
    {
        if (!isRight && _faults.Count < 20)
        {
            _faults.Add(fault);
        }
    }
}
