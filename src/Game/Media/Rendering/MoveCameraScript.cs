/*
 * Turns input into changes of its own transform, frame by frame. The pose at the start is saved
 * once; each frame then handles reloading, turning, flying and resetting in that order, so a step
 * follows the direction just turned to.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>A camera that flies freely through a level to watch it. It turns and moves while a mouse button is held.</summary>
public sealed class MoveCameraScript : Component
{
    private const float ClimbingShare = 0.75f;

    [Authored] private float rotateSpeed = 3f;

    /// <summary>Metres a frame; the second while Shift is held.</summary>
    [Authored] private float moveSpeedSlow = 1f;
    [Authored] private float moveSpeedFast = 2f;

    /// <summary>The label that tells the keys.</summary>
    [Authored] private Entity? controls;
    [Authored] private bool showControls = true;

    private Vector3 origPos;
    private Quaternion origRot;

    protected override void OnStarted()
    {
        (origPos, origRot) = (Transform.Position, Transform.Rotation);
        if (controls != null)
        {
            controls.SetActive(showControls);
        }
    }

    protected override void OnFrame()
    {
        if (Input.WentDown(Key.R))
        {
            Entity.World.Scenes.Load(Entity.World.Scenes.Active.Name);
        }

        if (Input.IsButtonHeld("Fire1") || Input.IsButtonHeld("Fire2"))
        {
            Turn();
            Fly(Input.IsHeld(Key.LeftShift) ? moveSpeedFast : moveSpeedSlow);
        }

        // Comes after turning and flying, so that the saved pose wins when both happen in one
        // frame.
        if (Input.WentDown(Key.V))
        {
            Transform.SetPose(origPos, origRot);
        }
    }

    private void Turn()
    {
        Vector3 euler = Transform.EulerAngles;
        // At a speed of 3, a Mouse X of 0.5 adds 1.5 to the yaw. Pitch is subtracted, so a
        // positive Mouse Y lowers it.
        float yaw = euler.Y + (Input.Axis("Mouse X") * rotateSpeed), pitch = euler.X - (Input.Axis("Mouse Y") * rotateSpeed);
        Transform.LocalRotation = Angles.ToRotation(pitch, yaw, 0f);
    }

    private void Fly(float speed)
    {
        // E wins over Q. The parts aren't normalised: 1 forward and 1 sideways at speed 1 make
        // about 1.41 metres.
        float up = Input.IsHeld(Key.E) ? ClimbingShare : Input.IsHeld(Key.Q) ? -ClimbingShare : 0f;
        var way = new Vector3(Input.Axis("Horizontal"), up, Input.Axis("Vertical"));
        Transform.Position += Transform.DirectionToWorld(way * speed);
    }
}
