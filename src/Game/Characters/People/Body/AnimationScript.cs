using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// Between a mind and its body: late in every frame it tells the animator where the mind wants to go, what it faces and aims at
/// and whether it hides, and it plays what others ask for. The body leaves the mind when both begin to live, and walks by its
/// own steps; the mind is taken along.
/// </summary>
public sealed partial class AnimationScript : Component
{
    /// <summary>The layer of the animator with what he does once, such as drawing his weapon.</summary>
    private const int ActsLayer = 2;

    /// <summary>The layer of the animator with what people do who have no weapon in their hands.</summary>
    private const int UnarmedLayer = 3;

    /// <summary>Metres a second from which on he turns as he walks, and below that on the spot.</summary>
    private const float WalkingSpeed = 0.1f;

    /// <summary>
    /// Degrees at which he begins to turn on the spot and at which he is content. With one limit for both he would tremble there.
    /// </summary>
    private const float StartsToTurn = 35f;
    private const float StopsTurning = 8f;

    private static readonly int s_rightLegIsForward = AnimatorController.Hash("RightLegIsForward");
    private static readonly int s_horizontal = AnimatorController.Hash("Horizontal");
    private static readonly int s_forward = AnimatorController.Hash("Forward");
    private static readonly int s_speed = AnimatorController.Hash("Speed");
    private static readonly int s_horizontalDirection = AnimatorController.Hash("HorizontalDirection");
    private static readonly int s_forwardDirection = AnimatorController.Hash("ForwardDirection");
    private static readonly int s_stop = AnimatorController.Hash("Stop");
    private static readonly int s_align = AnimatorController.Hash("Align");
    private static readonly int s_shouldAlign = AnimatorController.Hash("ShouldAlign");
    private static readonly int s_horizontalAim = AnimatorController.Hash("HorizontalAim");
    private static readonly int s_verticalAim = AnimatorController.Hash("VerticalAim");
    private static readonly int s_armed = AnimatorController.Hash("Armed");
    private static readonly int s_noAct = AnimatorController.Hash("None");

    public BaseScript myBaseScript = null!;
    public Transform myAIBodyTransform = null!;
    public GunScript gunScript = null!;
    public Animator animator = null!;
    public RotateToAimGunScript rotateGunScript = null!;

    /// <summary>Directions to aim at are measured in its axes.</summary>
    public Transform aimReference = null!;

    public Transform leftLeg = null!;
    public Transform rightLeg = null!;

    /// <summary>Found on the body. Without one he never has a weapon in his hands.</summary>
    [RunTimeOnly] public WeaponStateHandler weaponHandler = null!;

    /// <summary>His speed as a part of his greatest one, as the mind has it.</summary>
    [RunTimeOnly] public float currentVelocityRatio;

    /// <summary>Seconds in which he takes up another speed.</summary>
    [Authored] private float animationDampTime = 0.15f;

    private Ragdoller? ragdoller;
    private Aimer? aimer;
    private GunBehaviour? gun;
    private WeaponAimer? weaponAimer;
    private Vector3? facing;
    private Vector3? aimTarget;
    private bool isTurningSuspended;
    private bool weaponIsVisible;
    private bool sprinting;
    private float previousSpeedLength;

    /// <summary>The aim that the clips can show in degrees to each side.</summary>
    private const float WidestAim = 45f;

    private bool IsWeaponOut => (myBaseScript.Engaging || myBaseScript.IsAlerted) && HasWeapon() && !gunScript.IsIdle;

    public void SetDirectionToFace(Vector3 direction) => facing = direction with { Y = 0f };

    public void StopFacing() => facing = null;

    public void SetAimTarget(Vector3? target) => aimTarget = target;

    /// <summary>Suspends turning towards the direction to face.</summary>
    public void StopRot() => isTurningSuspended = true;

    public void StartRot() => isTurningSuspended = false;

    protected override void OnCreated()
    {
        weaponHandler = Entity.GetInChildren<WeaponStateHandler>(includeInactive: true)!;
        weaponAimer = Entity.Get<WeaponAimer>();
        gun = Entity.GetInChildren<GunBehaviour>(includeInactive: true);
    }

    protected override void OnEnabled() => UpdateManager.RegisterLateUpdateHandler(Show);

