using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>
/// What people do with empty hands. They turn before they go, and at places such as benches a routine has their body: then the
/// mind can't move it.
/// </content>
public sealed partial class AnimationScript
{
    /// <summary>Degrees from which on he turns before he goes, and below which he bends round under way.</summary>
    private const float StartsToTurnForWay = 75f;
    private const float StopsTurningForWay = 22f;

    /// <summary>Degrees a second for who walks with empty hands, and with his weapon in them.</summary>
    private const float BendingTurn = 200f;
    private const float ArmedTurn = 360f;

    private static readonly int s_alignState = AnimatorController.Hash("Align");
    private static readonly int s_idleState = AnimatorController.Hash("Idle");

    private static readonly int s_restState = AnimatorController.Hash("Rest");
    private static readonly int s_startleState = AnimatorController.Hash("Startle");

    /// <summary>Where he sits or works. That may lie beside all ways: the body goes there and back by itself.</summary>
    [RunTimeOnly] public DynamicObjectMarker? seat;

    private PersonFace? face;
    private bool isHeld;
    private bool isCalledFromWork;
    private bool isSlim;
    private bool isTurning;
    private bool isResting;
    private double restsFrom;
    private double glanceEnd;
    private Vector3 glancePoint;

    /// <summary>He is at his place, not on the way there or back.</summary>
    public bool IsAtPlace => seat != null;

    /// <summary>He sits or lies there. Who works on his feet can turn round.</summary>
    public bool IsSeated => seat != null && seat.StartAnimation.Length > 0;

    /// <summary>He stands there with something in his hand.</summary>
    public bool HasTool => seat != null && !IsSeated && seat.ItemName.Length > 0;

    /// <summary>How many degrees he has turned from his work, to whom he talks with. He turns back by himself.</summary>
    public float TurnFromWork { get; private set; }

    /// <summary>Where he walks to by himself, as his place lies far from all ways, or others kept him off it.</summary>
    public Vector3? BesideWays { get; private set; }

    /// <summary>He does something with his whole body: his mind can't send him anywhere.</summary>
    public bool IsHeld => isHeld;

    /// <summary>He lies there with his eyes shut.</summary>
    public bool IsAsleep { get; private set; }

    /// <summary>He wants to go nowhere, and moves only because others come near.</summary>
    private bool OnlyMakesWay => !isHeld && myBaseScript.navmeshInterfaceClass.OnlyMakesWay;

    public bool IsTalking => animator.GetBool(s_isTalking);

    /// <summary>What his head turns to, if anything has caught his eye.</summary>
    public Vector3? LookPoint => Time.Now < glanceEnd ? glancePoint : null;

    /// <summary>Plays a state on each layer that has it.</summary>
    public void Act(string state, float seconds)
    {
        int hash = AnimatorController.Hash(state);
        for (int layer = 0; layer < CueLayers; layer++)
        {
            if (animator.HasState(layer, hash))
            {
                animator.CrossFade(hash, seconds, layer);
            }
        }
    }

    /// <summary>Once for a row of shots: they would begin it again and again.</summary>
    public void Startle()
    {
        if (animator.GetNextState(0).NameHash != s_startleState)
        {
            Act("Startle", 0.1f);
        }
    }

    /// <summary>Looks there for some seconds and goes on with what he does.</summary>
    public void Glance(Vector3 point, float seconds) => (glancePoint, glanceEnd) = (point, Time.Now + seconds);

    /// <summary>
    /// Ends the step that he is in, or lets his work rest. The player talks with him: his body lives on while the game stands
    /// still, and would walk on.
    /// </summary>
    public void Halt()
    {
        const float Fade = 0.2f;
        if (IsSeated || onLink)
        {
            return;
        }

        animator.SetFloat(s_forward, 0f);
        animator.SetFloat(s_horizontal, 0f);
        animator.SetFloat(s_speed, 0f);
        isTurning = false;
        if (IsAtPlace)
        {
            isCalledFromWork = true;
            Work(isPaused: true);
        }
        else if (!weaponIsVisible)
        {
            Stand(s_idleState, Fade);
        }
    }

