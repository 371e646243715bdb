/*
 * Runs a world in short steps and looks at everybody after each, collecting faults as text instead
 * of failing, so that a test can judge them all at the end. Watch is the main loop: it runs some
 * frames, has Note bring each person's records up to date, and then checks doorways and shared
 * places. GetDoing turns the state of a person into one word, on which both the times and the
 * limits rest. The records are kept by the key of NPCStateSaver, so everybody needs one, and the
 * keys must differ.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.Tests;

/// <summary>Looks after people who live in peace, and notes who only stands about, walks on the spot or sits on another's lap.</summary>
internal sealed class LifeWatch(TestWorld test)
{
    /// <summary>
    /// Seconds for a frame and between two looks, so ten frames pass from look to look.
    /// </summary>
    private const float Frame = 0.04f;
    private const float Look = 0.4f;

    /// <summary>
    /// What each one does, and since when without a change.
    /// </summary>
    private readonly Dictionary<string, (string Doing, float From)> _since = new();
    /// <summary>
    /// Where each walker last got ahead, and when.
    /// </summary>
    private readonly Dictionary<string, (Vector3 Place, float From)> _ways = new();
    /// <summary>
    /// Grows in Watch alone: frames run by Run or FindWhoHears don't count towards the limits in
    /// Note.
    /// </summary>
    private float _time;

    public static IEnumerable<BaseScript> People => Objects.FindAll<BaseScript>().OrderBy(static mind => GetName(mind), StringComparer.Ordinal);

    public List<string> Faults { get; } = new();

    /// <summary>Seconds that have been spent with each thing, by all together.</summary>
    public Dictionary<string, float> Times { get; } = new();

    public string ListTimes()
    {
        float all = Times.Values.Sum();
        // Shares of the sum, the largest first: 30 s of standing and 10 s of walking give "stand
        // 75%, walk 25%".
        return string.Join(", ", Times.OrderByDescending(static pair => pair.Value).Select(pair => $"{pair.Key} {pair.Value / all:0%}"));
    }

    public static string GetName(BaseScript mind) => mind.Entity.Get<NPCStateSaver>()!.Key;

    /// <summary>What one sees him do.</summary>
    public static string GetDoing(BaseScript mind)
    {
        if (mind.IsAsleep)
        {
            return "sleep";
        }

        // Who is held by an animation doesn't walk, even if his agent still has speed.
        bool walks = mind.navmeshInterfaceClass.agent.Velocity.Length() > 0.3f && !mind.animationScript.IsHeld;
        DynamicObjectMarker? place = mind.animationScript.IsAtPlace
            ? Objects.FindAll<DynamicObjectMarker>().Find(marker => marker.User == mind) : null;
        // Having taken a place isn't enough: within 5 cm of it the marker's animation is his
        // doing, before that he is on his way down.
        bool isThere = place != null
            && Vector3.Distance(place.Transform.Position, mind.animationScript.myAIBodyTransform.Position) < 0.05f;
        // The order decides when several hold: a place goes before walking, and walking before
        // talking. Who keeps a post is "post" only if nothing else is going on.
        return place != null ? isThere ? place.Animation : "on his way down"
            : walks ? "walk" : mind.IsTalking ? "talk" : mind.IsAlerted ? "look" : mind.IsWaitingForDialogue ? "greet"
            : mind.currentBehaviour is PeacefulBehaviour { TypeOfBehaviour: PeacefulBehaviour.BehaviourType.StayStill } ? "post"
            : "stand";
    }

    public static string Describe(BaseScript mind)
    {
        return $"{GetName(mind)}, {GetDoing(mind)} at {GetPlace(mind):0.0} to {mind.currentBehaviour.IfExists()?.TargetVector:0.0} "
            + $"by {mind.currentBehaviour}";
    }

    /// <summary>
    /// Rounded, since a quotient such as 0.4 / 0.04 may come out just below 10, and a plain cast
    /// would lose a frame.
    /// </summary>
    public void Run(float seconds) => test.Run((int)MathF.Round(seconds / Frame), Frame);

    /// <summary>Makes noise somewhere, and gives everyone who turns to it within a second.</summary>
    public HashSet<BaseScript> FindWhoHears(Vector3 noise)
    {
        ControllerScript.CurrentController!.CreateAlert(noise, 60f);
        var heard = new HashSet<BaseScript>();
        // 25 frames of 0.04 s make the second. All are gathered on the way, so one who turns back
        // early still counts.
        for (int i = 0; i < 25; i++)
        {
            Run(Frame);
            heard.UnionWith(People.Where(static mind => mind.IsAlerted || mind.animationScript.LookPoint is not null));
        }

        return heard;
    }

    public void Watch(float seconds)
    {
        List<NavigationDoorway> doorways = Objects.FindAll<NavigationDoorway>();
        for (float end = _time + seconds; _time < end; _time += Look)
        {
            Run(Look);
            List<BaseScript> people = People.ToList();
            people.ForEach(Note);
            foreach (NavigationDoorway way in doorways)
            {
                Door? door = way.Entity.GetInChildren<Door>();
                BaseScript? guest = people.Find(mind => Vector3.Distance(GetPlace(mind), way.Transform.Position) < 0.35f);
                // The text is made even when all is well, so it has to cope with nobody being
                // there. A doorway without a door is no fault.
                Check(guest == null || door == null || door.State, $"{(guest == null ? "" : GetName(guest))} walks through a shut door, {_time:0} s");
            }

            foreach (BaseScript mind in people.Where(static mind => mind.animationScript.IsAtPlace))
            {
                // Both of a pair are looked at in turn, so one shared place gives two faults.
                BaseScript? other = people.Find(one => one != mind && one.animationScript.IsAtPlace
                    && Vector3.Distance(GetPlace(one), GetPlace(mind)) < 0.4f);
                Check(other == null, $"{GetName(mind)} shares his place at {GetPlace(mind):0.0}, {_time:0} s");
            }
        }
    }

    public void Check(bool isRight, string fault)
    {
        // The first 20 are kept and later ones dropped, so 20 may stand for more.
        if (!isRight && Faults.Count < 20)
        {
            Faults.Add(fault);
        }
    }

    private static Vector3 GetPlace(BaseScript mind) => mind.animationScript.myAIBodyTransform.Position;

    private void Note(BaseScript mind)
    {
        (string name, string doing) = (GetName(mind), GetDoing(mind));
        Times[doing] = Times.GetValueOrDefault(doing) + Look;
        (string former, float from) = _since.GetValueOrDefault(name, (doing, _time));
        // The same doing keeps its start, and a new one begins at the present time. Somebody seen
        // for the first time starts now.
        _since[name] = former == doing ? (former, from) : (doing, _time);
        bool isAtPost = doing is "post" or "sleep"
            || mind.Entity.Get<PeacefulBehaviour>() is { TypeOfBehaviour: PeacefulBehaviour.BehaviourType.StayStill } && doing != "stand" && doing != "walk";

        // Nobody gets up in the middle of a joke.
        float longest = doing.StartsWith("Sit", StringComparison.Ordinal) ? 150f : 100f;
        // Standing since 12 s is a fault from 112 s on, and again at each look until he does
        // something else.
        Check(_time - _since[name].From < longest || isAtPost, $"{name} does nothing but {doing} at {GetPlace(mind):0.0}, {_time:0} s");

        Vector3 place = GetPlace(mind);
        (Vector3 last, float there) = _ways.GetValueOrDefault(name, (place, _time));
        // The clock restarts when he isn't walking or has come more than 0.4 m from the noted
        // place. Otherwise the old place and time stay, and the time without progress adds up.
        _ways[name] = doing != "walk" || Vector3.Distance(last, place) > 0.4f ? (place, _time) : (last, there);

        // Who is kept from his way tries another one after 2.5 s. To be unlucky twice isn't to be stuck.
        Check(_time - _ways[name].From < 8f, $"{name} walks on the spot at {place:0.0} to {mind.currentBehaviour}, {_time:0} s");
    }
}
