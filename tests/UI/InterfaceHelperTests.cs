/*
 * Tests small interface and visibility helpers one at a time, each in a bare TestWorld made and
 * disposed inside the test, so no state is shared between them.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class InterfaceHelperTests
{
    [Fact]
    public void A_rectangle_without_valid_numbers_fills_its_parent()
    {
        using var test = new TestWorld();
        var parent = new Entity("Parent", withRectangle: true);
        ((RectTransform)parent.Transform).SizeDelta = new Vector2(320f, 180f);
        var child = new Entity("Child", parent);
        var rectangle = (RectTransform)child.Transform;
        // Position, size and scale are all invalid, and one frame with the NanRemover must mend
        // them together.
        rectangle.LocalPosition = new Vector3(float.NaN);
        rectangle.SizeDelta = new Vector2(float.NaN);
        rectangle.LocalScale = new Vector3(float.NaN);
        child.Add<NanRemover>();
        test.Run();

        Assert.Equal((new Vector2(320f, 180f), Vector3.Zero, Vector3.One), (rectangle.Size, rectangle.LocalPosition, rectangle.LocalScale));
    }

    [Fact]
    public void However_often_it_is_touched_it_comes_to_rest_at_its_size()
    {
        using var test = new TestWorld();
        TouchReactable touched = new Entity("Button").Add<TouchReactable>();
        // The game stands still, so the movement has to run without game time.
        Time.Scale = 0f;
        // Each touch comes while the button is still out of shape from the one before. It must not
        // take that shape for its resting size, or the size would drift with every touch.
        for (int i = 0; i < 3; i++)
        {
            touched.OnPointerDown(new PointerEvent());
            test.Run(7);
            Assert.NotEqual(Vector3.One, touched.Transform.LocalScale);
        }

        test.Run(26);
        Assert.Equal(Vector3.One, touched.Transform.LocalScale);
    }

    [Fact]
    public void Coming_into_view_and_going_out_of_it_is_told_once()
    {
        using var test = new TestWorld();
        var told = new List<string>();
        MeshRenderer shape = Shapes.Add(Shapes.MakeCube(), new Vector3(0f, 0f, 5f), Color.Red);
        VisibilityChangedListener listener = shape.Entity.Add<VisibilityChangedListener>();
        listener.OnObjectBecameVisible.Add(() => told.Add("seen"));
        listener.OnOblectBecameInvisible.Add(() => told.Add("gone"));
        Camera camera = Shapes.AddCamera(Vector3.Zero);
        test.Run(4);
        // Turns the camera round, so that the cube is behind it.
        camera.Transform.EulerAngles = new Vector3(0f, 180f, 0f);
        test.Run(4);
        camera.Transform.EulerAngles = Vector3.Zero;
        test.Run(4);
        // No frame follows: switching the object off has to tell "gone" at once.
        shape.Entity.SetActive(false);

        Assert.Equal(["seen", "gone", "seen", "gone"], told);
    }
}
