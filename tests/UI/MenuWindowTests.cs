/*
 * Checks that windows take hold of the game once and let go of it fully: time for a panel, input
 * for the options, and a single showing for a hint. Each test builds its window in a fresh world
 * and runs it before looking at the outcome.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class MenuWindowTests : IDisposable
{
    private readonly TestSaves _saves = new();
    private readonly TestWorld _test = new();

    [Fact]
    public void A_panel_stops_the_game_until_it_is_hidden_even_if_it_was_shown_twice()
    {
        Panel panel = MakeWindow().Add<Panel>();
        // Half speed tells a restored value from a plain reset to 1. If the second Show remembered
        // the scale it finds, which is 0 by then, Hide would leave the game standing.
        Time.Scale = 0.5f;
        _test.Run();
        panel.Show();
        panel.Show();
        Assert.Equal(0f, Time.Scale);
        panel.Hide();
        Assert.Equal(0.5f, Time.Scale);
        Time.Scale = 1f;
    }

    [Fact]
    public void The_options_hold_one_input_lock_while_they_are_open()
    {
        Entity entity = MakeWindow();
        entity.Add<CanvasGroup>();
        OptionsWindow window = entity.Add<OptionsWindow>();
        _test.Run();
        Assert.False(window.isActive);

        // Enabled twice but disabled once: a lock that counted both calls would still hold the
        // input at the end.
        window.TryEnable();
        window.TryEnable();
        Assert.True(window.isActive && EventManager.Instance.IsInputFreezed);
        window.Disable();
        Assert.False(window.isActive || EventManager.Instance.IsInputFreezed);
    }

    [Fact]
    public void A_window_for_one_time_is_not_shown_again()
    {
        SingleTimeWindow first = Show(out CanvasGroup group);
        Assert.Equal(1f, group.Alpha);
        first.Hide();
        Show(out group);
        Assert.Equal(0f, group.Alpha);

        // Each call copies the hint anew under the same id, so having been shown must be
        // remembered outside the window itself. The template starts at alpha 0, hence 1 proves
        // that the window showed itself.
        SingleTimeWindow Show(out CanvasGroup group)
        {
            using var content = new TestContent();
            content.Write("Hint.object", """
                {
                  id: "hint",
                  components: [{ $type: "CanvasGroup", alpha: 0 }, { $type: "SingleTimeWindow", id: "hint", group: "#hint" }],
                }
                """);
            Entity window = Assets.Load<Entity>("Hint")!.Copy();
            _test.Run();
            group = window.Get<CanvasGroup>()!;
            return window.Get<SingleTimeWindow>()!;
        }
    }

    public void Dispose()
    {
        _test.Dispose();
        _saves.Dispose();
    }

    private static Entity MakeWindow()
    {
        var entity = new Entity("Window", withRectangle: true);
        entity.Add<Canvas>();
        return entity;
    }
}
