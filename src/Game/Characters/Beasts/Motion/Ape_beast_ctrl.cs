using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Tries out the model of one creature: keys and the mouse move it and choose its animation by the numbers "moving" and "battle".
/// For makers of levels: see ModelYard.
/// </summary>
public sealed class Ape_beast_ctrl : Component
{
    /// <summary>Whether it is ready to fight, and runs.</summary>
    [RunTimeOnly] public bool battle_state;

    /// <summary>Metres a second at a walk.</summary>
    public float speed = 6f;

    /// <summary>How many times as fast it runs.</summary>
    public float runSpeed = 3f;

    /// <summary>Degrees a second.</summary>
    public float turnSpeed = 60f;
    public float gravity = 20f;

    private static readonly int s_battle = AnimatorController.Hash("battle");
    private static readonly int s_moving = AnimatorController.Hash("moving");

    private Animator anim = null!;
    private CharacterBody controller = null!;
    private Vector3 moveDirection;
    private float w_sp;
    private float r_sp;

    protected override void OnStarted()
    {
        anim = Entity.Get<Animator>()!;
        controller = Entity.Get<CharacterBody>()!;
        w_sp = 1f;
        r_sp = runSpeed;
        foreach (Collider limb in Entity.GetAllInChildren<Collider>())
        {
            if (limb != controller)
            {
                Physics.IgnorePair(controller, limb);
            }
        }
    }

    protected override void OnFrame()
    {
        ChooseStance();
        ChoosePace();
        Act();
        if (controller.IsGrounded)
        {
            Walk();
        }

        moveDirection.Y -= gravity * Time.Frame;
        controller.Move(moveDirection * Time.Frame);
    }

    private void ChooseStance()
    {
        if (Input.IsHeld(Key.Digit2))
        {
            battle_state = true;
        }

        if (Input.IsHeld(Key.Digit1))
        {
            battle_state = false;
        }

        anim.SetInt(s_battle, battle_state ? 1 : 0);
    }

    private void ChoosePace()
    {
        if (!Input.IsHeld(Key.Up))
        {
            Play(0);
            return;
        }

        Play(battle_state ? 2 : 1);
        runSpeed = battle_state ? r_sp : w_sp;
    }

    /// <summary>The last of what is pressed at once counts.</summary>
    private void Act()
    {
        PlayIf(Input.WentDown(Key.MouseLeft), 3);
        PlayIf(Input.WentDown(Key.MouseRight), 4);
        PlayIf(Input.WentDown(Key.MouseMiddle), 6);
        PlayIf(Input.WentUp(Key.Space), 20);
        PlayIf(Input.WentDown(Key.P), 8);
        PlayIf(Input.WentUp(Key.P), 9);
        PlayIf(Input.WentDown(Key.O), 12);
        PlayIf(Input.WentDown(Key.I), 13);
        PlayIf(Input.WentDown(Key.U), 10 + Chance.Effects.Below(2));
        PlayIf(Input.WentDown(Key.C), 16);
    }

    private void Walk()
    {
        moveDirection = Transform.Forward * (Input.Axis("Vertical") * speed * runSpeed);
        float turn = Input.Axis("Horizontal") * turnSpeed * Time.Frame;
        Transform.Rotation = Angles.ToRotation(0f, Transform.EulerAngles.Y + turn, 0f);
        PlayIf(zt_Input.GetButton("Jump") || Input.IsButtonHeld("Jump"), 7);
    }

    private void PlayIf(bool isWanted, int movement)
    {
        if (isWanted)
        {
            Play(movement);
        }
    }

    private void Play(int movement) => anim.SetInt(s_moving, movement);
}
