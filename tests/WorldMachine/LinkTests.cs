/*
 * Clicks on a link in a text and checks both the address that the window was told to open and the
 * facts in the Board database. The constructor writes that database and a font, then makes the
 * world around a headless window which remembers the opened address. Each test lays out a canvas
 * with one text, and Click drives the mouse through whole frames.
 */
using System;
using System.IO;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Links in texts, which open addresses and tell the world that they were read.</summary>
public sealed class LinkTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestSaves _saves = new();
    private readonly HeadlessWindow _window = new();
    private readonly TestWorld _test;

    public LinkTests()
    {
        // These starting values, no and 3, are what the rows expect wherever a click must change
        // nothing.
        _content.Write("World machine databases/Board.facts", "facts\n    read: no\n    clicks: 3\n");
        _content.Write("Fonts/Roboto-Regular.ttf", File.ReadAllBytes(Path.Combine(Project.Root, "Content/Built/Fonts/Roboto-Regular.ttf")));
        _test = new TestWorld(_window);
        new Entity("Story").Add<PlayerQuestsHolder>();
    }

    /// <summary>
    /// A yes or no becomes yes and stays so at the second click, while a number grows by one each
    /// time, from 3 to 5. An identifier with three parts, without a database or without a fact
    /// changes nothing, yet the address still opens.
    /// </summary>
    [Theory]
    [InlineData("Board:read", 2, true, 3)]
    [InlineData("Board:clicks", 2, false, 5)]
    [InlineData("Board:clicks:twice", 1, false, 3)]
    [InlineData("Board", 1, false, 3)]
    [InlineData(":read", 1, false, 3)]
    public void A_click_opens_the_address_and_changes_the_fact(string identifier, int clicks, bool isRead, int count)
    {
        var canvas = new Entity("Canvas", withRectangle: true);
        canvas.Add<Canvas>();
        canvas.Add<Raycaster>();
        var text = new Entity("Text", canvas, withRectangle: true);
        ((RectTransform)text.Transform).SizeDelta = new Vector2(400f, 22f);
        text.Add<Text>().Content = $"<link=\"{identifier}\">https://example.org/</link>";
        text.Add<LinkClickChecker>();
        _test.Run();
        // The text is 400 wide around x 640, so it reaches from 440 to 840. The point at 830 is
        // inside its rectangle but behind the last letter, and the one at 460 is on the link.
        var beside = new Vector2(640f + 190f, 360f);
        Click(beside);
        Assert.Null(_window.OpenedAddress);

        for (int i = 0; i < clicks; i++)
        {
            Click(new Vector2(640f - 180f, 360f));
        }

        WorldMachineDatabase facts = PlayerQuestsHolder.Instance!.GetDatabase("Board")!;
        Assert.Equal(new Uri("https://example.org/"), _window.OpenedAddress);
        Assert.Equal((isRead, count), (((BoolDatabaseVariable)facts["read"]!).value, ((IntegerDatabaseVariable)facts["clicks"]!).value));
    }

    public void Dispose()
    {
        _test.Dispose();
        _saves.Dispose();
        _content.Dispose();
    }

    /// <summary>
    /// Press and release each get a frame of their own, so that the world sees the button go down
    /// and come up.
    /// </summary>
    private void Click(Vector2 point)
    {
        _test.World.Input.MoveMouse(point, Vector2.Zero);
        _test.World.Input.Press(Key.MouseLeft, down: true);
        _test.Run();
        _test.World.Input.Press(Key.MouseLeft, down: false);
        _test.Run();
    }
}
