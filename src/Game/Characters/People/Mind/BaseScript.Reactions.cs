using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>What he does at once when something happens: he dodges, runs, staggers, throws, looks.</content>
public sealed partial class BaseScript
{
    public float dodgingTime = 0.6f;

    /// <summary>The speed of a dodge, by chance somewhere on it; the end is also that at which he runs from a grenade.</summary>
    public Curve dodgingSpeed = Curve.Linear(0f, 3f, 1f, 6f);

    /// <summary>How high above the ground the way of a dodge must be clear.</summary>
    public float dodgingClearHeight = 1f;
    public float timeBetweenLoSDodges = 4f;

    /// <summary>He doesn't dodge when he is nearer than this to his enemy.</summary>
    public float minDistToDodge = 5f;
    public bool shouldRunFromGrenades = true;
    public float staggerTime = 1.5f;

    /// <summary>Metres that must be free behind him.</summary>
    public float minDistRequiredToStagger = 2f;

    /// <summary>How many grenades he has. He throws them at who hides.</summary>
    public int grenades;
    public Entity grenadeTemplate = null!;

    /// <summary>The hand that throws.</summary>
    public Transform grenadeSpawn = null!;

    /// <summary>Seconds until it leaves the hand, and from then until the arm is down.</summary>
    public float grenadeDelay = 0.25f;
    public float remainingAnimDelay = 0.25f;

    /// <summary>Gets over links in the mesh by moves of his own; others just cross them.</summary>
    public bool canParkour;

    /// <summary>From which distance on a noise that he looks for is near enough.</summary>
    public float radiusToCallOffSearch = 5f;

    private float timeUntilNextDodge;
    private double dodgesAgainAt;

    /// <summary>Whether enough time has passed since his last dodge.</summary>
    public bool shouldTryAndDodge => Time.Now >= dodgesAgainAt;

    public bool isDodging { get; set; }

    public bool inParkour { get; set; }

    public Vector3? lastHeardNoisePos { get; private set; }

    public Transform? transformToRunFrom { get; private set; }

    public float distToRunFromGrenades { get; private set; } = 10f;

    public Vector3 targetPos { get; private set; }

    public bool CanTryDodge => shouldTryAndDodge;

    private bool IsBusy => isDodging || isMeleeing || inParkour || IsStaggered || navmeshInterfaceClass.OnNavmeshLink();

    /// <summary>Whoever is in somebody's free line of fire, and doesn't fire himself, had better move.</summary>
    public void CheckToSeeIfWeShouldDodge()
    {
        if (!shouldTryAndDodge || targetTransform == null || inCover || isDodging || isSprinting || IsStaggered
            || !canOverrideBehaviour || gunScript.IfExists() is { isFiring: true })
        {
            return;
        }

        Vector3 place = Transform.Position + new Vector3(0f, dodgingClearHeight, 0f), enemy = targetTransform.Position;
        if (Vector3.Distance(place, enemy) > minDistToDodge
            && !Physics.LineCast(place, enemy, out _, layerMask, TriggerRule.Ignore))
        {
            ForceDodge(false);
        }
    }

    /// <summary>Whether he is free to follow an order.</summary>
    public bool CanStartCommand() => !IsStaggered && !isDodging && !inParkour && !usingDynamicObject;

    public void ForceDodge(bool ignoreTime)
    {
        if (ignoreTime || shouldTryAndDodge)
        {
            SetOverrideBehaviour(GetBehaviour<Dodge>(), cantOverride: true);
            PauseDodging();
        }
    }

    public void WarnOfGrenade(Transform grenade, float distance)
    {
        if (canOverrideBehaviour && shouldRunFromGrenades && !IsCurrentBehaviourOfType<RunAwayFromGrenade>())
        {
            transformToRunFrom = grenade;
            distToRunFromGrenades = distance;
            SetOverrideBehaviour(GetBehaviour<RunAwayFromGrenade>(), cantOverride: true);
        }
    }

    /// <summary>Staggers him back, if there is room behind him.</summary>
    public void StaggerAgent()
    {
        if (IsBusy || !canOverrideBehaviour || (useAdvancedCover && inCover))
        {
            return;
        }

        Stagger stagger = GetBehaviour<Stagger>();
        if (stagger.CheckIfStagger())
        {
            // His limbs hang loose: an alarm must wait, or his mind would go on without him.
            SetOverrideBehaviour(stagger, cantOverride: true);
            PauseDodging();
        }
    }

    public void ThrowGrenade(Entity template, Vector3 target, Transform spawn)
    {
        if (IsBusy || !canOverrideBehaviour || (useAdvancedCover && inCover))
        {
            return;
        }

        grenadeTemplate = template;
        targetPos = target;
        grenadeSpawn = spawn;
        SetOverrideBehaviour(GetBehaviour<ThrowGrenade>(), cantOverride: false);
        PauseDodging();
    }

    public void HearSound(Vector3 place) => StartRoutine(LookFor(place));

    public void CheckPlace(Vector3 place) => StartRoutine(IsHarmless ? LookUp(place) : BeAlerted(place));

    private IEnumerator<Wait> BeAlerted(Vector3 place)
    {
        yield return Wait.For(GetFree());
        if (!engaging && !IsAlerted)
        {
            AlertAndCheck check = GetBehaviour<AlertAndCheck>();
            check.alertTarget = null;
            check.AlertPosition = place;
            SetOverrideBehaviour(check, cantOverride: false);
        }
    }

    /// <summary>First he gets away from a grenade, or back on his feet. Who was shot looks for the shooter by then.</summary>
    private IEnumerator<Wait> GetFree()
    {
        while (HasOwnPace)
        {
            yield return Wait.Until(() => !HasOwnPace);
            yield return Wait.NextFrame;
        }
    }

    private IEnumerator<Wait> LookFor(Vector3 noise)
    {
        if (IsHarmless)
        {
            yield return Wait.For(LookUp(noise));
            yield break;
        }

        yield return Wait.NextFrame;
        bool wasBusy = HasOwnPace;
        yield return Wait.For(GetFree());

        // By now he may have seen the enemy himself, or look for him.
        if (!engaging && !(wasBusy && IsAlerted))
        {
            lastHeardNoisePos = noise;
            SetOverrideBehaviour(GetBehaviour<InvestigateSound>(), cantOverride: false);
            SetAlertSpeed();
        }
    }

    /// <summary>Until this is accepted he waits at the link, and tries again in every frame.</summary>
    private void StartParkour()
    {
        if (isDodging)
        {
            currentBehaviour.IfExists()?.KillBehaviour();
        }

        if (canOverrideBehaviour)
        {
            inParkour = true;
            Interrupt(GetBehaviour<Parkour>());
        }
    }

    private void RunDodgeTimer()
    {
        if (!engaging || !shouldTryAndDodge || inCover || targetTransform == null || IsBusy || ControllerScript.pMode)
        {
            return;
        }

        timeUntilNextDodge -= Time.Frame;
        if (timeUntilNextDodge < 0f)
        {
            CheckToSeeIfWeShouldDodge();
            timeUntilNextDodge = timeBetweenLoSDodges * Chance.Share;
        }
    }

    private void PauseDodging()
    {
        if (shouldTryAndDodge)
        {
            dodgesAgainAt = Time.Now + dodgingTime + timeBetweenLoSDodges;
        }
    }
}
