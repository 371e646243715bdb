/*
 * Plays talks in the real game and checks that they start, end and get interrupted without leaving
 * time stopped, input frozen or a window open. Begin speaks to Ida and waits until the talk is up;
 * Take carries out one named step, such as trading or dying, and the tests string these together.
 * While a talk is open Time.Scale is 0, yet _game.Run goes on driving the windows. Both windows
 * are looked up at every use, because loading and travelling may replace them.
 */
using System;
using System.Linq;
using System.Numerics;
using Emberwold.Collectibles;
using Emberwold.Engine;
using Emberwold.WorldMachineDialogueSystem;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What may become of a talk in the real game. Whatever takes the player away, he comes back to a game that runs.</summary>
public sealed class TalkTests : IDisposable
{
    private readonly PlayedGame _game = new();

    private static MainDialogueWindow Talk => DialogueWindowsManager.Instance!.GetDialogueWindow<MainDialogueWindow>()!;

    private static MessageWindow Messages => DialogueWindowsManager.Instance!.GetDialogueWindow<MessageWindow>()!;

    /// <summary>
    /// Each word is one step for Take, in this order. "save trade back menu continue", for
    /// instance, saves, trades, returns to the talk, leaves for the main menu and carries on from
    /// there.
    /// </summary>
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

        // In order: time runs, input is free, the mouse is captured, the game's interface is back
        // and the talk is gone.
        Assert.Equal(
            (1f, false, true, true, false),
            (Time.Scale, EventManager.Instance.IsInputFreezed, Input.IsCursorCaptured, UIManager.Instance!.IsVisible, Talk.IsVisible));
        if (World.Current.Scenes.Active.Name == "TestLevel1")
        {
            // A second talk proves that nothing of the first one stands in its way.
            Begin();
        }
    }

    [Fact]
    public void What_is_said_last_can_be_read_while_the_player_goes()
    {
        _game.Begin();
        // Ida's reply goes over to the message window, while the player's own answer must not
        // appear there.
        _game.TalkTo("Ida", "I have to go.");

        Text[] shown = [.. Messages.Entity.GetAllInChildren<Text>()];
        Assert.True(Messages.IsVisible);
        Assert.Contains(shown, text => text.Content.StartsWith("Everyone does.", StringComparison.Ordinal));
        Assert.DoesNotContain(shown, text => text.Content == "I have to go.");
        // Said again, the message replaces the earlier one: her name stands there once, not twice.
        _game.TalkTo("Ida", "I have to go.");
        Assert.Single(Messages.Entity.GetAllInChildren<Text>(), text => text.Content == "Ida");

        // Nobody can read it behind pictures or a page.
        ImagesDisplayer.Displayer!.Enable();
        // Eleven seconds behind the pictures must not use up the reading time, nor do the eleven
        // behind a page further on.
        _game.Run(11f);
        ImagesDisplayer.Displayer.Disable();
        _game.Run(1f);
        Assert.True(Messages.IsVisible);
        Objects.FindAll<Collectible>()[0].Show();
        _game.Run(11f);
        Assert.True(Collectible.HideShown());
        _game.Run(1f);
        Assert.True(Messages.IsVisible);

        // What he has read for most of its time only stays for a moment after them.
        _game.Run(6f);
        ImagesDisplayer.Displayer.Enable();
        _game.Run(1f);
        ImagesDisplayer.Displayer.Disable();
        _game.Run(2f);
        Assert.True(Messages.IsVisible);
        _game.Run(2f);
        Assert.False(Messages.IsVisible);

        _game.TalkTo("Ida", "I have to go.");
        _game.Run(6f);
        // Six seconds are too few for it to run out, so it is the journey that must clear it.
        _game.Travel("Quarry");
        Assert.DoesNotContain(Messages.Entity.GetAllInChildren<Text>(), static text => text.Content == "Ida");
    }

    /// <summary>Who is the warden can only be told by who says what.</summary>
    [Theory]
    [InlineData("Edda")]
    [InlineData("Kolb")]
    public void Two_who_share_a_talk_keep_their_lines_whichever_of_them_is_spoken_to(string person)
    {
        _game.Begin();
        // Each person is copied from the content instead of being sought in the level, so either
        // of them can be the one spoken to.
        Assets.Load<Entity>($"Characters/{person}")!.Copy().Get<NPC>()!.OnUse(Player.Instance!);
        _game.Run(2f);

        // Names and lines are both "Statement" texts, so the array shows who says what: each name
        // stands before its line, and the order must not depend on who was addressed.
        string[] said = [.. Talk.Entity.GetAllInChildren<Text>()
            .Where(static text => text.Entity.Name == "Statement").Select(static text => text.Content)];
        Assert.Equal(["Edda", "Keep back. My prisoner.", "Kolb", "My line. It was in my coat."], said);
    }

    [Fact]
    public void Enter_gives_the_answer_below_the_resting_mouse()
    {
        _game.Begin();
        Begin();
        Button answer = Talk.Entity.GetAllInChildren<Button>()
            .Find(static button => button.Entity.GetInChildren<Text>()!.Content == "I have to go.")!;
        // The mouse only rests on the answer and never clicks. As this answer ends the talk, a
        // closed window proves that Enter chose it.
        World.Current.Input.MoveMouse(answer.Center, Vector2.One);
        _game.Run(0.1f);
        _game.Hold(0.1f, Key.Return);
        Assert.False(Talk.IsVisible);
    }

    /// <summary>Answers make room for the next ones: what he reads mustn't jump meanwhile, nor can he answer twice.</summary>
    [Fact]
    public void What_was_said_only_moves_up_when_one_answers()
    {
        const string Question = "What do you sell?";
        _game.Begin();
        Begin();
        for (int i = 0; i < 6; i++)
        {
            // Fetched before the click, since afterwards the last statement would be the new one.
            Text last = Talk.Entity.GetAllInChildren<Text>().FindLast(static text => text.Entity.Name == "Statement")!;
            Button answer = Talk.Entity.GetAllInChildren<Button>()
                .Find(static button => button.Entity.GetInChildren<Text>()?.Content == Question)!;
            // Pressed twice in each of the six rounds, yet the question may appear only 6 times at
            // the end, not 12.
            answer.Click();
            answer.Click();
            // Twelve frames of a sixtieth, 0.2 seconds in all. Height grows upwards, so in each
            // frame the text may sink by less than 1 but rise freely.
            for (int frame = 0; frame < 12; frame++)
            {
                float height = last.Transform.Position.Y;
                _game.Run(1f / 60f);
                Assert.True(last.Transform.Position.Y > height - 1f, $"It went down by {height - last.Transform.Position.Y}.");
            }
        }

        Assert.Equal(6, Talk.Entity.GetAllInChildren<Text>().Count(
            static text => text is { Entity.Name: "Statement", Content: Question }));
    }

    /// <summary>What he has just bought or sold counts at once.</summary>
    [Fact]
    public void After_a_trade_one_may_answer_by_what_one_has_now()
    {
        const string Answer = "I found his notebook.";
        _game.Begin();
        Begin();
        Assert.DoesNotContain(Answer, GetAnswers());
        // Counted before the trade, so that the final count shows exactly one answer more and none
        // lost.
        int count = GetAnswers().Length;

        Take("trade");
        // Given while the shop covers the talk, so the answers have to be worked out anew on the
        // way back.
        PlayedGame.Give("Notebook");
        Take("back");
        _game.Run(0.3f);
        Assert.Contains(Answer, GetAnswers());
        Assert.Equal(count + 1, GetAnswers().Length);
    }

    /// <summary>Even nose to nose: somebody on his rounds may walk up to the player until they touch.</summary>
    [Theory]
    [InlineData(0.2f)]
    [InlineData(0.45f)]
    [InlineData(1.5f)]
    public void Whoever_one_talks_to_stands_still_beside_his_words(float apart)
    {
        _game.Begin();
        NPC ida = NPC.GetNPC("Ida")!;
        Vector3 place = ida.Transform.Position;
        // Puts the player beside Ida, slightly above her height, before the talk begins.
        Player.Instance!.FPController.SetPosition(place + new Vector3(apart, 0.05f, 0f));
        _game.Run(0.04f);
        Begin();
        // Gives the view time to turn. After that the angle may change by no more than 0.5 during
        // another 0.3 seconds.
        _game.Run(2f);

        FPCamera view = Player.Instance.FPCamera;
        Vector2 angle = view.Angle;
        Vector3 seen = view.Camera.WorldToScreen(ida.Entity.GetInParents<PersonFace>()!.Eyes);
        // Divided by the picture's size so that the limits hold at any resolution. On a picture
        // 1920 wide the face must lie between 288 and 768, left of the middle, and its depth must
        // exceed 0.4 even when the two begin 0.2 apart.
        var face = new Vector2(seen.X / view.Camera.Width, seen.Y / view.Camera.Height);
        _game.Run(0.3f);
        Assert.Equal(0f, Vector2.Distance(angle, view.Angle), 0.5f);
        Assert.True(face.X is > 0.15f and < 0.4f && face.Y is > 0.4f and < 0.75f && seen.Z > 0.4f, $"His face is at {face}.");
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Goes by the entity's name, so other buttons of the window, such as the one for trading, are
    /// left out unless their names begin with "Answer".
    /// </summary>
    private static string[] GetAnswers()
    {
        return [.. Talk.Entity.GetAllInChildren<Button>()
            .FindAll(static button => button.Entity.Name.StartsWith("Answer", StringComparison.Ordinal))
            .ConvertAll(static button => button.Entity.GetInChildren<Text>()!.Content)];
    }

    /// <summary>
    /// Checks at once what a step must bring about by itself; the caller lets time pass afterwards.
    /// A word without a case here does nothing.
    /// </summary>
    private void Take(string step)
    {
        switch (step)
        {
            case "trade":
                Talk.TradeButton.Click();
                Assert.True(UIManager.Instance!.ShopActive && !Talk.IsVisible);
                break;
            case "back":
                // Closing the shop leads back into the talk, so time must stand still again.
                UIManager.Instance!.CloseAndOpenOptions();
                Assert.True(Talk.IsVisible && Time.Scale == 0f);
                break;
            case "save":
                ApplicationManager.Instance!.SaveGame(0);
                break;
            case "load":
                ApplicationManager.Instance!.RestartSaveLevel();
                // Loading takes a while; the game has to arrive before the next step can use the
                // new scene.
                _game.Arrive();
                break;
            case "die":
                UIManager.Instance!.FPPlayer.Dead.TryStart();
                break;
            case "menu":
                UIManager.Instance!.ExitToMenu();
                Assert.Equal("MainMenu", _game.Arrive());
                // Checked already in the menu, because the talk had stopped time and a menu that
                // inherited this would stand still.
                Assert.Equal((1f, false), (Time.Scale, EventManager.Instance.IsInputFreezed));
                break;
            case "continue":
                _game.Click("Continue");
                _game.Arrive();
                break;
            case "quarry":
                _game.Travel("Quarry");
                break;
        }
    }

    private void Begin()
    {
        NPC ida = NPC.GetNPC("Ida")!;
        ida.OnUse(Player.Instance!);
        // Half a second for the window to appear. The game's own interface must be hidden by then,
        // which is why the tests look for its return afterwards.
        _game.Run(0.5f);
        Assert.True(Talk.IsVisible && Time.Scale == 0f && !UIManager.Instance!.IsVisible);
    }
}
