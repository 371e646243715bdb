/*
 * Runs the shipped main menu with good, broken and missing files and checks that it stays usable.
 * Tests that need a save or broken settings write them first, and only then does Open load the
 * menu scene and run three frames. Find reaches its controls by name, also in windows that are
 * closed. Errors that a broken file causes are fetched with TakeErrors, and static state such as
 * the splash screen, the input lock and the loading flags is checked at the end, because it
 * outlives the scene.
 */
using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Localization;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The shipped main menu.</summary>
public sealed class MainMenuTests : IDisposable
{
    private readonly ShippedWorld _test = new();

    private static Terrain Terrain => Assets.Load<Terrain>("Terrain/Farm")!;

    [Fact]
    public void Its_options_reach_the_window_the_picture_and_the_texts()
    {
        Open();
        Find<Button>("Options").Click();
        IWindow window = _test.World.Window;
        Drawing drawing = _test.World.GetSystem<Drawing>();
        Assert.Equal((true, 60, PictureEffects.All), (window.IsFullScreen, window.FrameRateTarget, drawing.Effects));

        Find<Toggle>("Aim for 60 frames a second").IsOn = false;
        Find<Toggle>("Glow").IsOn = false;
        Find<Toggle>("Shadows").IsOn = false;
        Find<Toggle>("Anti-aliasing").IsOn = false;
        // Of the four switches, only the glow is one of the picture effects. The frame rate
        // belongs to the window, the shadows to the sun and the smoothing to the camera, so the
        // other effects must stay as they were.
        Assert.Equal((30, PictureEffects.All & ~PictureEffects.Glow), (window.FrameRateTarget, drawing.Effects));
        Camera camera = Find<Camera>("Camera");
        Assert.False(Find<Light>("Sun").Shadows || camera.SmoothsEdges);

        Find<Slider>("Draw distance of details").Value = 15f;
        Find<Button>("Surface detail 3").Click();
        Assert.Equal(15f, camera.LayerDistances[Terrain.GrassLayer]);
        // The surface detail replaces the whole set of effects and does not just take one away.
        Assert.Equal(PictureEffects.Textures | PictureEffects.Blends, drawing.Effects);

        LocalizationManager.CurrentLanguage = Language.Russian;
        Assert.Equal("Версия " + SystemInfo.ApplicationVersion, Find<Text>("Version").Content);
    }

    /// <summary>
    /// The contents go from nothing, over text that is no JSON and a type that does not exist, to a
    /// proper dictionary whose values have the wrong type, are null or are infinite.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("no settings at all")]
    [InlineData("""{"$type":"Dictionary[string,object]","Settings":{"$type":"SettingsOfTomorrow"}}""")]
    [InlineData("""
        {"$type":"Dictionary[string,object]","Settings":{"$type":"Dictionary[string,object]",
        "resolution":{"$type":"Setting[bool]","settingValue":true},"shadows":{"$type":"Setting[float]","settingValue":0.5},
        "glow":"on","target_for_60_fps":null,"decoration draw distance":{"$type":"Setting[float]","settingValue":"-Infinity"}}}
        """)]
    public void It_opens_whatever_the_settings_file_holds(string content)
    {
        // The settings file and the single preferences are spoiled together, before the restart
        // and before the menu opens.
        File.WriteAllText(PlayerSaveManager.SettingsPath + ".jss.enc", content);
        Preferences.SetText("ZTProjectCurrentLanguage", "elvish");
        Preferences.SetText("ZT_GraphicsQualityLevel", "-7");
        Preferences.SetText("ZT_EngineQualityGraphicsLevel", "1000");
        Preferences.SetText("ZT_ResolutionRatio", "NaN");
        TestSaves.Restart();
        Open();
        // Takes the errors without looking at them, as their number differs with the content.
        _test.TakeErrors();
        // What cannot be read falls back to its default: a render scale of 0.65, with shadows and
        // glow on.
        Assert.Equal(0.65f, Find<Slider>("Render scale").Value);
        Assert.True(Find<Toggle>("Shadows").IsOn && Find<Toggle>("Glow").IsOn);
        Assert.True(Find<Button>("New game").Reacts);
    }

