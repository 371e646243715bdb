using System;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Localization;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The shipped main menu.</summary>
public sealed class MainMenuTests : IDisposable
{
    private readonly TestContent _content = new();
    private readonly TestSaves _saves = new();
    private readonly TestWorld _test = new();

    public MainMenuTests()
    {
        Assets.Open(ContentFolders.Find());
        LayerTable.ApplyProject();
        UpdateManager.Init();
        _test.World.Scenes.Load("MainMenu");
        _test.Run(3);
    }

    [Fact]
    public void Its_options_reach_the_window_the_picture_and_the_texts()
    {
        IWindow window = _test.World.Window;
        Drawing drawing = _test.World.GetSystem<Drawing>();
        Assert.Equal((true, 60, PictureEffects.All), (window.IsFullScreen, window.FrameRateTarget, drawing.Effects));

        Find<Toggle>("Aim for 60 frames a second").IsOn = false;
        Find<Toggle>("Glow").IsOn = false;
        Find<Toggle>("Shadows").IsOn = false;
        Find<Toggle>("Anti-aliasing").IsOn = false;
        Assert.Equal((30, PictureEffects.Vignette), (window.FrameRateTarget, drawing.Effects));
        Assert.False(Find<Light>("Sun").Shadows || Find<Camera>("Camera").SmoothsEdges);

        LocalizationManager.CurrentLanguage = Language.Russian;
        Assert.Equal("Версия " + SystemInfo.ApplicationVersion, Find<Text>("Version").Content);
    }

    public void Dispose()
    {
        _test.Dispose();
        Layers.Clear();
        _saves.Dispose();
        _content.Dispose();
    }

    private static T Find<T>(string name)
        where T : Component
    {
        return Objects.FindAll<T>(includeInactive: true).First(found => found.Entity.Name == name);
    }
}
