/*
 * Gives texts to WebAddress.Open with a HeadlessWindow for the desktop, and checks that its answer
 * and the address that reached the window agree: only http and https pass, not other schemes,
 * paths or bare names.
 */
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class WebAddressTests
{
    [Theory]
    [InlineData("https://example.com/page?a=1", true)]
    [InlineData("http://example.com", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/usr/bin/xterm", false)]
    [InlineData("example.com", false)]
    [InlineData("mailto:a@example.com", false)]
    [InlineData("", false)]
    public void Only_web_addresses_reach_the_desktop(string text, bool opens)
    {
        var window = new HeadlessWindow();
        using var test = new TestWorld(window);

        Assert.Equal((opens, opens), (WebAddress.Open(text), window.OpenedAddress is not null));
    }
}
