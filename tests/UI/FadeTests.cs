/*
 * Checks how the fade controller colours a view, both by its fade level and by the devices that
 * replace the colour. Each test has its own world, with a canvas and one image that carries the
 * controller.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class FadeTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly FadeController _fade;
    private readonly RawImage _view;

    public FadeTests()
    {
        UpdateManager.Init();
        var screen = new Entity("Screen", withRectangle: true);
        screen.Add<Canvas>();
        var view = new Entity("View", screen, withRectangle: true);
        _view = view.Add<RawImage>();
        _fade = view.Add<FadeController>();
        _test.Run();
    }

    [Fact]
    public void The_view_darkens_at_once_or_little_by_little_also_while_time_stands_still()
    {
        Time.Scale = 0f;
        // Levels are held between 0 and 1: 1.5 gives plain black, and the target of -1 below ends
        // at full brightness.
        _fade.FadeLevel = 1.5f;
        Assert.Equal(Color.Black, _view.Color);

        _fade.TargetFadeLevel = -1f;
        // Time stands still, so the view can brighten only by real time.
        _test.Run(50);
        Assert.InRange(_view.Color.R, 0.3f, 0.5f);
        _test.Run(2000);
        Assert.Equal(1f, _view.Color.G, 0.01f);
    }

    [Fact]
    public void The_device_that_was_switched_on_last_colours_the_view()
    {
        var first = new Goggles(Color.Red);
        var second = new Goggles(Color.Green);
        _fade.AddReplacer(first);
        _fade.AddReplacer(second);
        // Adding a device that is already there must not move it to the front; green stays.
        _fade.AddReplacer(first);
        _test.Run();
        Assert.Equal(Color.Green, _view.Color);

        _fade.RemoveReplacer(second);
        _test.Run();
        Assert.Equal(Color.Red, _view.Color);

        _fade.RemoveReplacer(first);
        _test.Run();
        // With no device left the view is white again.
        Assert.Equal(Color.White, _view.Color);
    }

    public void Dispose() => _test.Dispose();

    private sealed class Goggles(Color color) : IColorReplacer
    {
        public Color Color => color;
    }
}