    /// <summary>His place holds his body, so it has to know which way he looks.</summary>
    public void TurnAtPlace(float yaw) => TurnFromWork = Angles.Difference(seat!.Transform.EulerAngles.Y, yaw);

    /// <summary>Goes to a place, does there what it says for so many seconds, and leaves it.</summary>
    public IEnumerator<Wait> DynamicObjectAnimation(
        DynamicObjectMarker marker, DynamicObject user, float timeToWait, bool isResumed)
    {
        const float Pause = 0.3f;
        const float Fade = 0.35f;
        isHeld = true;
        if (!isResumed)
        {
            yield return Wait.Seconds(Pause);
            yield return Wait.For(WalkBesideWays(marker.Entrance, marker.Transform.Position));
            yield return Wait.For(WalkBesideWays(marker.Transform.Position, marker.Transform.Position));
            SetDirectionToFace(marker.Transform.Forward);
            while (IsLookingPast(marker.Transform.Forward))
            {
                yield return Wait.NextFrame;
            }

            StopFacing();
        }

        // Or he would stand up to end his turn.
        isTurning = false;
        BesideWays = null;
        seat = marker;
        StandAside(isBesideWays: marker.Entrance != marker.Transform.Position, marker.Sleeps);
        user.AffectDynamicObject();
        if (isResumed)
        {
            myAIBodyTransform.Entity.Get<RootMotionsParametersSetuper>()?.SitAtOnce(seat);
        }
        else if (marker.StartAnimation.Length > 0)
        {
            Act(marker.StartAnimation, Fade);
            yield return Wait.Seconds(marker.StartAnimationDuration);
        }

        Act(marker.Animation, isResumed ? 0f : Fade);
        Sleep(marker.Sleeps);
        while (user.IsActive && !myBaseScript.Engaging && !myBaseScript.IsAlerted
            && (timeToWait > 0f || marker.ForceContinueToUse()))
        {
            timeToWait -= Time.Frame;
            yield return Wait.NextFrame;
        }

        Sleep(false);

        if (marker.FinishAnimation.Length > 0)
        {
            Act(marker.FinishAnimation, Fade);
            yield return Wait.Seconds(marker.FinishAnimationDuration);
        }

        yield return Wait.For(WalkBesideWays(marker.Entrance, marker.Entrance));
        user.EndDynamicObjectUsage();
        user.LeaveDynamicObject();
        Release();
    }

    /// <summary>The mind has the body again.</summary>
    public void Release()
    {
        const float Fade = 0.5f;
        if (!isHeld)
        {
            return;
        }

        isHeld = false;
        seat = null;
        TurnFromWork = 0f;
        BesideWays = null;
        StandAside(isBesideWays: false, isLying: false);
        Sleep(false);
        StopFacing();
        if (animator != null && animator.IsLive)
        {
            Act("Idle", Fade);
        }
    }

    /// <summary>After a talk he works on once he faces his work, or his hammer would swing past the player's eyes.</summary>
    private void GoOn()
    {
        if (isCalledFromWork && TurnFromWork == 0f)
        {
            isCalledFromWork = false;
            Work(isPaused: false);
        }
    }

    /// <summary>Nobody sweeps or hammers towards whom he talks with.</summary>
    private void Work(bool isPaused)
    {
        const float Fade = 0.35f;
        if (seat != null && !IsSeated)
        {
            Act(isPaused ? seat.PauseAnimation : seat.Animation, Fade);
        }
    }

