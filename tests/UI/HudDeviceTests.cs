/*
 * Drives the handheld devices and the button editor through the calls and touches a player causes,
 * then reads the outcome from the entities on the screen. The constructor puts a player and an
 * ApplicationManager into the shipped world and runs two frames, after which UIManager.Instance
 * and Player.Instance are there for the tests. xUnit makes a new instance for each case, so each
 * gets a world of its own, which Dispose takes down. The tests act, let some frames pass with
 * _test.Run and only then assert, so the frame counts belong to what is tested.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.QuestSystem;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Watch, binoculars, palmtop and the editor for the buttons, with the shipped HUD in an empty level.</summary>
public sealed class HudDeviceTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    public HudDeviceTests()
    {
        Assets.Load<Entity>("Player/Player")!.Copy();
        new Entity("Application").Add<ApplicationManager>();
        _test.Run(2);
    }

    private static UIManager Hud => UIManager.Instance!;

    /// <summary>
    /// The time is a fraction of a day: 0.6 * 24 = 14.4 hours, which is 14:24. Minutes are cut and
    /// not rounded, since 0.4994 gives 11:59.1 and must not reach noon. Midnight stays 00:00 in the
    /// English form too, with AM.
    /// </summary>
    [Theory]
    [InlineData(0f, "00:00 AM", "00:00")]
    [InlineData(0.6f, "02:24 PM", "14:24")]
    [InlineData(0.4994f, "11:59 AM", "11:59")]
    [InlineData(0.5f, "12:00 PM", "12:00")]
    public void A_watch_tells_the_time_as_the_language_has_it(float time, string english, string russian)
    {
        Entity entity = new("Watch", withRectangle: true);
        Text text = entity.Add<Text>();
        new Entity("Clock").Add<TimeCounter>();
        Watch watch = entity.Add<Watch>();
        LocalizationManager.CurrentLanguage = Language.English;
        watch.SetTime(time);
        Assert.Equal(english, text.Content);
        LocalizationManager.CurrentLanguage = Language.Russian;
        watch.SetTime(time);
        Assert.Equal(russian, text.Content);
        // The language is static, so it is set back for whatever runs next.
        LocalizationManager.CurrentLanguage = Language.English;
    }

    /// <summary>
    /// A step moves the angle by 5 degrees, and one that would leave the range is dropped whole,
    /// not cut to the limit. So 7 goes to 2 and stays there, 6 stays 6 because 1 is too small, and
    /// 28 goes to 33 but not on to 38.
    /// </summary>
    [Theory]
    [InlineData(30f, 1, "25 20 15 10 5 5")]
    [InlineData(7f, 1, "2 2")]
    [InlineData(6f, 1, "6")]
    [InlineData(28f, -1, "33 33")]
    public void The_wheel_changes_how_near_the_binoculars_show_things(float start, int step, string angles)
    {
        Camera eyes = Player.Instance!.FPCamera.Camera;
        Hud.FPPlayer.Binoculars.TryStart();
        _test.Run(30);
        Assert.Equal(25f, eyes.FieldOfView, 0.01f);

        eyes.FieldOfView = start;
        // The expected text also sets the number of wheel steps, one for each angle in it. Select
        // is lazy, and string.Join runs the steps here, once and in order.
        string seen = string.Join(' ', angles.Split(' ').Select(_ =>
        {
            EventManager.Instance.UpdateZoom(step);
            _test.Run(2);
            return eyes.FieldOfView;
        }));
        Assert.Equal(angles, seen);

        // With the binoculars put away the wheel must have no effect, and the view returns to its
        // usual 60 degrees.
        Hud.FPPlayer.Binoculars.TryStop();
        EventManager.Instance.UpdateZoom(1);
        _test.Run(60);
        Assert.Equal(60f, eyes.FieldOfView, 0.01f);
    }

    /// <summary>
    /// A GlobalMapController in the level gives the palmtop another first page, makes the saves
    /// tile unusable and keeps the input frozen after the palmtop has closed.
    /// </summary>
    [Theory]
    [InlineData(false, "Home")]
    [InlineData(true, "Home on the map")]
    public void The_palmtop_steps_back_to_its_first_page_and_then_out(bool isMap, string home)
    {
        if (isMap)
        {
            new Entity("Map").Add<GlobalMapController>();
        }

        Objects.FindFirst<PaltopButton>()!.ShowPalmtop();
        _test.Run(3);
        Assert.Equal(home, ShownPages());
        CanvasGroup saves = Objects.FindByName("Saves tile")!.Get<CanvasGroup>()!;
        Assert.Equal(!isMap, saves.Interactable);

        // Raises the event itself and not a click, so the saves page opens also on the map, where
        // the tile is not interactable.
        saves.Entity.Get<Button>()!.onClick.Raise();
        _test.Run(10);
        Assert.Equal("Saves page", ShownPages());
        Hud.CloseAndOpenOptions();
        _test.Run(10);
        Assert.Equal(home, ShownPages());

        // On the first page the same call no longer steps back but closes the palmtop and brings
        // the HUD back.
        Hud.CloseAndOpenOptions();
        Assert.Equal((false, true, isMap), (Palmtop.IsOpen, Hud.IsVisible, EventManager.Instance.IsInputFreezed));

        // One that is closed, and still there, hears of nothing any more.
        EventManager.Instance.LockInput(this);
        Hud.FPPlayer.Dead.Start();
        Assert.True(EventManager.Instance.IsInputFreezed);
        EventManager.Instance.UnlockInput(this);
        _test.Run(200);
        // Inactive objects count too, so a palmtop that is only switched off would fail here.
        Assert.Null(Objects.FindFirst<Palmtop>(includeInactive: true));
    }

    /// <summary>The former one is still there for some seconds, with pages of its own.</summary>
    [Fact]
    public void A_palmtop_opened_again_at_once_describes_quests_and_teaches_skills()
    {
        PlayerQuestsHolder.Instance!.StartQuest(Assets.Load<QuestStateMachine>("_Emberwold/Quests/OneEar")!);
        StatStateHolder skills = StatStateHolder.Instance!;
        skills.AddStatPoints(100);
        int points = skills.StatsPoints;
        for (int i = 0; i < 3; i++)
        {
            Objects.FindFirst<PaltopButton>()!.ShowPalmtop(); // the second time it closes
            _test.Run(10);
        }

        Click("Quests tile", "Quest(Clone)");
        Assert.True(Palmtop.Instance!.Entity.GetInChildren<QuestDescriptionPanel>()!.IsVisible);

        // Keys and gamepad go on at the way back, and from there at the quest.
        Focus focus = _test.World.GetSystem<InterfaceSystem>().Focus;
        Assert.Equal("Back to the quests", focus.Current?.Entity.Name);
        Click("Back to the quests");
        Assert.Equal("Quest(Clone)", focus.Current?.Entity.Name);
        Click("Skills tab");
        // The focus is put on the skill before its panel opens, because closing the panel must
        // bring it back to that place.
        Find("Skill(Clone)").Focus();
        Click("Skill(Clone)", "Learn");
        Assert.True(skills.StatsPoints < points);
        Find("Close skill").Focus();
        Click("Close skill");
        Assert.Equal("Skill(Clone)", focus.Current?.Entity.Name);

        // Searches only under the current palmtop, as a search through the whole world could find
        // the button of the same name in the former one.
        Button Find(string button) => Palmtop.Instance!.Entity.FindInChildren(button)!.Get<Button>()!;

        // Waits ten frames after each click, so that the next name in the list can be a button
        // which the click before it has brought up.
        void Click(params ReadOnlySpan<string> buttons)
        {
            foreach (string button in buttons)
            {
                Find(button).Click();
                _test.Run(10);
            }
        }
    }

    [Fact]
    public void A_player_puts_the_buttons_where_he_wants_them()
    {
        InputState input = _test.World.Input;
        // A tap on an empty place brings the touch controls, so the buttons can be looked up after
        // it.
        Touch(new Vector2(700f, 400f), new Vector2(700f, 400f));
        RectTransform jump = Find("Jump"), run = Find("Run");
        Vector2 place = run.AnchoredPosition;
        Hud.OpenOptions();
        Buttons.Click("Buttons tab");
        Assert.False(Objects.FindFirst<OptionsWindow>()!.isActive);

        Vector2 from = ScreenPoint(jump);
        // The finger lands 10 and 5 pixels beside the pivot, yet the pivot ends exactly at 900,
        // 300: the button comes to the finger and keeps no offset.
        Touch(from + new Vector2(10f, 5f), new Vector2(900f, 300f));
        Touch(new Vector2(640f, 400f), new Vector2(300f, 300f)); // takes hold of nothing
        Assert.Equal((new Vector2(900f, 300f), place), (ScreenPoint(jump), run.AnchoredPosition));
        // Dragging the button in the editor must not make the player jump.
        Assert.False(Hud.FPPlayer.Jump.Active);

        Buttons.Click("Save buttons");
        // Moves the button away first, so that only the loaded position can bring it back to 900,
        // 300.
        jump.AnchoredPosition = Vector2.Zero;
        Objects.FindFirst<GameUI>()!.LoadButtonsPosition();
        Assert.Equal(new Vector2(900f, 300f), ScreenPoint(jump));
        // The call that opened the options also leaves the editor, and then time runs and the
        // input is free again.
        Hud.OpenOptions();
        Assert.Equal((1f, false), (Time.Scale, EventManager.Instance.IsInputFreezed));

        // Another finger comes and leaves later.
        void Touch(Vector2 start, Vector2 end)
        {
            // Finger 2 lands before finger 1 moves and lifts after it, so a drag has to follow the
            // id of the finger that began it and not the latest touch.
            input.PutFinger(1, start);
            _test.Run(2);
            input.PutFinger(2, new Vector2(640f, 500f));
            input.MoveFinger(1, end);
            _test.Run(2);
            input.MoveFinger(1, end, TouchPhase.Ended);
            _test.Run(2);
            input.MoveFinger(2, new Vector2(600f, 500f), TouchPhase.Ended);
            _test.Run(2);
        }
    }

    public void Dispose() => _test.Dispose();

    private static RectTransform Find(string name) => (RectTransform)Objects.FindByName(name)!.Transform;

    /// <summary>The place of its pivot in pixels.</summary>
    private static Vector2 ScreenPoint(RectTransform rectangle) => new(rectangle.Position.X, rectangle.Position.Y);

    /// <summary>
    /// Joins the names of all visible pages, so a former page that has not gone away shows up as a
    /// second name and fails the comparison.
    /// </summary>
    private static string ShownPages()
    {
        return string.Join(", ", Objects.FindAll<PalmtopPage>().Where(page => page.IsVisible).Select(page => page.Entity.Name));
    }
}
