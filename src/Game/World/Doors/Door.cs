using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// The leaf of a door, which swings about an upright axis through its own place. The player uses it; who has a
/// <see cref="DoorOpenMarker"/> only has to come near.
/// </summary>
/// <remarks>
/// While it swings it stops nobody, and it becomes solid again as soon as nobody stands in it. So it can neither push nor lock
/// anybody in.
/// </remarks>
public sealed partial class Door : Component, InteractionObject
{
    private static readonly Collider[] s_inWay = new Collider[1];

    [Authored] private LockState lockState;
    [Authored] private STATE state = STATE.Close;
    [Authored] private DIRECTION direction = DIRECTION.Forward;
    [Authored] private LocalizedStringBundle openName = new();
    [Authored] private LocalizedStringBundle lockedName = new();

    /// <summary>Why it doesn't open.</summary>
    [Authored] private LocalizedStringBundle lockedText = new();
    [Authored] private Sprite? openIcon;
    [Authored] private Sprite? lockedIcon;

    /// <summary>Degrees a second.</summary>
    [Authored] private float moveSpeed = 1f;
    [Authored] private float rotationAngle = 90f;
    [Authored] private Vector3 doorUpInWorldSpace = Vector3.UnitY;

    /// <summary>One of them is heard at each move.</summary>
    [Authored] private AudioClip?[] sound = [];
    [Authored] private AudioClip? cantOpenSound;
    [Authored] private AudioClip? openSound;
    [Authored] private AudioClip? closeSound;

    /// <summary>Without one, the lock on the door's own object counts.</summary>
    [Authored] private BaseLock? doorLock;

    /// <summary>Whether who uses the door tries its lock.</summary>
    [Authored] private bool canBeUsedOnDoor = true;

    // Where marked characters open it, from its hinge.
    [Authored] private float openTriggerRadius = 1f;
    [Authored] private Vector3 openTriggerCenterShift = new(0.75f, 0f, 0f);
    [Authored] private float openTriggerHeigth = 3.5f;

    /// <summary>Layers of people who may stand in the door's way.</summary>
    [Authored] private LayerMask people = Physics.UsualLayers;
    [Authored] private GameEvent onSeenByPlayer = new();

    private readonly List<Collider> solids = new();
    private NavigationDoorway? obstacle;
    private AudioSource? source;
    private Quaternion originalRotation;
    private Routine? move;

    public enum LockState
    {
        Open = 0,
        Locked = 1,
    }

    public enum STATE
    {
        Open = 0,
        Close = 1,
    }

    public enum DIRECTION
    {
        Forward = 1,
        Backward = -1,
    }

    /// <summary>Whether the door stands open or is opening.</summary>
    public bool State => state == STATE.Open;

    public bool IsLocked => lockState == LockState.Locked;

    /// <summary>Whether the door is unlocked.</summary>
    public bool IsOpen => lockState == LockState.Open;

    public Sprite? GetSprite
    {
        get
        {
            if (!IsLocked)
            {
                return openIcon;
            }

            Sprite? key = FindLock().IfExists()?.Image;
            return key == null ? lockedIcon : key;
        }
    }

    public string GetName => IsLocked ? lockedName : openName;

    public bool CanInteract(Player player) => true;

    public void OnSeenByPlayer() => onSeenByPlayer.Raise();

    public void OnUse(Player player)
    {
        if (!IsLocked)
        {
            PlayMove();
        }
        else if (canBeUsedOnDoor && FindLock().IfExists() is { } keeper && keeper.TryOpen())
        {
            Unlock();
        }
        else
        {
            ShowFailureText();
            Play(cantOpenSound);
            return;
        }

        Open();
    }

    public void Lock() => SetLock(LockState.Locked);

    public void Unlock() => SetLock(LockState.Open);

    /// <summary>Opens it or, if it stands open, closes it, whatever its lock says.</summary>
    public void Open() => Begin(State ? STATE.Close : STATE.Open, immediate: false);

    public void SetState(bool open)
    {
        if (open != State)
        {
            PlayMove();
            Open();
        }
    }