    protected override void OnStarted()
    {
        if (myAIBodyTransform == null)
        {
            TurnOff("No transform set for 'myAIBodyTransform'.  Please assign a transform in the inspector!");
        }
        else if (myBaseScript == null)
        {
            TurnOff("No Base Script found!  Please add one in the inspector!");
        }
        else if (animator == null)
        {
            TurnOff("No animator component found!  Please add one in the inspector!");
        }
        else
        {
            myAIBodyTransform.SetParent(null);
            ragdoller = myAIBodyTransform.Entity.Get<Ragdoller>();
            aimer = myAIBodyTransform.Entity.Get<Aimer>();
            face = myAIBodyTransform.Entity.Get<PersonFace>();
            animator.RestsUnseen = true;
        }
    }

    /// <summary>The body is switched off with him, and has put away its weapon when it comes back.</summary>
    protected override void OnDisabled()
    {
        UpdateManager.UnregisterLateUpdateHandler(Show);
        weaponIsVisible = false;
    }

    /// <summary>Degrees by which one has to turn to the right to look that way.</summary>
    private static float GetTurn(Transform body, Vector3 direction)
    {
        Vector3 ahead = body.Forward;
        float from = MathF.Atan2(ahead.X, ahead.Z), to = MathF.Atan2(direction.X, direction.Z);
        return Angles.Difference(from * Angles.ToDegrees, to * Angles.ToDegrees);
    }

    /// <summary>
    /// The animator's parameter for a turn on the spot by so many degrees: slow for the last few, at once for a turn about.
    /// </summary>
    private static float GetAlign(float degrees)
    {
        float side = MathF.Sin(degrees * Angles.ToRadians);
        return MathF.Abs(side) < 0.2f && MathF.Abs(degrees) > 90f ? MathF.CopySign(1f, degrees) : side;
    }

    private static float GetAim(float across, float ahead)
    {
        float length = MathF.Sqrt((across * across) + (ahead * ahead));
        return length < 1e-4f ? 0f : Math.Clamp(MathF.Asin(across / length) * Angles.ToDegrees / WidestAim, -1f, 1f);
    }

    private void TurnOff(string reason)
    {
        Log.Warning(reason, this);
        ComponentEnabled = false;
    }

    /// <summary>Whether he has a weapon. One who pretended to be unarmed draws it when it is needed.</summary>
    private bool HasWeapon()
    {
        if (weaponHandler == null)
        {
            return false;
        }

        if (!weaponHandler.HasWeapon)
        {
            weaponHandler.UpdateWeaponState(0);
        }

        return weaponHandler.HasWeapon;
    }

    private void Show()
    {
        // Somebody who talks with the player stands already: see Halt.
        if (!onLink && !myBaseScript.IsStaggered && !animator.UsesRealTime)
        {
            float seconds = Time.SmoothFrame;
            TurnFromWork = Angles.MoveTowards(TurnFromWork, 0f, BendingTurn * seconds);
            GoOn();
            NavmeshInterface navi = myBaseScript.navmeshInterfaceClass;

            // The agent plans for the speed at which the body goes, and slows down in good time.
            navi.agent.Speed = navi.GetSpeed();
            Vector3 velocity = isHeld ? StepBesideWays() : navi.GetDesiredVelocity();
            float forward = Vector3.Dot(velocity, myAIBodyTransform.Forward);
            float side = Vector3.Dot(velocity, myAIBodyTransform.Right);
            float speed = MathF.Sqrt((forward * forward) + (side * side));
            ShowWeapon(seconds);
            if (TurnOnSpot(velocity, speed, seconds))
            {
                (velocity, forward, side, speed) = (default, 0f, 0f, 0f);
            }

            Turn(velocity, speed, seconds);
            Aim(seconds);
            Walk(forward, side, speed, seconds);
        }

        ShowCover();
    }

    private void ShowWeapon(float seconds)
    {
        bool isOut = IsWeaponOut;
        if (isOut != weaponIsVisible)
        {
            weaponIsVisible = isOut;
            PlayAnimation(isOut ? "Arm" : "Unarm", 0.1f);
            animator.SetBool(s_armed, isOut);
        }
        else if (gun != null && gun.IsMisplaced(isOut) && animator.GetNextState(ActsLayer).NameHash == s_noAct)
        {
            // A dodge or a new magazine has cut the clip short, and he would fight with empty hands.
            PlayAnimation(isOut ? "Arm" : "Unarm", 0.1f);
        }

        float weight = animator.GetLayerWeight(UnarmedLayer), step = seconds * 4f;
        animator.SetLayerWeight(UnarmedLayer, isOut ? weight - step : weight + step);
    }

