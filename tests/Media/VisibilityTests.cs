/*
 * Checks that a visibility listener is called once per change and not once per frame. Its callback
 * appends a word to one string while the camera turns away and back and the ball is switched off
 * and on, so a repeated, missing or misplaced call shows in the final comparison.
 */
using System;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A camera that looks along z, and a ball before it that can also be out of sight.</summary>
public sealed class VisibilityTests : IDisposable
{
    private readonly TestWorld _test = new();

    [Fact]
    public void Who_has_registered_hears_of_each_change_once()
    {
        UpdateManager.Init();
        var eye = new Entity("Eye");
        eye.Add<Camera>();
        eye.Add<OcclusionChecker>();
        var ball = new Entity("Ball");
        ball.Transform.Position = new Vector3(0f, 0f, 10f);
        string heard = "";
        OcclusionCheckListener listener = ball.Add<OcclusionCheckListener>();
        listener.OnVisibilityChanged.Add(isSeen => heard += isSeen ? "seen " : "gone ");
        _test.Run(3);
        eye.Transform.Rotation = Angles.ToRotation(0f, 180f, 0f);
        _test.Run(3);

        eye.Transform.Rotation = Quaternion.Identity;
        _test.Run(3);
        ball.SetActive(false);
        // The ball is already off when the camera turns away, and it comes back on unseen, so
        // these steps together add a single "gone".
        eye.Transform.Rotation = Angles.ToRotation(0f, 180f, 0f);
        _test.Run(3);
        ball.SetActive(true);
        _test.Run(3);

        Assert.Equal("seen gone seen gone ", heard);
    }

    public void Dispose() => _test.Dispose();
}