    [Fact]
    public void A_load_that_fails_leads_back_to_it()
    {
        using var broken = new TestContent();
        broken.Write("Levels/Broken.scene", "{ entities: [ { nonsense: 1 } ] }");
        // Opens the assets anew with the folders in use and those found now, so that the broken
        // level can be loaded.
        Assets.Open([.. Assets.Folders, .. ContentFolders.Find()]);
        SaveIn("Broken");
        Open();
        Find<Button>("Continue").Click();
        _test.Run(2);
        Assert.True(SceneLoadManager.SplashScreenIsVisible);
        // Stops after 200 frames at the latest, so a screen that never goes away fails the
        // assertions below and does not hang the test.
        for (int i = 0; i < 200 && SceneLoadManager.SplashScreenIsVisible; i++)
        {
            _test.Run();
        }

        _test.Run(5);
        Assert.NotEmpty(_test.TakeErrors());
        Assert.Equal("MainMenu", _test.World.Scenes.Active.Name);
        // The menu must be ready for another try and say what happened, with no player left over
        // from the failed level.
        Assert.True(Find<Button>("New game").Reacts && Player.Instance == null && Find<Text>("Loading failed").Entity.IsActive);
        Assert.False(Input.IsCursorCaptured || EventManager.Instance.IsInputFreezed || AudioListener.IsPaused);
    }

    [Theory]
    [InlineData("text", true)]
    [InlineData("items", true)]
    [InlineData("level", true)]
    [InlineData("new game", true)]
    [InlineData("all", false)]
    public void Continue_plays_the_autosave_where_the_game_in_progress_is_lost(string lost, bool canPlay)
    {
        SaveIn("Quarry");
        // Copies the intact game into slot 0 before anything is spoiled, so the autosave is whole
        // in every case but the last.
        Assert.True(ApplicationManager.CloneTempSave(0));
        string text = PlayerSaveManager.SavePath + ".jss.enc";
        switch (lost)
        {
            case "text":
                // Changes a single letter, so the file keeps its length and form but is no longer
                // what was written.
                File.WriteAllText(text, File.ReadAllText(text).Replace("Quarry", "Quarrz", StringComparison.Ordinal));
                break;
            case "items":
                // The number -1 stands for the game in progress, and 0 below for the autosave.
                File.WriteAllText(ItemDatabase.GetDatabasePath(-1), "");
                break;
            case "level":
                // Writes a complete save that points to another level, over the game in progress
                // only.
                SaveIn("Atlantis");
                break;
            case "new game":
                ApplicationManager.ClearTemp();
                break;
            case "all":
                // Spoils one half of each save: the text of the game in progress and the items of
                // the autosave. Neither can be played then.
                File.WriteAllText(text, "{");
                File.WriteAllText(ItemDatabase.GetDatabasePath(0), "");
                break;
        }

        TestSaves.Restart();
        Open();
        Find<Button>("Continue").Click();
        _test.Run();
        _test.TakeErrors();

        Assert.Equal((canPlay, !canPlay), (MainMenuController.IsLeading, Find<Text>("Loading failed").Entity.IsActive));
        // After the fallback the current save holds the place from the autosave. Where nothing can
        // be played, no place may be left in it.
        Assert.Equal(canPlay ? "Quarry" : null, PlayerSaveManager.LoadSave<Transfer>("playerLocation")?.Scene.SceneName);

        // Destroys the menu in the middle of its work; the static loading flags must not stay set
        // for the next one.
        Objects.Destroy(Objects.FindFirst<MainMenuController>()!.Transform.Root.Entity);
        _test.Run();
        Assert.False(SceneLoadManager.Instance.LevelLoading || MainMenuController.InitialLoadingProcess);
    }

    public void Dispose() => _test.Dispose();

    /// <summary>
    /// Looks at inactive objects too, because many controls sit in windows that are not open, and
    /// takes the first of that name.
    /// </summary>
    private static T Find<T>(string name)
        where T : Component
    {
        return Objects.FindAll<T>(includeInactive: true).First(found => found.Entity.Name == name);
    }

    /// <summary>
    /// Writes both halves of a game in progress, the text with the place of the player and the item
    /// database, since one without the other does not count as a save.
    /// </summary>
    private static void SaveIn(string level)
    {
        var place = new SceneReference($"Content/Loadable/Levels/{level}.scene");
        PlayerSaveManager.AddSave("playerLocation", new Transfer(place, Vector3.Zero, Quaternion.Identity));
        PlayerSaveManager.WriteSave();
        ItemDatabase.WriteDatabaseToTemp(File.ReadAllBytes(ItemDatabase.DefaultDBPath));
    }

    /// <summary>
    /// Three frames let the scene load and its objects start before a test touches them.
    /// </summary>
    private void Open()
    {
        _test.World.Scenes.Load("MainMenu");
        _test.Run(3);
    }
}