    /// <summary>
    /// With the weapon in his hands he faces what he was told to. Else, and when he sprints, he looks where he goes, or he would
    /// walk sideways. Who stands and makes way for somebody does so: a step aside is no reason to turn.
    /// </summary>
    private void Turn(Vector3 velocity, float speed, float seconds)
    {
        bool isWalking = speed >= WalkingSpeed;
        bool looksAhead = isWalking && !isTurningSuspended && !OnlyMakesWay
            && (!weaponIsVisible || sprinting || facing is null);
        Vector3? wanted = looksAhead ? velocity : weaponIsVisible && !isTurningSuspended ? facing : null;
        float turn = wanted is { } direction && direction.LengthSquared() > 1e-6f ? GetTurn(myAIBodyTransform, direction) : 0f;
        if (isWalking)
        {
            float share = MathF.Min(1f, seconds * MathF.Max(speed, 8f) * (looksAhead ? 1f : 0.2f));
            float most = (weaponIsVisible ? ArmedTurn : BendingTurn) * seconds;
            SetYaw(myAIBodyTransform.EulerAngles.Y + Math.Clamp(turn * share, -most, most));
        }

        bool wasAligning = animator.GetBool(s_shouldAlign);
        bool shouldAlign = weaponIsVisible && !isWalking && MathF.Abs(turn) >= (wasAligning ? StopsTurning : StartsToTurn);
        animator.SetBool(s_shouldAlign, shouldAlign);
        if (weaponIsVisible)
        {
            SetSafeFloat(s_align, shouldAlign ? GetAlign(turn) : 0f, 0.1f, seconds);
        }
    }

    private void SetYaw(float yaw)
    {
        Quaternion rotation = Angles.ToRotation(0f, yaw, 0f);
        myAIBodyTransform.Rotation = rotation;
        Transform.Rotation = rotation;
    }

    /// <summary>The clips bring the muzzle near the target, and the <see cref="Aimer"/> does the rest.</summary>
    private void Aim(float seconds)
    {
        Transform? target = weaponIsVisible && weaponAimer != null && weaponAimer.IsLive && rotateGunScript != null
            && rotateGunScript.IsEnabled ? weaponAimer.Target.IfExists() : null;
        if (aimer != null)
        {
            aimer.Target = target;
        }

        float across = 0f, up = 0f;
        if (weaponIsVisible && (target == null ? aimTarget : target.Position) is { } point)
        {
            Vector3 way = aimReference.DirectionToLocal(point - aimReference.Position);
            (across, up) = (GetAim(way.X, way.Z), GetAim(way.Y, way.Z));
        }

        SetSafeFloat(s_horizontalAim, across, 0.1f, seconds);
        SetSafeFloat(s_verticalAim, up, 0.1f, seconds);
    }

    private void Walk(float forward, float side, float speed, float seconds)
    {
        NavmeshInterface navi = myBaseScript.navmeshInterfaceClass;
        if (speed <= 0.05f || navi.GetRemainingDistance() < navi.GetStoppingDistance())
        {
            animator.SetTrigger(s_stop);
        }
        else
        {
            animator.ResetTrigger(s_stop);
        }

        if (speed > 0.05f)
        {
            var wanted = new Vector2(side / speed, forward / speed);
            float share = previousSpeedLength < 0.05f ? 1f : MathF.Min(1f, seconds * 4.5f);
            var present = new Vector2(animator.GetFloat(s_horizontalDirection), animator.GetFloat(s_forwardDirection));
            float from = MathF.Atan2(present.X, present.Y) * Angles.ToDegrees;
            float to = MathF.Atan2(wanted.X, wanted.Y) * Angles.ToDegrees;
            (float x, float z) = MathF.SinCos(Angles.Lerp(from, to, share) * Angles.ToRadians);
            animator.SetFloat(s_horizontalDirection, x);
            animator.SetFloat(s_forwardDirection, z);
        }

        // Short people have to step out for it.
        float scale = myAIBodyTransform.LocalScale.Y;
        previousSpeedLength = speed;
        SetSafeFloat(s_forward, forward / scale, animationDampTime, seconds);
        SetSafeFloat(s_horizontal, side / scale, animationDampTime, seconds);
        SetSafeFloat(s_speed, speed, animationDampTime, seconds);
        if (leftLeg != null && rightLeg != null)
        {
            Vector3 ahead = Transform.Forward;
            animator.SetBool(s_rightLegIsForward, Vector3.Dot(rightLeg.Position - leftLeg.Position, ahead) > 0f);
        }
    }

    /// <summary>Goes towards a value; one that is no number counts as 0.</summary>
    private void SetSafeFloat(int hash, float value, float dampTime, float delta)
    {
        animator.SetFloat(hash, float.IsFinite(value) ? value : 0f, dampTime, delta);
    }
}
