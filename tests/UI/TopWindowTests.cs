/*
 * Checks that a window opened on top of others takes all input for itself. The theory opens the
 * lower windows through the table of openers, records the state of the game as text, opens the top
 * one and then tries buttons, keys and at last Escape, comparing the text each time. Two facts add
 * a second death and a gamepad's answer. Every opener goes through Open, which clears the focus
 * and lets a second pass, so a text is only taken once things have settled.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Link;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// Each window that lies over others, over each one below which it can open. Neither mouse nor finger nor key does anything
/// behind it, and the back key closes it alone and leaves the focus where it was before.
/// </summary>
public sealed class TopWindowTests : IDisposable
{
    private readonly BagFixture _bag = new();
    private readonly Dictionary<string, Action> _openers;

    public TopWindowTests()
    {
        IconItem bandages = BagFixture.Carry("Bandage", 7);
        NPC ida = Assets.Load<Entity>("Characters/Ida")!.Copy().Get<NPC>()!;
        // Method groups such as the palmtop's bind their object here, in the constructor, so it
        // must exist by now. The lambdas look theirs up when called: "Trade" is sought only after
        // the talk has been opened.
        _openers = new Dictionary<string, Action>
        {
            ["backpack"] = Hud.OnInventoryButtonClick,
            ["card"] = () => bandages.OnPointerClick(new PointerEvent()),
            ["crate"] = () => _bag.Crate.OnUse(Player.Instance!),
            ["trade"] = () => _bag.Trader.OnUse(Player.Instance!),
            ["talk"] = () => ida.OnUse(Player.Instance!),
            ["death"] = () => Hud.FPPlayer.Dead.Start(),
            ["options"] = Hud.OpenOptions,
            ["palmtop"] = Objects.FindFirst<PaltopButton>()!.ShowPalmtop,
            ["trade by talk"] = () => Buttons.Click("Trade"),
            ["saves"] = () => Buttons.Click("Open saves"),
            ["saves of the dead"] = () => Buttons.Click("Load after death"),
            ["errors"] = () => Buttons.Click("Show errors"),
            ["leave?"] = () => Buttons.Click("Exit to main menu"),
            ["delete?"] = () => Ask("Delete"),
            ["how many"] = () => Hud.ShowSelectWindow(bandages, static (_, _) => { }),
            ["inspector"] = () => ItemInspector.Instance!.SetVisible(bandages.Item),
            ["too dear"] = EventManager.Instance.ShowNotEnoughMoneyMessage,
            ["sell for less?"] = () => EventManager.Instance.TryForceSell(static () => { }, 10f),
            ["way?"] = () => Assets.Load<Entity>("Interface/TravelQuestion")!.Copy().Get<ModalWindow>()!.OnCancel.Add(
                static () => Objects.Destroy(ModalWindow.Open!.Entity)),
        };
    }

    private static UIManager Hud => UIManager.Instance!;

    private Focus Focus => _bag.Test.World.GetSystem<InterfaceSystem>().Focus;

    /// <summary>
    /// The first argument lists what is already open, from the lowest up, the second what is laid
    /// over it. "options, saves" with "delete?" opens three windows, of which Escape may close only
    /// the last.
    /// </summary>
    [Theory]
    [InlineData("backpack", "how many")]
    [InlineData("backpack, card", "how many")]
    [InlineData("backpack, card", "inspector")]
    [InlineData("crate", "how many")]
    [InlineData("crate", "inspector")]
    [InlineData("trade", "how many")]
    [InlineData("trade", "inspector")]
    [InlineData("trade", "too dear")]
    [InlineData("trade", "sell for less?")]
    [InlineData("options", "saves")]
    [InlineData("options", "errors")]
    [InlineData("options", "leave?")]
    [InlineData("options, saves", "delete?")]
    [InlineData("palmtop", "delete?")]
    [InlineData("death", "saves of the dead")]
    [InlineData("death, saves of the dead", "delete?")]
    [InlineData("talk, trade by talk", "how many")]
    [InlineData("", "way?")]
    [InlineData("", "options")]
    [InlineData("", "palmtop")]
    public void It_has_the_players_attention_alone(string below, string top)
    {
        // An empty list must give no names at all. Without RemoveEmptyEntries it would give one
        // empty name, which the table of openers does not know.
        foreach (string window in below.Split(", ", StringSplitOptions.RemoveEmptyEntries))
        {
            Open(window);
        }

        string before = Describe();
        List<Control> behind = FindReachable();
        // With nothing below, no control gets the focus, and the last assertion then expects null.
        Control? former = below.Length > 0 ? behind.Find(static control => control.TakesFocus) : null;
        // Has to come after the lower windows, since Open clears the focus, and before the top
        // one, whose opener must find this control focused.
        Focus.Set(former);
        Open(top);
        string with = Describe();
        // An opener that did nothing would let all later comparisons pass, so the text has to
        // change first.
        Assert.NotEqual(before, with);
        // Only buttons that were in reach before and still are get clicked; those that the top
        // window brought along are left alone.
        foreach (Button button in FindReachable().Intersect(behind).OfType<Button>())
        {
            button.Click();
            _bag.Run(0.2f);
            Assert.True(with == Describe(), $"{button.Entity.Name}: {with} became {Describe()}");
        }

        // SkipLast cuts M from the list when the palmtop is on top, so M has to stay the last
        // entry.
        foreach (Key key in new[] { Key.Tab, Key.B, Key.Digit5, Key.F, Key.L, Key.M }.SkipLast(top == "palmtop" ? 1 : 0))
        {
            Press(key);
            Assert.True(with == Describe(), $"{key}: {with} became {Describe()}");
        }

        // The text from before still names the controls of the lower windows, so closing one
        // window too many fails as well.
        Press(Key.Escape);
        Assert.Equal(before, Describe());
        Assert.Same(former, Focus.Current);
    }

    [Fact]
    public void What_the_dead_have_opened_does_not_lie_over_their_next_death()
    {
        // The text of the first death is the measure for the second. Saves left open would add
        // their controls to it, as the inequality below shows.
        Open("death");
        string before = Describe();
        Open("saves of the dead");
        Assert.NotEqual(before, Describe());

        // A game from the cloud leads back to life.
        DeadScreen.Instance!.SetActive(false);
        Hud.FPPlayer.Dead.Stop();
        _bag.Run(1f);
        Open("death");
        Assert.Equal(before, Describe());
    }

    [Fact]
    public void A_gamepad_gives_the_marked_answer_once()
    {
        // The lock is held in the name of SceneLoadManager and is released under the same name
        // below.
        EventManager.Instance.LockInput(SceneLoadManager.Instance); // as the way does
        Open("way?");
        ModalWindow question = ModalWindow.Open!;
        var answers = new List<string>();
        // A press that counted twice or reached the other button as well would add a further name
        // to the two expected.
        foreach (Button button in new[] { question.NoButton, question.YesButton })
        {
            button.onClick.Add(() => answers.Add(button.Entity.Name));
            button.Focus();
            Press(Key.GamepadSouth);
        }

        EventManager.Instance.UnlockInput(SceneLoadManager.Instance);
        Assert.Equal(["No", "Yes"], answers);
    }

    public void Dispose() => _bag.Dispose();

    private static void Ask(string question)
    {
        // No test here means to have this callback run, hence it throws instead of doing nothing.
        ModalWindow.Ask(Assets.Load<Entity>("Interface/Questions/" + question), static () => throw new InvalidOperationException());
    }

    private static List<Control> FindReachable() => Objects.FindAll<Control>().FindAll(static control => control.Reacts && control.IsInReach);

    /// <summary>What can be used tells most about what is open.</summary>
    private static string Describe()
    {
        // Names are joined in the order in which they are found, so a changed order counts as a
        // change, too. The lamp is also sought among inactive objects, as it would otherwise be
        // null while switched off with its entity.
        return $"time {Time.Scale}, {(EventManager.Instance.IsInputFreezed ? "locked" : "free")}, "
            + $"HUD {(Hud.IsVisible ? "shown" : "hidden")}, lamp {Objects.FindFirst<FlashLight>(includeInactive: true)!.State}: "
            + string.Join(", ", FindReachable().Select(static control => control.Entity.Name));
    }

    private void Open(string window)
    {
        _openers[window]();
        Focus.Set(null); // a player would have clicked
        _bag.Run(1f);
    }

    private void Press(Key key)
    {
        _bag.Test.World.Input.Click(key);
        _bag.Run(1f);
    }
}
