/*
 * Builds small menus from inline object templates and checks what a chosen entry switches: text
 * colours, pages, pointer blocking and the place of a marker. Each test calls Make first, which
 * loads its template, keeps a copy in _menu and runs the world once. Find and Click then look
 * things up by name inside that copy, so they can't be used earlier. Whatever takes time, such as
 * the gliding marker, moves on only while _test.Run is called.
 */
using System;
using System.Globalization;
using System.IO;
using Emberwold.Engine;
using R3;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Widgets of which one entry is chosen at a time.</summary>
public sealed class MenuChoiceTests : IDisposable
{
    private readonly TestSaves _saves = new();
    private readonly TestWorld _test = new();
    private Entity _menu = null!;

    [Fact]
    public void A_side_menu_shows_what_belongs_to_the_chosen_line()
    {
        Make("""
            {
              rect: {}, components: [
                { $type: "Canvas" },
                { $type: "SideMenu", items: [
                  { Button: "#talks", ObjectToEnable: "#talksPage" },
                  { Button: "#news", Image: "#newsPlate", ObjectToEnable: "#newsPage" },
                ] },
              ],
              children: [
                { id: "talks", name: "Talks", rect: {}, components: [{ $type: "Text" }] },
                { id: "news", name: "News", rect: {}, components: [{ $type: "Text" }] },
                { id: "newsPlate", name: "News plate", rect: {}, components: [{ $type: "Image" }] },
                { id: "talksPage", name: "Talks page", rect: {} }, { id: "newsPage", name: "News page", rect: {} },
              ],
            }
            """);
        int clicks = 0;
        // Counts announcements apart from changes: the second click below chooses nothing new, yet
        // the count must reach 2.
        Objects.FindFirst<SideMenu>()!.OnAnyItemClick.Subscribe(_ => clicks++);
        Assert.Equal("1 0.37 True False", Describe());

        // The template gives the plate no Button, so the one that Click fetches has to be there by
        // the time Make has run the world.
        Click("News plate");
        Click("News plate");
        Assert.Equal(("0.37 1 False True", 2), (Describe(), clicks));

        // Invariant culture keeps "0.37" written with a point whatever the machine's language.
        string Describe() => string.Create(
            CultureInfo.InvariantCulture,
            $"{Find("Talks").Get<Text>()!.Color.A} {Find("News").Get<Text>()!.Color.A} "
            + $"{Find("Talks page").IsActive} {Find("News page").IsActive}");
    }

    [Fact]
    public void The_marker_glides_to_the_chosen_button_and_goes_with_it()
    {
        Make("""
            {
              id: "menu", rect: {}, components: [{ $type: "Canvas" }, { $type: "CanvasGroup" }],
              children: [
                { id: "load", name: "Load", rect: { anchoredPosition: [0, 100] }, components: [{ $type: "Button" },
                  { $type: "MenuButton", isDefault: true, group: "#menu", objectToEnable: "#saves", objectToDisable: "#title" }] },
                { name: "Quit", rect: { anchoredPosition: [0, -100] }, components: [{ $type: "Button" }, { $type: "MenuButton" }] },
                { name: "Marker", rect: {}, components: [{ $type: "MenuSelector" }] },
                { id: "title", name: "Title" }, { id: "saves", name: "Saves", active: false },
              ],
            }
            """);
        // Five steps after the click the marker must be under way: at least 1 away from both
        // buttons, so it has neither jumped nor stayed.
        Transform marker = Find("Marker").Transform;
        Click("Quit");
        _test.Run(5);
        Assert.InRange(marker.Position.Y, Find("Quit").Transform.Position.Y + 1f, Find("Load").Transform.Position.Y - 1f);

        CanvasGroup group = Objects.FindFirst<CanvasGroup>()!;
        Click("Load");
        // Straight after the click the group already lets the pointer through, while the page
        // opens only during the steps that follow.
        Assert.Equal((false, false), (group.BlocksPointer, Find("Saves").IsActive));
        _test.Run(30);
        Assert.Equal((true, true, false), (group.BlocksPointer, Find("Saves").IsActive, Find("Title").IsActive));
        Assert.Equal(Find("Load").Transform.Position, marker.Position);

        // The marker vanishes with its button, and the next click puts it on Quit at once: nothing
        // runs in between, so it can't have glided there.
        Find("Load").SetActive(false);
        Assert.False(marker.Entity.IsActive);
        Click("Quit");
        Assert.Equal((true, Find("Quit").Transform.Position), (marker.Entity.IsActive, marker.Position));
    }

    public void Dispose()
    {
        _test.Dispose();
        _saves.Dispose();
    }

    private Entity Find(string name) => _menu.FindInChildren(name)!;

    private void Click(string name) => Find(name).Get<Button>()!.Click();

    /// <summary>
    /// The temporary content is disposed on return, while the copy in _menu lives on. The font is
    /// read from the project's built content, so without that file both tests fail before their
    /// template is loaded.
    /// </summary>
    private void Make(string template)
    {
        using var content = new TestContent();
        content.Write("Menu.object", template);
        content.Write("Fonts/Roboto-Regular.ttf", File.ReadAllBytes(Path.Combine(Project.Root, "Content/Built/Fonts/Roboto-Regular.ttf")));
        _menu = Assets.Load<Entity>("Menu")!.Copy();
        _test.Run();
    }
}
