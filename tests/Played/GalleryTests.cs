/*
 * Works the controls of the Gallery scene one after another through RunningGame, then compares the
 * value that each reports. The button is judged by single pixels of a picture of the window
 * instead, which NameColor turns into names. All steps share one running game, so each starts from
 * what the step before left.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Every kind of control in the real window, worked by mouse and keyboard as a player does it.</summary>
public sealed class GalleryTests : IDisposable
{
    private readonly RunningGame _game = new("Gallery");

    [Fact]
    public void Real_clicks_and_keys_work_all_controls()
    {
        ControlReport button = _game.Find("Unload");
        Assert.Equal("stone", NameColor(button.X - 60f, button.Y));
        _game.MoveMouse((int)button.X, (int)button.Y);
        // The same point was "stone" before the mouse came; waiting is needed because the change
        // isn't immediate.
        WaitForColor("ridge", button.X - 60f, button.Y);
        Assert.Equal("ember", NameColor(button.X - 67f, button.Y));

        _game.ClickOn("Second toggle");
        Assert.Equal("True", _game.Find("Second toggle").Value);

        _game.ClickOn("First slider");
        Assert.Equal("0.5", _game.Find("First slider").Value);
        _game.Press("Right");
        Assert.Equal("0.55", _game.Find("First slider").Value);

        ControlReport language = _game.Find("Language");
        _game.ClickOn("Language");
        _game.MoveMouse((int)language.X, (int)language.Y - 100);
        _game.Click();
        Assert.Equal("Português", _game.Find("Language").Value);

        _game.ClickOn("Name field");
        _game.Press("ctrl+a");
        _game.Press("M");
        _game.Press("o");
        _game.Press("Return");
        Assert.Equal(("Mo", false), (_game.Find("Name field").Value, _game.Find("Name field").IsFocused));

        ControlReport saves = _game.Find("Saves");
        _game.MoveMouse((int)saves.X, (int)saves.Y);
        _game.Click(button: 5);
        Assert.True(float.Parse(_game.Find("Saves").Value, System.Globalization.CultureInfo.InvariantCulture) < 1f);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Colours fade into one another.</summary>
    private void WaitForColor(string color, float x, float y)
    {
        // Each check takes a new picture, so the names seen on the way are simply passed over.
        _game.WaitFor(_ => NameColor(x, y) == color);
    }

    /// <summary>The colour of the palette that the window shows at a point.</summary>
    private string NameColor(float x, float y)
    {
        Texture picture = _game.TakePicture();
        // Rows of the picture are stored from the bottom up, while y counts from the top. At 640
        // by 360, the point (10, 359) lies in row 0 and starts at byte 40, with four bytes to a
        // pixel.
        int at = (((picture.Height - 1 - (int)y) * picture.Width) + (int)x) * 4;
        string color = "#" + Convert.ToHexString(picture.Pixels.Slice(at, 3));
        // An unknown colour comes back as its hex text, so a failed assertion shows what was
        // there.
        return color switch
        {
            "#2B383D" => "stone",
            "#3D4D53" => "ridge",
            "#F0863E" => "ember",
            _ => color,
        };
    }
}
