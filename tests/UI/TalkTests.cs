using System;
using Emberwold.Engine;
using Emberwold.WorldMachineDialogueSystem;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What may become of a talk in the real game. Whatever takes the player away, he comes back to a game that runs.</summary>
public sealed class TalkTests : IDisposable
{
    private readonly PlayedGame _game = new();

    private static MainDialogueWindow Talk => DialogueWindowsManager.Instance!.GetDialogueWindow<MainDialogueWindow>()!;

    [Theory]
    [InlineData("trade save load")]
    [InlineData("save trade die load")]
    [InlineData("save trade back menu continue")]
    [InlineData("trade quarry")]
    public void A_talk_that_is_broken_off_leaves_nothing_behind(string course)
    {
        _game.Begin();
        Begin();
        foreach (string step in course.Split(' '))
        {
            Take(step);
            _game.Run(0.3f);
        }

        Assert.Equal(
            (1f, false, true, true, false),
            (Time.Scale, EventManager.Instance.IsInputFreezed, Input.IsCursorCaptured, UIManager.Instance!.IsVisible, Talk.IsVisible));
        if (World.Current.Scenes.Active.Name == "TestLevel1")
        {
            Begin();
        }
    }

    public void Dispose() => _game.Dispose();

    private void Take(string step)
    {
        switch (step)
        {
            case "trade":
                Talk.TradeButton.Click();
                Assert.True(UIManager.Instance!.ShopActive && !Talk.IsVisible);
                break;
            case "back":
                UIManager.Instance!.CloseAndOpenOptions();
                Assert.True(Talk.IsVisible && Time.Scale == 0f);
                break;
            case "save":
                ApplicationManager.Instance!.SaveGame(0);
                break;
            case "load":
                ApplicationManager.Instance!.RestartSaveLevel();
                _game.Arrive();
                break;
            case "die":
                UIManager.Instance!.FPPlayer.Dead.TryStart();
                break;
            case "menu":
                UIManager.Instance!.ExitToMenu();
                Assert.Equal("MainMenu", _game.Arrive());
                Assert.Equal((1f, false), (Time.Scale, EventManager.Instance.IsInputFreezed));
                break;
            case "continue":
                _game.Click("Continue");
                _game.Arrive();
                break;
            case "quarry":
                ApplicationManager.Instance!.ChangeLevel(new Transfer(new SceneReference("Levels/Quarry.scene"), "Road"));
                _game.Arrive();
                break;
        }
    }

    private void Begin()
    {
        NPC ida = NPC.GetNPC("Ida")!;
        ida.OnUse(Player.Instance!);
        _game.Run(0.5f);
        Assert.True(Talk.IsVisible && Time.Scale == 0f && !UIManager.Instance!.IsVisible);
    }
}