    /// <summary>Goes straight to a point, if the goal is farther off than one step: nobody glides.</summary>
    private IEnumerator<Wait> WalkBesideWays(Vector3 place, Vector3 goal)
    {
        const float OneStep = 0.75f, Slowest = 0.5f, Turning = 1.5f;
        if (GetWay(goal).Length() < OneStep)
        {
            yield break;
        }

        if (IsAtPlace)
        {
            Act("Idle", 0.3f);
        }

        seat = null;
        BesideWays = place;
        StopFacing();
        double latest = Time.Now + Turning + (GetWay(place).Length() / Slowest);
        while (StepBesideWays() != Vector3.Zero && Time.Now < latest)
        {
            yield return Wait.NextFrame;
        }
    }

    /// <summary>The velocity at which he wants to go there; none when he is there.</summary>
    private Vector3 StepBesideWays()
    {
        const float Arrived = 0.12f, Easing = 2.5f;
        Vector3 way = BesideWays is { } place ? GetWay(place) : Vector3.Zero;
        float distance = way.Length();
        float speed = MathF.Min(myBaseScript.navmeshInterfaceClass.GetSpeed(), Arrived + (distance * Easing));
        return distance < Arrived ? Vector3.Zero : way * (speed / distance);
    }

    private Vector3 GetWay(Vector3 place) => (place - myAIBodyTransform.Position) with { Y = 0f };

    /// <summary>
    /// With empty hands: turns who stands to where he wants to go, or to what he was told to face. True as long as he does.
    /// </summary>
    private bool TurnOnSpot(Vector3 velocity, float speed, float seconds)
    {
        const float Standing = 0.35f;
        bool isWalking = speed >= WalkingSpeed, wantsToGo = isWalking && !OnlyMakesWay;
        Vector3? wanted = wantsToGo ? velocity : facing;
        float turn = wanted is { } way && way.LengthSquared() > 1e-6f ? GetTurn(myAIBodyTransform, way) : 0f;
        float least = wantsToGo ? (isTurning ? StopsTurningForWay : StartsToTurnForWay) : isTurning ? StopsTurning : StartsToTurn;
        bool turns = !weaponIsVisible && !isTurningSuspended && !IsAtPlace && MathF.Abs(turn) > least
            && (isTurning || animator.GetFloat(s_forward) < Standing);
        if (turns)
        {
            SetSafeFloat(s_align, GetAlign(turn), 0.08f, seconds);
        }

        if (turns != isTurning)
        {
            isTurning = turns;
            Stand(turns ? s_alignState : s_idleState, 0.15f);
        }

        RestALittle(isStanding: !isWalking && !turns && !isHeld && !weaponIsVisible && !myBaseScript.IsAlerted);
        return turns;
    }

    /// <summary>
    /// Who sits on a bench is in nobody's way: else others would stand before his knees for hours. Others can step between those
    /// who sleep on the floor.
    /// </summary>
    private void StandAside(bool isBesideWays, bool isLying)
    {
        const float Slimmer = 0.3f;
        NavigationAgent agent = myBaseScript.navmeshInterfaceClass.agent;
        agent.IsAside = isBesideWays;
        if (isLying != isSlim)
        {
            isSlim = isLying;
            agent.Radius *= isLying ? Slimmer : 1f / Slimmer;
        }
    }

    private void Sleep(bool isAsleep)
    {
        IsAsleep = isAsleep;
        if (face != null)
        {
            face.IsAsleep = isAsleep;
        }

        myBaseScript.MakeRoomAsleep();
    }

    /// <summary>Who stands for longer shifts his weight and looks about.</summary>
    private void RestALittle(bool isStanding)
    {
        if (!isStanding)
        {
            restsFrom = Time.Now + Chance.Effects.Between(1f, 3f);
            isResting = false;
        }
        else if (!isResting && Time.Now > restsFrom)
        {
            isResting = true;
            Stand(s_restState, 0.7f);
        }
    }

    /// <summary>The hands go on with what they do.</summary>
    private void Stand(int state, float fade)
    {
        if (animator.HasState(0, state))
        {
            animator.CrossFade(state, fade);
        }
    }

    private bool IsLookingPast(Vector3 direction) => MathF.Abs(GetTurn(myAIBodyTransform, direction)) > StartsToTurn;
}
