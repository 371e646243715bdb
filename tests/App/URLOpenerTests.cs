/*
 * Checks against a headless window that URLOpener opens an address only after a delay.
 */
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class URLOpenerTests
{
    [Fact]
    public void Opens_a_page_a_moment_later_also_while_the_game_stands_still()
    {
        var window = new HeadlessWindow();
        using var test = new TestWorld(window);
        URLOpener opener = new Entity("Link").Add<URLOpener>();
        Time.Scale = 0f;
        opener.OpenURL("https://example.com/");
        // Five frames are too few and ten more suffice, all at time scale zero, so the delay can't
        // run on scaled time.
        test.Run(5);
        Assert.Null(window.OpenedAddress);
        test.Run(10);
        Time.Scale = 1f;
        Assert.Equal("https://example.com/", window.OpenedAddress?.AbsoluteUri);
    }
}
