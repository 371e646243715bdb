using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The player's throwing arm. What is worn for it is taken into the hand when the button or key goes down, and flies when that is
/// let go: the farther, the longer it was held.
/// </summary>
public sealed class Thrower : Component
{
    private const int Reserved = 10;

    /// <summary>The arm rests so many loops before shots are free again.</summary>
    private const float LoopsAtRest = 5f;

    private static readonly int StartThrow = AnimatorController.Hash("Start throw");
    private static readonly int ThrowNow = AnimatorController.Hash("Throw");
    private static readonly int Idle = AnimatorController.Hash("Idle");

    /// <summary>Seconds until the weapon comes back.</summary>
    [Authored] private float delayAfterThrow = 0.5f;

    /// <summary>Metres a second over the time that it was held, scaled by the next field.</summary>
    [Authored] private Curve speedOverTime = Curve.Linear(0f, 8f, 3f, 20f);
    [Authored] private float fillSpeed = 2.5f;
    [Authored] private float minRotation = 2f;
    [Authored] private float maxRotation = 9f;

    /// <summary>Moves the weapon out of the way.</summary>
    [Authored] private Animator? weaponHolderAnimator;

    /// <summary>Where a held thing lies in the hand.</summary>
    [Authored] private Transform anchor = null!;

    private Animator animator = null!;
    private Player? player;
    private IThrowButton? throwButton;
    private Entity? objectToThrow;
    private Entity? objectToThrowInstance;
    private int usualLayer;
    private float elapsedTime;
    private double startThrowTime;
    private float max = -1f;

    public enum State
    {
        None = 0,

        /// <summary>In the hand, as long as the button is held.</summary>
        Waiting = 1,
        Throwing = 2,
    }

    public State CurrentState { get; private set; }

    /// <summary>What the worn thing throws, or none.</summary>
    public Entity? ObjectToThrow
    {
        set
        {
            objectToThrow = value;
            if (value != null)
            {
                Pool.Instance.Reserve(value, Reserved);
            }
        }
    }

    /// <summary>The worn thing, which every throw makes fewer.</summary>
    public BaseItem? Item { get; set; }

    public bool Active => objectToThrow != null;

    public bool IsThrowing => CurrentState != State.None;

    /// <summary>Both hands are needed until the arm has come back.</summary>
    public bool IsBlockingShoots
    {
        get
        {
            if (animator == null)
            {
                return false;
            }

            StateInfo state = animator.GetState(0);
            return animator.IsInTransition(0) || state.TagHash != Idle || state.Time < LoopsAtRest;
        }
    }

    public float CurrentThrowSpeed => IsThrowing ? speedOverTime.Evaluate(elapsedTime * fillSpeed) : 0f;

    /// <summary>The fastest that it can throw.</summary>
    public float Max
    {
        get
        {
            if (max < 0f)
            {
                max = 0f;
                foreach (CurveKey key in speedOverTime.Keys)
                {
                    max = MathF.Max(max, key.Value);
                }
            }

            return max;
        }
    }

    private bool IsWorn => Item is { IsWeared: true };

    /// <summary>Puts the thing in the hand back where it came from.</summary>
    public void CancelThrow()
    {
        if (CurrentState == State.None)
        {
            return;
        }

        CurrentState = State.None;
        PutBack();
        animator.ResetTrigger(StartThrow);
        animator.ResetTrigger(ThrowNow);
        animator.Play("Idle");
        StopAllRoutines();
        StartRoutine(SetEndThrow());
    }

    /// <summary>Called by the clip when the hand opens. He may have taken off what it held.</summary>
    public void Throw()
    {
        if (CurrentState != State.Throwing)
        {
            return;
        }

        if (IsWorn)
        {
            ThrowObject();
        }
        else
        {
            PutBack();
        }

        CurrentState = State.None;
    }

    protected override void OnStarted()
    {
        animator = Entity.Get<Animator>()!;
        throwButton = Objects.FindFirst<IThrowButton>(includeInactive: true);
        player = Player.Instance;
    }

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(UpdateHandler);

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(UpdateHandler);

    /// <summary>A place that forbids throwing forbids it to the key, too.</summary>
    private bool StartThrowing()
    {
        bool isSafe = throwButton.IfExists() is { IsInSafeZone: true };
        return CurrentState == State.None && !isSafe && !player!.FPPlayer.Reload.Active
            && (Input.WentDown(Key.T) || Input.ButtonWentDown("Gamepad Throw") || throwButton.IfExists() is { StartThrow: true });
    }

