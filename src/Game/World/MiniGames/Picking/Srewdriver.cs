using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.MiniGame;

/// <summary>A tool that stays stuck where it was at first, and stretches to where its handle is dragged.</summary>
public sealed class Srewdriver : Component
{
    /// <summary>The part between both places.</summary>
    [Authored] private RectTransform? head;

    /// <summary>How long the handle seems, by how far it was dragged.</summary>
    [Authored] private Curve sizeOverDistance = Curve.Linear(0f, 1f, 50f, 0.2f);

    private Vector3 initialPosition;
    private float initialWidth;

    protected override void OnStarted()
    {
        initialPosition = Transform.LocalPosition;
        initialWidth = ((RectTransform)Transform).Width;
        if (head != null)
        {
            head.Position = Transform.Position;
        }
    }

    protected override void OnLate()
    {
        if (head == null)
        {
            return;
        }

        Vector3 offset = Transform.LocalPosition - initialPosition;
        float length = new Vector2(offset.X, offset.Y).Length();
        head.Width = length;
        if (length > 0f)
        {
            head.LocalEulerAngles = new Vector3(0f, 0f, float.RadiansToDegrees(MathF.Atan2(offset.Y, offset.X)));
        }

        ((RectTransform)Transform).Width = initialWidth * sizeOverDistance.Evaluate(length);
        Transform.Rotation = head.Rotation;
    }
}
