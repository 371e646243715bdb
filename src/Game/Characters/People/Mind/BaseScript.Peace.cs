using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>How he deals with people who are no enemies.</content>
public sealed partial class BaseScript
{
    public float wanderDiameter = 50f;
    public float distToChooseNewWanderPoint = 4f;
    public bool canUseDynamicObject = true;

    [RunTimeOnly] public readonly List<Player> playersInView = new();

    /// <summary>Metres within which trouble makes who has no weapon start.</summary>
    private const float Frightening = 12f;

    private NPC? npc;

    /// <summary>He sits or works at a <see cref="DynamicObjectMarker"/>, or is on his way to one.</summary>
    public bool usingDynamicObject { get; set; }

    public bool movingToDynamicObject { get; set; }

    /// <summary>With whom the player talks and trades, if he does.</summary>
    public NPC? NPC
    {
        get
        {
            if (npc == null)
            {
                npc = Entity.GetInChildren<NPC>();
            }

            if (npc == null && animationScript != null && animationScript.myAIBodyTransform != null)
            {
                npc = animationScript.myAIBodyTransform.Entity.GetInChildren<NPC>();
            }

            return npc;
        }
    }

    public bool HasPlayerInViewField => playersInView.Exists(static player => player != null);

    public bool IsEnemyOfPlayer => Player.Instance.IfExists()?.TargetScript.IfExists() is { } player
        && TargetScript.IsEnemies(player, myTargetScript);

    public bool IsWaitingForDialogue => IsCurrentBehaviourOfType<WaitForDialogue>();

    public bool IsTalking => IsCurrentBehaviourOfType<TalkWithSomeone>();

    public bool IsMovingToPoint => currentBehaviour.IfExists() is PeacefulBehaviour
    {
        TypeOfBehaviour: PeacefulBehaviour.BehaviourType.MoveToPoint,
    };

    public bool IsAsleep => animationScript != null && animationScript.IsAsleep;

    /// <summary>
    /// Whether other people may speak to him. They don't while he talks with the player or has been sent somewhere.
    /// </summary>
    public bool CanTalk => CanGreet && !IsMovingToPoint;

    /// <summary>He has nothing to fight with, so he only looks when there is trouble.</summary>
    public bool IsHarmless => animationScript != null && animationScript.weaponHandler == null;

    private bool CanGreet => !usingDynamicObject && !movingToDynamicObject && !engaging && !IsAlerted && !IsTalking
        && !IsWaitingForDialogue;

    public bool UsingDynamicObject() => usingDynamicObject;

    public bool CanUseDynamicObject(DynamicObjectMarker marker)
    {
        return !isDodging && (!marker.requireEngaging || engaging) && canOverrideBehaviour && canUseDynamicObject;
    }

    public bool SetDynamicObject(DynamicObjectMarker marker, bool cantOverride)
    {
        if (!CanUseDynamicObject(marker))
        {
            return false;
        }

        DynamicObject use = GetBehaviour<DynamicObject>();
        SetOverrideBehaviour(use, cantOverride);
        use.StartDynamicObject(marker);
        return true;
    }

    /// <summary>Puts him at a place at once, on his feet. Use it only where the player can't see it.</summary>
    public void PutAt(Vector3 place, Quaternion rotation)
    {
        GetBehaviour<DynamicObject>().GetUpAtOnce();
        if (navmeshInterfaceClass.agent.Warp(place))
        {
            Transform.Rotation = rotation;
            animationScript.myAIBodyTransform.Entity.Get<RootMotionsParametersSetuper>()?.GoToMind();
        }
    }

    private void WatchForPlayer(bool state)
    {
        if (dialogueViewField == null)
        {
            return;
        }

        dialogueViewField.onPlayerEnter -= OnPlayerInView;
        dialogueViewField.onPlayerExit -= OnPlayerOutOfView;
        if (state)
        {
            dialogueViewField.onPlayerEnter += OnPlayerInView;
            dialogueViewField.onPlayerExit += OnPlayerOutOfView;
        }
    }

    private void OnPlayerInView(Player player)
    {
        if (!playersInView.Contains(player))
        {
            playersInView.Add(player);
            AttemptToStartWaitForDialogue(player);
        }
    }

    private void OnPlayerOutOfView(Player player) => playersInView.Remove(player);

    /// <summary>If he has time, he turns to a player who comes into view, unless somebody else has done so already.</summary>
    private void AttemptToStartWaitForDialogue(Player player)
    {
        Transform body = animationScript.myAIBodyTransform;
        bool isBefore = Vector3.Dot(player.Transform.Position - body.Position, body.Forward) > 0f;
        if (SceneLoadManager.Instance.LevelLoading || !isBefore || !CanGreet || IsEnemyOfPlayer || IsAnybodyWaiting()
            || currentBehaviour.IfExists() is PeacefulBehaviour { CanBeInterupted: false })
        {
            return;
        }

        WaitForDialogue wait = GetBehaviour<WaitForDialogue>();
        if (wait.CanStartNewDialogue)
        {
            SetOverrideBehaviour(wait, cantOverride: false);
        }
    }

    private static bool IsAnybodyWaiting()
    {
        ControllerScript? register = ControllerScript.CurrentController;
        return register != null && register.currentTargets.Exists(
            static target => target.targetScript.myAIBaseScript.IfExists() is BaseScript { IsWaitingForDialogue: true });
    }

    /// <summary>
    /// Not all at once. What is near makes him start, unless he runs or reels already. Who sits, works or talks only turns his
    /// head; who sleeps gets up.
    /// </summary>
    private IEnumerator<Wait> LookUp(Vector3 place)
    {
        yield return Wait.Seconds(Chance.Between(0.1f, 0.6f));
        if ((usingDynamicObject && !IsAsleep) || IsTalking)
        {
            animationScript.Glance(place, Chance.Between(2f, 5f));
        }
        else
        {
            if (!animationScript.IsHeld && !HasOwnPace && Vector3.Distance(place, Transform.Position) < Frightening)
            {
                animationScript.Startle();
            }

            yield return Wait.For(BeAlerted(place));
        }
    }
}