    private void UpdateHandler()
    {
        // The button comes up behind the loading screen, where nothing can be thrown.
        if (SceneLoadManager.SplashScreenIsVisible)
        {
            CancelThrow();
            return;
        }

        if (player == null || player.AreHandsTaken || (objectToThrow == null && objectToThrowInstance == null))
        {
            return;
        }

        if (objectToThrowInstance != null)
        {
            objectToThrowInstance.Transform.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        }

        bool isPlaying = !EventManager.Instance.IsInputFreezed && !player.FPPlayer.Pause.Get();
        if (isPlaying && StartThrowing())
        {
            elapsedTime = 0f;
            CurrentState = State.Waiting;
            animator.SetTrigger(StartThrow);
            StopAllRoutines();
            MoveWeapon("Throw");
            CreateObjectToThrow();
        }

        if (CurrentState != State.Waiting)
        {
            return;
        }

        elapsedTime = (float)(Time.RealNow - startThrowTime);
        InputState input = Entity.World.Input;
        bool isHeld = Input.IsHeld(Key.T) || Input.IsButtonHeld("Gamepad Throw") || throwButton.IfExists() is { Wait: true };
        if (!IsWorn || !isPlaying || !input.HasFocus || (!isHeld && input.HasLostGamepad))
        {
            // It is gone, he has turned to a window and lets the key go for that, or his gamepad has no power left.
            elapsedTime = 0f;
            CancelThrow();
        }
        else if (!isHeld)
        {
            StopAllRoutines();
            StartRoutine(SetEndThrow());
            CurrentState = State.Throwing;
            animator.SetTrigger(ThrowNow);
        }
    }

    private void CreateObjectToThrow()
    {
        if (Item is not { Count: > 0 } || objectToThrow == null || objectToThrowInstance != null)
        {
            return;
        }

        startThrowTime = Time.RealNow;
        objectToThrowInstance = Pool.Instance.Get(objectToThrow);
        usualLayer = objectToThrowInstance.Layer;
        SetLayer(objectToThrowInstance, Entity.Layer);
        objectToThrowInstance.Transform.SetParent(anchor);
        objectToThrowInstance.Transform.SetLocalPose(Vector3.Zero, Quaternion.Identity);
        objectToThrowInstance.Get<IInitializableThrowable>()?.Init();
    }

    private void ThrowObject()
    {
        Entity? thrown = objectToThrowInstance;
        if (thrown == null || thrown.Get<RigidBody>() is not { } body)
        {
            return;
        }

        objectToThrowInstance = null;
        thrown.Transform.SetParent(null);
        SetLayer(thrown, usualLayer);
        if (WeaponCamera.Instance.IfExists() is { } hands)
        {
            thrown.Transform.Position = StopAtWall(hands.FindInWorld(thrown.Transform.Position));
        }

        body.IsKinematic = false;
        body.Velocity = Transform.Parent!.Forward * CurrentThrowSpeed;
        body.AngularVelocity = Chance.InSphere * Chance.Between(minRotation, maxRotation);
        thrown.Get<IThrowHandler>()?.OnThrow();
        SpendOne();
    }

    /// <summary>The hand of who stands right before a wall is in it, or behind it.</summary>
    private Vector3 StopAtWall(Vector3 hand)
    {
        const float Radius = 0.05f;
        Vector3 eyes = player!.FPCamera.Transform.Position, way = hand - eyes;
        LayerMask walls = player.HitMaker.HitLayers;
        return Physics.SphereCast(eyes, Radius, way, way.Length(), out CastHit hit, walls, TriggerRule.Ignore)
            ? eyes + (Vector3.Normalize(way) * hit.Distance) : hand;
    }

    private void SpendOne()
    {
        BaseItem item = Item!;
        item.Count--;
        if (item.Count == 0)
        {
            Bag.Instance!.Take(item);
        }
        else
        {
            Bag.Instance!.Weigh();
        }
    }

    private void PutBack()
    {
        if (objectToThrowInstance != null)
        {
            SetLayer(objectToThrowInstance, usualLayer);
            Pool.Instance.ReturnToPool(objectToThrowInstance);
        }

        objectToThrowInstance = null;
    }

    private IEnumerator<Wait> SetEndThrow()
    {
        yield return Wait.Seconds(delayAfterThrow);
        MoveWeapon("Throw end");
    }

    private void MoveWeapon(string state)
    {
        if (weaponHolderAnimator != null)
        {
            weaponHolderAnimator.Play(state);
        }
    }

    /// <summary>Sets the layer: a thing in the hand is drawn by the camera of the hands.</summary>
    private static void SetLayer(Entity entity, int layer)
    {
        entity.Layer = layer;
        for (int i = 0; i < entity.Transform.ChildCount; i++)
        {
            SetLayer(entity.Transform.GetChild(i).Entity, layer);
        }
    }
}
