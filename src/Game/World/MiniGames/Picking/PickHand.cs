using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.MiniGames;

/// <summary>
/// Leads the pick. It is grabbed anywhere, not by its handle, and points from the keyhole to the pointer; keys lead it round the
/// keyhole, and a stick says where it points. Let go, it springs back.
/// </summary>
public sealed class PickHand : Component, IPointerDown, IPointerUp, IDrag
{
    /// <summary>How far the pick leans out at most.</summary>
    private const float Reach = 110f;

    /// <summary>Degrees a second.</summary>
    private const float KeySpeed = 190f;

    /// <summary>Shares of the way a second.</summary>
    private const float Quickness = 22f;
    private const float LeastTilt = 0.3f;

    [Authored] private MineMiniGame game = null!;

    private bool isHeld;
    private Vector2 goal;

    public void OnPointerDown(PointerEvent pointer)
    {
        isHeld = true;
        OnDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        Vector2 place = ((RectTransform)game.Knob.Parent!).ScreenToLocal(pointer.Position);
        goal = place.Length() > Reach ? Vector2.Normalize(place) * Reach : place;
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        isHeld = false;
        goal = Vector2.Zero;
    }

    protected override void OnFrame()
    {
        if (!game.IsPlaying)
        {
            return;
        }

        Vector2 stick = zt_Input.LeftStick;
        float turn = (IsHeld(Key.A, Key.Left) ? 1f : 0f) - (IsHeld(Key.D, Key.Right) ? 1f : 0f);
        Vector2 now = game.Knob.AnchoredPosition;
        if (stick.Length() > LeastTilt)
        {
            goal = Vector2.Normalize(stick) * Reach;
        }
        else if (turn != 0f && !isHeld)
        {
            float angle = MathF.Atan2(now.Y, now.X) + float.DegreesToRadians(turn * KeySpeed * Time.Frame);
            now = goal = Reach * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        }

        game.Knob.AnchoredPosition = Vector2.Lerp(now, goal, MathF.Min(1f, Time.Frame * Quickness));
    }

    private static bool IsHeld(Key letter, Key arrow) => Input.IsHeld(letter) || Input.IsHeld(arrow);
}
