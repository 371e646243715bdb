using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Performance;

/// <summary>Tells the listeners on its object now and then how far away the player is.</summary>
public sealed class BehaviourLevelChecker : Component
{
    [Authored] private float checkRate = 2f;
    [Authored] private Curve behaviourRatingOverDistance = Curve.Linear(0f, 0f, 100f, 5f);

    private readonly List<IBehaviourLevelChangeListener> listeners = new();

    public void Check()
    {
        Player? player = Player.Instance;
        if (player == null)
        {
            return;
        }

        float rating = behaviourRatingOverDistance.Evaluate(Vector3.Distance(Transform.Position, player.Transform.Position));
        foreach (IBehaviourLevelChangeListener listener in listeners)
        {
            if (listener.Exists())
            {
                listener.UpdateBehaviour(rating);
            }
        }
    }

    protected override void OnEnabled()
    {
        listeners.Clear();
        Entity.GetAll(listeners);
        StartRoutine(CheckAgainAndAgain());
    }

    protected override void OnDisabled() => StopAllRoutines();

    /// <summary>Checks at intervals, and each character at another moment, which depends on where he stands.</summary>
    private IEnumerator<Wait> CheckAgainAndAgain()
    {
        float place = Transform.Position.X + Transform.Position.Z;
        yield return Wait.RealSeconds((place - MathF.Floor(place)) * checkRate);
        while (true)
        {
            Check();
            yield return Wait.RealSeconds(checkRate);
        }
    }
}
