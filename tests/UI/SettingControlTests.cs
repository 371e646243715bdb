/*
 * Opens the real options window in a world with the shipped content and checks that its controls,
 * the stored settings and the systems behind them agree. Most tests store a setting, call
 * OpenOptions and then read or move a control found by name; others go to the quality levels or
 * the camera directly. Settings are reached through SettingsController.Instance, so what a test
 * stores beforehand is what the window finds.
 */
using System;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.QualityManagment;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The options as players find them, worked without a window.</summary>
public sealed class SettingControlTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    /// <summary>
    /// The test world already exists here, since field initialisers run before the constructor's
    /// body.
    /// </summary>
    public SettingControlTests()
    {
        ResolutionChanger.Init();
    }

    private static Drawing Drawing => World.Current.GetSystem<Drawing>();

    [Fact]
    public void Controls_show_what_is_stored_and_store_what_is_set()
    {
        // Stored against its default of true, so a switch that is off can only have read the
        // stored value.
        SettingsController.Instance.GetSetting("shadows", true).Value = false;
        OpenOptions();
        Assert.False(Find<Toggle>("Shadows").IsOn);
        Assert.Equal(("0.65", ".65"), (Write(Drawing.RenderScale), FindNumber("Render scale")));

        Find<Toggle>("Shadows").IsOn = true;
        Find<Slider>("Render scale").Value = 0.5f;
        _test.Run();
        // Asked with the opposite default, so true must come from the control. The number beside a
        // slider drops its leading zero: 0.5 is shown as ".5".
        Assert.True(SettingsController.Instance.GetSetting("shadows", false).Value);
        Assert.Equal(("0.5", ".5"), (Write(Drawing.RenderScale), FindNumber("Render scale")));

        static string FindNumber(string slider) => Find<Slider>(slider).Entity.Parent!.FindInChildren("Number")!.Get<Text>()!.Content;
    }

    /// <summary>
    /// Half the volume is 20 * log10(0.5) = -6.02 decibels. Silence has no logarithm, so 0 ends at
    /// a floor of -144.
    /// </summary>
    [Theory]
    [InlineData(0f, -144f)]
    [InlineData(0.5f, -6.02f)]
    [InlineData(1f, 0f)]
    public void A_volume_reaches_the_mix_also_from_a_tab_that_was_never_opened(float volume, float decibels)
    {
        SettingsController.Instance.GetSetting("music volume", 1f).Value = volume;
        OpenOptions();
        Assert.True(Assets.Load<AudioMixer>("Sounds/Mixer")!.TryGetParameter("MusicVolume", out float fader));
        Assert.Equal(decibels, fader, 2);
    }

    [Fact]
    public void Quality_is_chosen_by_its_buttons_and_the_language_by_its_list()
    {
        OpenOptions();
        // The buttons are numbered from 1 and the levels from 0, so buttons 1 and 2 give levels 0
        // and 1.
        Find<Button>("Quality 1").Click();
        Find<Button>("Surface detail 2").Click();
        Assert.Equal((0, 1), (QualityManager.GraphicsQuality, QualityManager.GraphicsLevel));
        Assert.True(Drawing.Quality.detail < 1f);

        // The back key closes its list and nothing else.
        Dropdown language = Find<Dropdown>("Language");
        language.Focus();
        language.Open();
        Assert.True(WindowStack.GoBack());
        Assert.Equal((false, true), (language.IsOpen, language.IsFocused));

        // The title is read without running the world, so the texts must change during the
        // assignment itself.
        language.Value = 1;
        Assert.Equal("Настройки", Objects.FindByName("Title")!.Get<Text>()!.Content);
        Assert.Equal(Language.Russian, LocalizationManager.CurrentLanguage);
    }

    /// <summary>
    /// The two scales end differently: from 3000 to 8000 megabytes the graphics level still rises
    /// from 3 to 4, while the quality stays at 3.
    /// </summary>
    [Theory]
    [InlineData(512, 0, 0)]
    [InlineData(1024, 1, 1)]
    [InlineData(3000, 3, 3)]
    [InlineData(8000, 4, 3)]
    public void The_machine_decides_the_first_levels(int megabytes, int graphics, int quality)
    {
        Assert.Equal((graphics, quality), (QualityManager.GetGraphicsLevelFor(megabytes), QualityManager.GetQualityFor(megabytes)));
    }

    [Fact]
    public void A_level_switches_all_others_off_first_and_the_last_one_serves_beyond_the_list()
    {
        using var content = new TestContent();
        content.Write("Lamps.object", """
            {
              id: "root",
              components: [{ $type: "QualityChangeHandler", onQualityChanged: [
                { onChanged: [{ target: "#low", call: "Entity.SetActive" }] },
                { onChanged: [{ target: "#low", call: "Entity.SetActive" }, { target: "#high", call: "Entity.SetActive" }] },
              ] }],
              children: [{ id: "low", name: "Low" }, { id: "high", name: "High" }],
            }
            """);
        // Set before the copy is made, so the handler has to apply the present level when it
        // starts. High begins active and isn't named by the first entry; it goes dark only because
        // the targets of all entries are switched off first.
        QualityManager.GraphicsLevel = 0;
        Entity lamps = Assets.Load<Entity>("Lamps")!.Copy();
        Assert.Equal("Low", ListActive());
        // Level 4 lies beyond the two entries, so the last one is used and both lamps are lit.
        QualityManager.GraphicsLevel = 4;
        Assert.Equal("Low High", ListActive());

        string ListActive() => string.Join(' ', new[] { "Low", "High" }.Where(name => lamps.FindInChildren(name)!.IsActive));
    }

    [Fact]
    public void A_camera_draws_decorations_up_to_the_distance_that_is_set()
    {
        var entity = new Entity("Camera");
        Camera camera = entity.Add<Camera>();
        entity.Add<CameraSetuper>();
        _test.Run();
        Assert.Equal((20f, true), (camera.LayerDistances[16], camera.CullingMask.Contains(16)));
        // The camera must follow at once, as no step is run. A layer whose distance has become too
        // short is left out of the mask altogether.
        SettingsController.Instance.GetSetting("decoration draw distance", 1f).Value = 0.1f;
        Assert.False(camera.CullingMask.Contains(16));
    }

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// Searches the whole world, inactive entities included, because controls on unopened tabs are
    /// inactive. The first match by name wins, and First throws if there is none.
    /// </summary>
    private static T Find<T>(string name)
        where T : Component
    {
        return Objects.FindAll<T>(includeInactive: true).First(control => control.Entity.Name == name);
    }

    private static string Write(float number) => number.ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>
    /// The window needs a step to start before it can be enabled, and another for its controls to
    /// take up the stored values.
    /// </summary>
    private void OpenOptions()
    {
        var screen = new Entity("Screen", withRectangle: true);
        screen.Add<Canvas>();
        OptionsWindow window = Assets.Load<Entity>("Interface/OptionsWindow")!.Copy(screen).Get<OptionsWindow>()!;
        _test.Run();
        window.TryEnable();
        _test.Run();
    }
}
