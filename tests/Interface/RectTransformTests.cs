/*
 * Checks the arithmetic that ties a rectangle's anchors, pivot, place and size to its parent. The
 * constructor makes a parent of 800 by 600 and one child in it; the parent's pivot is its middle,
 * so its corners lie at 400 and 300 to either side. Tests write some properties and read others
 * back at once, without running a frame.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class RectTransformTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly RectTransform _parent;
    private readonly RectTransform _rectangle;

    public RectTransformTests()
    {
        _parent = Make(null);
        _parent.SizeDelta = new Vector2(800f, 600f);
        _rectangle = Make(_parent);
    }

    public void Dispose() => _world.Dispose();

    /// <summary>A stored place has eight values that say the same thing twice over; their order must not matter.</summary>
    [Theory]
    [InlineData("position anchors offsets pivot size")]
    [InlineData("pivot offsets anchors position size")]
    [InlineData("offsets size pivot anchors position")]
    [InlineData("size position pivot offsets anchors")]
    [InlineData("anchors pivot size position offsets")]
    public void A_stored_place_comes_back_in_any_order(string order)
    {
        RectTransform stored = Make(_parent);
        stored.AnchorMin = new Vector2(0.1f, 0.2f);
        stored.AnchorMax = new Vector2(0.5f, 0.9f);
        stored.Pivot = new Vector2(0f, 1f);
        stored.AnchoredPosition = new Vector2(30f, -20f);
        // With the anchors apart, this is added to the span between them: the width is 0.4 * 800 -
        // 40 = 280 and the height 0.7 * 600 + 60 = 480.
        stored.SizeDelta = new Vector2(-40f, 60f);
        // Anchors and offsets are enough to fix the edges. In the first order the pivot comes
        // after both, so setting it must leave the edges where they are.
        foreach (string part in order.Split(' '))
        {
            switch (part)
            {
                case "position":
                    _rectangle.AnchoredPosition = stored.AnchoredPosition;
                    break;
                case "anchors":
                    _rectangle.AnchorMax = stored.AnchorMax;
                    _rectangle.AnchorMin = stored.AnchorMin;
                    break;
                case "offsets":
                    _rectangle.OffsetMax = stored.OffsetMax;
                    _rectangle.OffsetMin = stored.OffsetMin;
                    break;
                case "pivot":
                    _rectangle.Pivot = stored.Pivot;
                    break;
                default:
                    _rectangle.SizeDelta = stored.SizeDelta;
                    break;
            }
        }

        AssertNear(stored.PointToWorld(new Vector3(stored.Rect.Min, 0f)), _rectangle.PointToWorld(new Vector3(_rectangle.Rect.Min, 0f)));
        AssertNear(stored.PointToWorld(new Vector3(stored.Rect.Max, 0f)), _rectangle.PointToWorld(new Vector3(_rectangle.Rect.Max, 0f)));
    }

    [Fact]
    public void Local_position_and_anchored_position_are_two_views_of_one_place()
    {
        _rectangle.AnchorMin = _rectangle.AnchorMax = new Vector2(0f, 1f);
        _rectangle.AnchoredPosition = new Vector2(10f, -20f);
        // The parent's top left corner is at (-400, 300), and (10, -20) is added to it. The next
        // check goes the other way: 100 + 400 = 500 and 100 - 300 = -200.
        AssertNear(new Vector3(-390f, 280f, 0f), _rectangle.LocalPosition);

        _rectangle.Position = new Vector3(100f, 100f, 0f);
        AssertNear(new Vector3(500f, -200f, 0f), new Vector3(_rectangle.AnchoredPosition, 0f));

        // A larger parent takes it along with its corner.
        _parent.Width = 1000f;
        // The corner has moved to x = -500 while the anchored position is still 500, so the local
        // x becomes 0.
        AssertNear(new Vector3(0f, 100f, 0f), _rectangle.LocalPosition);
    }

    [Fact]
    public void Sizes_follow_the_anchors_and_invalid_numbers_can_be_written_over()
    {
        // NaN spreads through every sum it enters, so Fill has to set the place anew and can't
        // adjust the old one.
        _rectangle.AnchoredPosition = new Vector2(float.NaN);
        _rectangle.Fill(10f);
        Assert.Equal(new Vector2(780f, 580f), _rectangle.Size);
        AssertNear(Vector3.Zero, _rectangle.LocalPosition);

        _rectangle.Width = 100f;
        _parent.Width = 900f;
        // Between stretched anchors a width is kept as a difference from the parent's: 100 - 800 =
        // -700, and then 900 - 700 = 200.
        Assert.Equal(200f, _rectangle.Width);
    }

    private static RectTransform Make(RectTransform? parent)
    {
        return (RectTransform)new Entity("Rectangle", parent?.Entity, withRectangle: true).Transform;
    }

    private static void AssertNear(Vector3 expected, Vector3 actual)
    {
        // A NaN in either vector fails as well, since NaN is not less than anything.
        Assert.True(Vector3.Distance(expected, actual) < 0.01f, $"{actual} should be {expected}");
    }
}
