/*
 * Checks the shipped HUD from both of its sides: what it shows when the player or the loader
 * reports something, and what it makes of fingers, mouse, keys and gamepad. The constructor brings
 * in the player and the ApplicationManager, runs two frames and keeps UIManager.Instance in _hud.
 * Display tests mostly call the delegates on _hud.FPPlayer or the loader directly, while input
 * tests feed the InputState of the world and let frames pass. Many tests read Time.Scale and the
 * input lock of EventManager together, because windows change both and have to give both back.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The HUD as the player has it, in an empty level.</summary>
public sealed class HudTests : IDisposable
{
    private readonly ShippedWorld _test = new();
    private readonly UIManager _hud;

    public HudTests()
    {
        // UIManager.Instance is read only after the player has been copied and two frames have
        // run; _hud holds that one HUD for the whole test.
        Assets.Load<Entity>("Player/Player")!.Copy();
        new Entity("Application").Add<ApplicationManager>();
        _test.Run(2);
        _hud = UIManager.Instance!;
    }

    /// <summary>
    /// The number is cut down, so 99.9 shows 99%, but whoever still lives has at least 1%. The bar
    /// is filled to the share of health plus 0.05: 99.9 gives 0.999 + 0.05 = 1.049, and 0.4 counts
    /// as 1 and gives 0.06. Values below zero count as zero.
    /// </summary>
    [Theory]
    [InlineData(100f, "100%", 1.05f)]
    [InlineData(99.9f, "99%", 1.049f)]
    [InlineData(0.4f, "1%", 0.06f)]
    [InlineData(0f, "0%", 0.05f)]
    [InlineData(-3f, "0%", 0.05f)]
    public void Health_shows_as_number_and_bar(float health, string number, float fill)
    {
        _hud.FPPlayer.HUDUpdateHpPercent!(health);

        StatusSliderText display = StatusSliderText.Find("Health")!;
        Assert.Equal(number, display.Text!.Content);
        Assert.Equal(fill, display.Back!.Material!.GetFloat("_FillAmount"), 3);
        // The pulse has a bar of the same kind, which must stay full when only the health changes.
        Assert.Equal(1.05f, StatusSliderText.Find("Pulse")!.Back!.Material!.GetFloat("_FillAmount"), 3);
    }

    /// <summary>
    /// The splash gets stronger in steps as health falls. The limits belong to the milder side: 80
    /// still gives 0.4 and 79.9 gives 0.6, 20 still gives 0.7 and 19.9 gives 0.8. The view of the
    /// dying joins in only in the last case.
    /// </summary>
    [Theory]
    [InlineData(80f, 0.4f, 0f)]
    [InlineData(79.9f, 0.6f, 0f)]
    [InlineData(20f, 0.7f, 0f)]
    [InlineData(19.9f, 0.8f, 0f)]
    [InlineData(0.5f, 1f, 1f)]
    public void A_hit_splashes_by_the_health_that_is_left(float health, float splash, float dying)
    {
        // Takes the place of the player's own health, so the splash sees exactly this value
        // without any real damage.
        _hud.FPPlayer.GetPlayerHpPercent = () => health;
        // Bleeding comes first, while nothing is shown yet: it must leave the circle and the arrow
        // dark although an attacker is given.
        Hit(DamageInfo.DamageType.Bleeding, Vector3.UnitX);
        Assert.Equal((0f, 0f), (Shown("Damage circle"), Shown("Damage arrow")));

        Hit(DamageInfo.DamageType.Bullet, Vector3.UnitX);

        Assert.Equal((splash, dying), (Shown("Damage circle"), Shown("Damage view")));
    }

    /// <summary>
    /// The place of the attacker is relative to the player, with z ahead and x to the right.
    /// Turning about Z goes anticlockwise on the screen, so an attacker on the right needs -90
    /// degrees.
    /// </summary>
    [Theory]
    [InlineData(0f, 5f, 0f)]
    [InlineData(5f, 0f, -90f)]
    [InlineData(-5f, 0f, 90f)]
    [InlineData(0f, -5f, 180f)]
    public void The_arrow_points_at_the_attacker(float x, float z, float turn)
    {
        Hit(DamageInfo.DamageType.Bullet, new Vector3(x, 0f, z));

        float angle = Find("Damage arrow").Transform.LocalEulerAngles.Z;
        // Compares the difference of the angles and not the angles themselves, because -90 may be
        // read back as 270.
        Assert.Equal(0f, Angles.Difference(angle, turn), 2);
        Assert.Equal(1f, Shown("Damage arrow"));
    }

    [Fact]
    public void What_goes_with_the_HUD_hears_of_each_change_once()
    {
        // The alpha of the lens records which event came last: 0.25 for hidden and 0.75 for shown.
        CanvasGroup lens = MakeLens();
        _test.Run();
        _hud.IsVisible = false;
        Assert.Equal((false, 0.25f), (_hud.IsVisible, lens.Alpha));

        // Sets a value that neither event writes. If hiding a hidden HUD raised the event again,
        // the alpha would fall back to 0.25.
        lens.Alpha = 1f;
        _hud.IsVisible = false;
        Assert.Equal(1f, lens.Alpha);
        _hud.IsVisible = true;
        Assert.Equal((true, 0.75f), (_hud.IsVisible, lens.Alpha));

        // Writes an entity whose listener is wired in content, with both events aimed at the lens
        // by its own id, and returns a copy of it. The temporary content is disposed on return,
        // when the copy has already been made.
        static CanvasGroup MakeLens()
        {
            using var content = new TestContent();
            content.Write("Lens.object", """
                {
                  id: "lens",
                  components: [
                    { $type: "CanvasGroup" },
                    { $type: "UIVisibilityStateListener",
                      onBecomeVisible: [{ target: "#lens", call: "CanvasGroup.Alpha", with: 0.75 }],
                      onBecomeInvisible: [{ target: "#lens", call: "CanvasGroup.Alpha", with: 0.25 }] },
                  ],
                }
                """);
            return Assets.Load<Entity>("Lens")!.Copy().Get<CanvasGroup>()!;
        }
    }

    [Fact]
    public void A_notice_shows_at_once_and_fades_although_the_game_stands_still()
    {
        // With the scale at zero the fading can finish only if it does not depend on game time.
        Time.Scale = 0f;
        FadeText notice = Objects.FindFirst<FadeText>()!;
        // The second round shows that a notice which has faded out returns at full strength, even
        // with the same text.
        for (int i = 0; i < 2; i++)
        {
            _hud.ShowText("Locked");
            Assert.Equal(("Locked", 1f), (notice.Content, notice.FadedAlpha));
            _test.Run(400);
            Assert.Equal(0f, notice.FadedAlpha);
        }
    }

    [Fact]
    public void The_prompt_names_what_can_be_used()
    {
        LookButton prompt = Objects.FindFirst<LookButton>()!;
        Button button = prompt.Entity.Get<Button>()!;
        Text name = prompt.Entity.GetInChildren<Text>()!;
        // Switching the text on is not enough to show the prompt while there is nothing to name.
        prompt.SetTextEnabled(true);
        Assert.False(prompt.isActive);

        prompt.SetText(new Entity("Lever").Add<Lever>());
        Assert.Equal((true, true, "Lever"), (prompt.isActive, button.Interactable, name.Content));

        // The binoculars hide the name for as long as they are in use, and it must come back
        // without another SetText.
        _hud.FPPlayer.Binoculars.Start();
        Assert.False(name.Entity.IsActive);
        _hud.FPPlayer.Binoculars.Stop();
        Assert.True(name.Entity.IsActive);

        // Null means that nothing is in reach: the prompt goes dark and can no longer be pressed.
        prompt.SetText(null);
        Assert.Equal((false, false, 0f), (prompt.isActive, button.Interactable, prompt.Entity.Get<CanvasGroup>()!.Alpha));
    }

    [Fact]
    public void The_loading_screen_covers_at_once_and_fades_from_the_new_level()
    {
        SceneLoadManager loader = SceneLoadManager.Instance;
        Entity screen = Objects.FindByName("Loading screen")!;
        Image progress = Objects.FindByName("Progress")!.Get<Image>()!;
        // Switches the HUD off and on first, so the events of the loader must reach it also after
        // it has been enabled anew.
        _hud.Entity.SetActive(false);
        _hud.Entity.SetActive(true);
        // Raises the events of the loader directly, so no level is loaded. No frame runs before
        // the assertion, as the screen has to cover at once.
        loader.OnChangeSplashScreenState!(true);
        loader.OnUpdateLoadingProgress!(0.6f);
        CanvasGroup group = screen.Get<CanvasGroup>()!;
        Assert.Equal((true, 1f, true, 0.6f), (_hud.IsSplashScreenActive, group.Alpha, group.BlocksPointer, progress.FillAmount));

        // Only the picture fades. The pointer is released and the progress emptied at once, so the
        // player is not held up by a screen that is on its way out.
        loader.OnChangeSplashScreenState!(false);
        Assert.Equal((false, false, 0f), (_hud.IsSplashScreenActive, group.BlocksPointer, progress.FillAmount));
        // After 10 frames the fade must be under way, and after 30 it must be over.
        _test.Run(10);
        Assert.InRange(group.Alpha, 0.1f, 0.9f);
        _test.Run(20);
        Assert.Equal(0f, group.Alpha);
    }

    [Fact]
    public void The_mouse_can_play_as_a_finger()
    {
        _hud.SimulateTouchWithMouse = true;
        _test.Run(2);
        InputState input = _test.World.Input;
        // The drag begins on the joystick and goes 85 pixels up, the same way as with a real
        // finger in the test below, and must give the same 0.9.
        Drag(new Vector2(150f, 160f), new Vector2(0f, 85f));
        Assert.Equal(0.9f, _hud.FPPlayer.InputMoveVector.Get().Y, 0.001f);

        // Releases the button first, so that the next drag is a new touch and does not go on with
        // the joystick.
        input.Press(Key.MouseLeft, down: false);
        _test.Run(2);
        float yaw = _hud.FPPlayer.Rotation.Get().Y;
        // A drag that begins away from the joystick turns the view and must not move the player.
        Drag(new Vector2(700f, 400f), new Vector2(100f, 0f));
        Assert.Equal(Vector2.Zero, _hud.FPPlayer.InputMoveVector.Get());
        Assert.InRange(_hud.FPPlayer.Rotation.Get().Y - yaw, 15f, 35f);

        // Leaves the button down, so the caller can read the input while the drag is held and has
        // to release it before another one.
        void Drag(Vector2 from, Vector2 way)
        {
            input.MoveMouse(from, Vector2.Zero);
            input.Press(Key.MouseLeft, down: true);
            _test.Run();
            input.MoveMouse(from + way, way);
            _test.Run(2);
        }
    }

    [Fact]
    public void Fingers_bring_their_controls_and_keys_take_them_away()
    {
        InputState input = _test.World.Input;
        // The first finger lands on an empty place and only brings the controls; the second one
        // then finds the joystick under it.
        input.PutFinger(1, new Vector2(700f, 400f));
        _test.Run(2);
        input.PutFinger(2, new Vector2(150f, 160f));
        _test.Run();
        input.MoveFinger(2, new Vector2(150f, 245f));
        _test.Run();
        Assert.Equal(0.9f, _hud.FPPlayer.InputMoveVector.Get().Y, 0.001f);
        // FingerIDs holds what each finger has hold of. Finger 2 must have the joystick and
        // nothing else.
        Assert.IsType<UITouchController>(Assert.Single(_hud.FingerIDs[2]));

        // The joystick goes while the finger is on it, and with it the run.
        _hud.FPPlayer.Run.Start();
        // Both fingers are still down when the key is pressed. The movement must come from the key
        // alone, and no control may keep a finger.
        input.Press(Key.D, down: true);
        _test.Run(2);
        Assert.Equal((Vector2.UnitX, false), (_hud.FPPlayer.InputMoveVector.Get(), _hud.FPPlayer.Run.Active));
        Assert.Empty(_hud.FingerIDs);

        input.Press(Key.D, down: false);
        input.MoveFinger(1, default, TouchPhase.Ended);
        input.MoveFinger(2, default, TouchPhase.Ended);
        // A new finger brings the controls back. The joystick must return at rest and not with the
        // push it had when it was taken away.
        input.PutFinger(3, new Vector2(315f, 174f));
        _test.Run(3);
        Assert.Equal(Vector2.Zero, _hud.FPPlayer.InputMoveVector.Get());
    }

    [Fact]
    public void One_tap_crouches_and_the_next_stands_up()
    {
        InputState input = _test.World.Input;
        // The first tap only brings the touch controls, so that the crouch button is there for the
        // taps in the loop.
        input.PutFinger(1, new Vector2(700f, 400f));
        _test.Run();
        input.MoveFinger(1, default, TouchPhase.Ended);
        _test.Run(2);
        // The same tap is made twice, with the expected state after each: down, then up. The 60
        // frames between them keep the two taps apart.
        foreach (bool crouches in (bool[])[true, false])
        {
            input.PutFinger(1, new Vector2(315f, 174f));
            _test.Run();
            input.MoveFinger(1, new Vector2(315f, 174f), TouchPhase.Ended);
            _test.Run(60);
            Assert.Equal(crouches, _hud.FPPlayer.Crouch.Active);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_back_key_leads_out_of_bed_before_it_opens_the_options_and_so_does_death(bool dies)
    {
        Assets.Load<Entity>("Interface/SleepPanel")!.Copy();
        _test.Run(3);
        Assert.True(EventManager.Instance.IsInputFreezed);
        // Both ways out must close the panel and give back its lock on the input.
        if (dies)
        {
            _hud.FPPlayer.Dead.Start();
        }
        else
        {
            _hud.CloseAndOpenOptions();
        }

        _test.Run(3);
        // The options freeze the input as well, so a free input also shows that the back key did
        // not open them in the same step.
        Assert.False(EventManager.Instance.IsInputFreezed);
        Assert.Null(Objects.FindFirst<SleepPanel>());
    }

    [Fact]
    public void The_back_key_stops_the_game_for_the_options_and_gives_all_back()
    {
        // Half speed and not 1, so that giving back the former scale can be told from setting it
        // to normal.
        Time.Scale = 0.5f;
        _hud.CloseAndOpenOptions();
        Assert.Equal((0f, true), (Time.Scale, EventManager.Instance.IsInputFreezed));

        _hud.CloseAndOpenOptions();
        Assert.Equal((0.5f, false), (Time.Scale, EventManager.Instance.IsInputFreezed));

        // While somebody else holds the input, the back key must not open the options. Had they
        // opened, the scale would be 0 at the end and not 0.5.
        EventManager.Instance.LockInput(this);
        _hud.CloseAndOpenOptions();
        EventManager.Instance.UnlockInput(this);
        Assert.Equal(0.5f, Time.Scale);
    }

    /// <summary>They hide the middle of the HUD. Poison goes on in him, and fire is over once he is out of it.</summary>
    [Theory]
    [InlineData(DamageInfo.DamageType.Chemical, 1f)]
    [InlineData(DamageInfo.DamageType.Heat, 0f)]
    public void What_hurts_the_player_is_named_also_after_the_options(DamageInfo.DamageType type, float alphaAfterTwoSeconds)
    {
        // Opens and closes the options before the damage, so the warning has to work on a HUD that
        // has been hidden and shown again.
        _hud.CloseAndOpenOptions();
        _test.Run();
        _hud.CloseAndOpenOptions();
        Player.Instance!.DamageHandler.Damage(new DamageInfo(1f, null, type));
        CanvasGroup warning = Objects.FindFirst<DamageIndicationZone>()!.Entity.Get<CanvasGroup>()!;
        // Ten frames of 0.1 seconds are one second, in which both kinds are still shown. The next
        // ten make it two, and there they part.
        _test.Run(10, 0.1f);
        Assert.Equal(1f, warning.Alpha);

        _test.Run(10, 0.1f);
        Assert.Equal(alphaAfterTwoSeconds, warning.Alpha);
    }

    [Fact]
    public void A_slot_names_the_key_or_the_buttons_of_what_was_used_last()
    {
        Text mark = _hud.Entity.FindInChildren("Slot 1")!.FindInChildren("Number")!.Get<Text>()!;
        // On the gamepad the slot is reached by two buttons together, so both signs are expected
        // with a plus between them.
        string buttons = $"{GamepadSigns.Write(Key.GamepadEast)}+{GamepadSigns.Write(Key.GamepadUp)}";
        // None of these keys belongs to the slot: only the kind of device counts. Coming back to W
        // shows that the sign changes in both directions.
        foreach ((Key used, string named) in new[] { (Key.W, "5"), (Key.GamepadLeftStick, buttons), (Key.W, "5") })
        {
            _test.World.Input.Click(used);
            _test.Run(2);
            Assert.Equal(named, mark.Content);
        }
    }

    /// <summary>The same press opens nothing.</summary>
    [Theory]
    [InlineData(Key.P)]
    [InlineData(Key.Escape)]
    [InlineData(Key.GamepadStart)]
    public void A_pause_is_seen_and_ended_by_key_or_by_its_button(Key key)
    {
        Entity window = _hud.Entity.FindInChildren("Pause")!;
        // The first round ends the pause by the key and the second by the button, which also shows
        // that it can be opened again after the key.
        for (int i = 0; i < 2; i++)
        {
            _test.World.Input.Click(Key.P);
            _test.Run(2);
            Assert.Equal((0f, true, false), (Time.Scale, window.IsActive, Input.IsCursorCaptured));

            if (i == 0)
            {
                _test.World.Input.Click(key);
            }
            else
            {
                Buttons.Click("Go on");
            }

            _test.Run(2);
            Assert.Equal((1f, false, true), (Time.Scale, window.IsActive, Input.IsCursorCaptured));
            Assert.False(EventManager.Instance.IsInputFreezed);
        }
    }

    /// <summary>Who was playing comes back to a pause; the backpack is open as before, and the time goes on.</summary>
    [Theory]
    [InlineData(Key.None, 0f)]
    [InlineData(Key.Tab, 1f)]
    public void Nothing_happens_to_the_player_while_another_window_has_the_focus(Key opened, float scale)
    {
        _test.World.Input.Click(opened);
        _test.Run(2);
        _test.World.Input.ChangeFocus(hasFocus: false);
        _test.Run();
        double left = Time.Now;
        _test.Run(50);
        // Compared without tolerance: not even one frame may count while the focus is away.
        Assert.Equal(left, Time.Now);

        _test.World.Input.ChangeFocus(hasFocus: true);
        // These 51 frames must bring one full second with the backpack open, and nothing at all
        // where the player comes back to a pause.
        _test.Run(51);
        Assert.Equal(scale, Time.Now - left, 0.001);
    }

    [Fact]
    public void Who_leaves_for_the_menu_leaves_nothing_behind()
    {
        // Leaves with the options open, so the scale is 0 and the input frozen at that moment, and
        // both have to be undone on the way to the menu.
        _hud.OpenOptions();
        _hud.ExitToMenu();
        _test.Run(2);

        Assert.Equal(("MainMenu", 1f, false), (_test.World.Scenes.Active.Name, Time.Scale, EventManager.Instance.IsInputFreezed));
        Assert.True(Player.Instance == null && UIManager.Instance == null);
    }

    [Fact]
    public void The_view_is_drawn_smaller_and_stretched()
    {
        RenderCanvas.ChangeResolution(0.5f);
        _test.Run(2);

        RenderTexture view = Player.Instance!.FPCamera.Camera.Target!;
        IWindow window = _test.World.Window;
        // The picture has half the width and height of the window, in whole pixels.
        Assert.Equal((window.Width / 2, window.Height / 2), (view.Width, view.Height));
        RawImage image = Objects.FindFirst<RenderCanvas>()!.Entity.GetInChildren<RawImage>()!;
        Assert.Same(view, image.Texture);

        // A minimised window has no use for it.
        _test.World.NotifyPause(true);
        // No frame runs in between: camera and image must let go of the texture as soon as the
        // pause is told.
        Assert.Equal((null, null), (Player.Instance.FPCamera.Camera.Target, image.Texture));
        _test.World.NotifyPause(false);
        _test.Run();
        // The same object has to come back, not a new one of equal size.
        Assert.Same(view, Player.Instance.FPCamera.Camera.Target);
    }

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// Single throws when there is no image of this name or more than one, so a changed HUD fails
    /// here and not with a wrong value.
    /// </summary>
    private static Image Find(string name)
    {
        return Objects.FindAll<SingleImage>().Single(image => image.ImageName == name).Back!;
    }

    /// <summary>
    /// Rounds to two places, so that several alphas can be compared exactly in one tuple.
    /// </summary>
    private static float Shown(string name) => MathF.Round(Find(name).FadedAlpha, 2);

    /// <summary>
    /// Takes the place of the attacker in the space of the player and turns it into a world
    /// position, so the result does not depend on where the player stands or looks. It calls the
    /// HUD delegate only, so the blow is shown without passing through the DamageHandler.
    /// </summary>
    private void Hit(DamageInfo.DamageType type, Vector3 from)
    {
        Transform player = _hud.FPPlayer.Transform;
        Entity attacker = new("Attacker");
        attacker.Transform.Position = player.PointToWorld(from);
        _hud.FPPlayer.HUDFlashDamage!(new DamageInfo(10f, attacker.Transform, type));
    }
}
