using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A plain walker for scenes without the full player. Space changes between looking round and clicking on things. For makers
/// of levels: see BodyYard.
/// </summary>
public sealed class Character : Component
{
    private const float Reach = 10f;
    private const float SteepestPitch = 120f;

    /// <summary>Metres a second; it falls faster by it, too.</summary>
    [Authored] private float moveSpeed = 10f;

    /// <summary>Degrees for each unit of the mouse.</summary>
    [Authored] private float sensitivity = 2f;

    /// <summary>On a child; it looks up and down.</summary>
    [Authored] private Camera viewCamera = null!;

    private bool isMouseLocked = true;

    /// <summary>Yaw and pitch.</summary>
    private Vector2 viewAngle;
    private CharacterBody? characterController;

    private CharacterBody CharacterController
    {
        get => characterController == null ? characterController = Entity.Get<CharacterBody>()! : characterController;
    }

    protected override void OnFrame()
    {
        UpdateView();
        UpdateMovement();
        if (!isMouseLocked && Input.WentDown(Key.MouseLeft))
        {
            Click();
        }
    }

    private void UpdateView()
    {
        if (Input.WentDown(Key.Space))
        {
            isMouseLocked = !isMouseLocked;
        }

        zt_Utility.LockCursor = isMouseLocked;
        if (!isMouseLocked)
        {
            return;
        }

        viewAngle.X += Input.Axis("Mouse X") * sensitivity;
        viewAngle.Y = Math.Clamp(viewAngle.Y - (Input.Axis("Mouse Y") * sensitivity), -SteepestPitch, SteepestPitch);
        Transform.Rotation = Angles.ToRotation(0f, viewAngle.X, 0f);
        viewCamera.Transform.LocalRotation = Angles.ToRotation(viewAngle.Y, 0f, 0f);
    }

    private void UpdateMovement()
    {
        Vector3 way = (Transform.Forward * Input.Axis("Vertical")) + (Transform.Right * Input.Axis("Horizontal"));
        CharacterController.Move((way + Physics.Gravity) * (moveSpeed * Time.Frame));
    }

    private void Click()
    {
        if (CameraExtention.GetDisabledMainCamera().IfExists() is not { } camera)
        {
            return;
        }

        Vector3 direction = camera.ScreenToDirection(Input.MousePosition);
        if (Physics.RayCast(camera.Transform.Position, direction, Reach, out CastHit hit))
        {
            hit.Collider.Entity.GetInChildren<IInteractable>()?.StartInteraction();
        }
    }
}
