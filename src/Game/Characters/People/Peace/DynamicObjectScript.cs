using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// Now and then looks who of some sides is near a thing that people could use. It sends nobody there: that is what a
/// <see cref="DynamicObjectMarker"/> is for. For makers of levels: see PartsYard.
/// </summary>
public sealed class DynamicObjectScript : Component
{
    /// <summary>The numbers of the sides.</summary>
    public List<int> teamsToAlert = new();
    public float lookForTeamsRadius = 20f;
    public float timeBetweenChecks = 1f;

    /// <summary>How often it looks when it could.</summary>
    public float oddsToLookEachCycle = 0.1f;
    public bool currentlyEnabled = true;

    /// <summary>What they could use.</summary>
    public Transform? dynamicObjectTransform;

    // How they would use it. Nobody asks for these yet.
    public string dynamicObjectAnimationClipKey = "DynamicObject";
    public string dynamicObjectMethod = "UseDynamicObject";
    public bool requireEngaging = true;
    public float timeToWait = 1f;
    public bool showRadius = true;

    private readonly List<Target> near = new();

    public void EnableDynamicObject() => currentlyEnabled = true;

    public void DisableDynamicObject() => currentlyEnabled = false;

    protected override void OnStarted()
    {
        if (dynamicObjectTransform == null)
        {
            Log.Error("No Dynamic Object Transform found!  Please assign it in the inspector!", this);
            return;
        }

        StartRoutine(LookAgainAndAgain(dynamicObjectTransform));
    }

    private IEnumerator<Wait> LookAgainAndAgain(Transform thing)
    {
        while (true)
        {
            yield return Wait.Seconds(timeBetweenChecks);
            if (!ComponentEnabled || thing == null)
            {
                yield break;
            }

            if (currentlyEnabled && Chance.Effects.Share < oddsToLookEachCycle)
            {
                ControllerScript.CurrentController.IfExists()?.GetCurrentTargetsInRange(
                    teamsToAlert, near, thing.Position, lookForTeamsRadius);
            }
        }
    }
}