    /// <summary>Tells why the door doesn't open. Without a text of its own, that is left to the lock.</summary>
    public void ShowFailureText()
    {
        string text = lockedText;
        if (text.Length > 0)
        {
            UIManager.Instance.IfExists()?.ShowText(text);
        }
    }

    protected override void OnStarted()
    {
        obstacle = Entity.GetInChildren<NavigationDoorway>() ?? Entity.GetInParents<NavigationDoorway>();
        Entity.GetAll(solids);
        originalRotation = Transform.Rotation;
        Begin(state, immediate: true);
        MakeOpener();
        saved.Attach(loadAtOnce: true);
    }

    protected override void OnRemoved() => saved.Detach();

    private BaseLock? FindLock() => doorLock == null ? Entity.Get<BaseLock>() : doorLock;

    private void SetLock(LockState to)
    {
        lockState = to;
        ShowWay();
    }

    private void PlayMove() => Play(State ? closeSound : openSound);

    private void Play(AudioClip? clip)
    {
        source = source == null ? Entity.Get<AudioSource>() : source;
        if (clip != null && source != null)
        {
            source.PlayOnce(clip);
        }
    }

    private void MakeOpener()
    {
        var opener = new Entity("Opener", Transform.Parent.IfExists()?.Entity);
        opener.Transform.SetPose(Transform.Position, Transform.Rotation);
        opener.Add<DoorOpener>().Init(openTriggerRadius, openTriggerCenterShift, openTriggerHeigth, this);
    }

    private void Begin(STATE target, bool immediate)
    {
        StopRoutine(move);
        move = StartRoutine(Rotate(immediate, target));
    }

    private IEnumerator<Wait> Rotate(bool immediate, STATE target)
    {
        state = target;
        SetSolid(false);
        float angle = target == STATE.Open ? rotationAngle * (int)direction : 0f;
        Quaternion from = Transform.Rotation;
        Quaternion to = Quaternion.CreateFromAxisAngle(doorUpInWorldSpace, -float.DegreesToRadians(angle)) * originalRotation;
        if (!immediate)
        {
            Play(sound.Length > 0 ? sound[Chance.Effects.Below(sound.Length)] : null);
            double begin = Time.Now, end = begin + (rotationAngle / moveSpeed);
            while (Time.Now < end)
            {
                Transform.Rotation = Quaternion.Slerp(from, to, (float)((Time.Now - begin) / (end - begin)));
                yield return Wait.NextFrame;
            }
        }

        Transform.Rotation = to;
        while (IsSomebodyInWay())
        {
            yield return Wait.PhysicsStep;
        }

        SetSolid(true);
        move = null;
    }

    private void SetSolid(bool isSolid)
    {
        foreach (Collider part in solids)
        {
            part.IsTrigger = !isSolid;
        }

        ShowWay(isMoving: !isSolid);
    }

    /// <summary>Tells those who seek their way whether it leads through here.</summary>
    private void ShowWay(bool isMoving = false)
    {
        if (obstacle != null)
        {
            obstacle.State = State || isMoving ? PassState.Open : IsLocked ? PassState.Locked : PassState.Shut;
        }
    }

    /// <summary>A line across the leaf at the height of knees meets people and beasts.</summary>
    private bool IsSomebodyInWay()
    {
        foreach (Collider part in solids)
        {
            var leaf = part as BoxCollider;
            if (leaf == null)
            {
                continue;
            }

            (Vector3 center, Vector3 size) = (leaf.Center, leaf.Size);
            float knee = center.Y - (size.Y * 0.5f) + MathF.Min(0.45f, size.Y * 0.5f);
            Vector3 a = Transform.PointToWorld(center with { X = center.X - (size.X * 0.45f), Y = knee });
            Vector3 b = Transform.PointToWorld(center with { X = center.X + (size.X * 0.45f), Y = knee });
            if (Physics.OverlapCapsule(a, b, size.Z, s_inWay, people, TriggerRule.Ignore) > 0)
            {
                return true;
            }
        }

        return false;
    }
}
