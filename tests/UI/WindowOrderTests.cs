/*
 * Opens the game's windows in every sequence of up to three different openers and checks that a
 * text describing the game is the same once they have ended. Four facts hand their own way of
 * ending to EndAll, which takes the sequences from Orders and runs them one after another in the
 * same world. Openers whose conditions are not met do nothing, so a sequence may open fewer
 * windows than it names. A fifth fact looks at the mouse cursor alone.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.MiniGames;
using Emberwold.WorldMachineDialogueSystem;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// All windows of the game, opened over one another in every order that the rules allow. Whatever ends them, the game is then as
/// it was before.
/// </summary>
public sealed class WindowOrderTests : IDisposable
{
    /// <summary>
    /// Ten openers give 10 + 10·9 + 10·9·8 = 820 sequences, and each of the four facts runs them
    /// all. A depth of 4 would add 5040 more. Repeat derives its limit from this number as well.
    /// </summary>
    private const int Depth = 3;

    private readonly BagFixture _bag = new(isWorkbench: true);
    private readonly NPC _ida = Assets.Load<Entity>("Characters/Ida")!.Copy().Get<NPC>()!;
    private readonly Dictionary<string, Action> _openers;

    public WindowOrderTests()
    {
        IconItem bandages = BagFixture.Carry("Bandage", 7);
        Entity safe = _bag.Place("""
            { components: [
              { $type: "Box", locked: true }, { $type: "CodeHolder", code: "1" },
              { $type: "MiniGameController", miniGamePrefab: "Interface/MiniGames/Safe" },
            ] }
            """);
        // A new window needs an entry here and has to be visible to FindOpen; otherwise Repeat may
        // stop while it is still open and Describe does not name it.
        _openers = new Dictionary<string, Action>
        {
            ["backpack"] = Hud.OnInventoryButtonClick,
            ["workbench"] = () => Use(_bag.Crate),
            ["safe"] = () => Use(safe.Get<Box>()!),
            ["talk"] = () => Use(_ida),
            ["trade"] = () => Trade(_bag.Trader),
            ["actions"] = () => Tap(bandages),
            ["how many"] = () => Ask(bandages),
            ["options"] = Hud.OpenOptions,
            ["palmtop"] = Objects.FindFirst<PaltopButton>()!.ShowPalmtop,
            ["binoculars"] = () => Hud.FPPlayer.Binoculars.TryStart(),
        };
    }

    private static UIManager Hud => UIManager.Instance!;

    private static MainDialogueWindow Talk => DialogueWindowsManager.Instance!.GetDialogueWindow<MainDialogueWindow>()!;

    private static bool IsAnyOpen => FindOpen().Any();

    [Fact]
    public void The_back_key_ends_them() => EndAll(() => Repeat(PressBack));

    [Fact]
    public void Their_buttons_end_them() => EndAll(() => Repeat(PressButton));

    [Fact]
    public void Death_ends_them()
    {
        // Unlike the back key, death comes once per sequence and has to end up to three windows at
        // one go.
        EndAll(() =>
        {
            Hud.FPPlayer.Dead.Start();
            _bag.Test.Run(2);
            DeadScreen screen = DeadScreen.Instance!;
            Assert.True(screen.isActive && !Input.IsCursorCaptured && !Hud.IsVisible);

            // Life is restored before EndAll compares, since the hidden HUD and the free cursor
            // asserted above belong to death and not to what the windows left behind.
            Hud.FPPlayer.Dead.Stop();
            screen.SetActive(false);
        });
    }

    [Fact]
    public void A_change_of_level_ends_them()
    {
        var target = new Transfer(new SceneReference("Levels/Quarry.scene"), Vector3.Zero, Quaternion.Identity);
        EndAll(() => EventManager.Instance.BeforeSceneChanged(target));
    }

    /// <summary>The key that frees the cursor is close to others, and nothing on the screen tells of it.</summary>
    [Fact]
    public void They_give_the_mouse_back_to_the_view()
    {
        _bag.Test.World.Input.Click(Key.Z);
        _bag.Test.Run(3);
        Assert.False(Input.IsCursorCaptured);

        // The first call opens the options and the second is there to close them, after which the
        // view must have the mouse again although Z had freed it.
        Hud.OpenOptions();
        _bag.Test.Run(2);
        Hud.OpenOptions();
        _bag.Test.Run(2);
        Assert.True(Input.IsCursorCaptured);

        // One that a finger has opened has a cursor, too.
        _bag.Test.World.Input.PutFinger(1, new Vector2(900f, 600f));
        // The finger is not lifted again in this test, so the cursor must be captured at the end
        // even while it is down.
        _bag.Test.Run(2);
        Hud.OnInventoryButtonClick();
        _bag.Test.Run(2);
        Assert.False(Input.IsCursorCaptured);
        Hud.OnInventoryButtonClick();
        _bag.Test.Run(2);
        Assert.True(Input.IsCursorCaptured);
    }

    public void Dispose() => _bag.Dispose();

    private static IEnumerable<string> FindOpen()
    {
        (string Name, bool IsOpen)[] others =
        [
            ("backpack", Inventory.Instance!.isActive), ("equipment", Equpment.Instance!.isActive),
            ("container", DropBag.Instance!.isActive), ("actions", Objects.FindFirst<ActionPopUp>()!.IsActive),
            ("small game", MiniGameScreen.IsAnyShown), ("talk", Talk.IsVisible), ("trade", Hud.ShopActive),
            ("palmtop", Palmtop.IsOpen), ("binoculars", Hud.FPPlayer.Binoculars.Active),
        ];
        // The flags above are read at the call, but this filter runs only when the result is
        // enumerated. Both callers use it up at once; a result kept for later could mix two
        // moments.
        return Objects.FindAll<BaseUIWindow>().Where(static window => window is { isActive: true } and not ItemPropertiesLine)
            .Select(static window => window.Entity.Name)
            .Concat(others.Where(static window => window.IsOpen).Select(static window => window.Name));
    }

    /// <summary>Looking at things takes free hands.</summary>
    private static void Use(InteractionObject thing)
    {
        // With the input locked or the hands busy nothing is used, and the sequence goes on
        // without this window.
        if (!EventManager.Instance.IsInputFreezed && Hud.FPPlayer.Interact.CanStart)
        {
            thing.OnUse(Player.Instance!);
        }
    }

    /// <summary>In the middle of a talk, or with somebody who has nothing to say.</summary>
    private static void Trade(NPC trader)
    {
        // After "talk" the trade begins through the button of that talk, and the trader passed in
        // is not used.
        if (Talk.IsVisible)
        {
            Talk.TradeButton.Click();
        }
        else
        {
            Use(trader);
        }
    }

    private static void PressBack()
    {
        // Repeat calls this only while something is open. If a talk is visible after the key, its
        // last answer is clicked in the same step.
        Hud.CloseAndOpenOptions();
        TakeLeave();
    }

    /// <summary>The last answer ends a talk.</summary>
    private static bool TakeLeave()
    {
        // Null when no talk is visible or it offers no answer; the result then tells PressButton
        // to look for another way out.
        Button? answer = Talk.IsVisible ? Talk.Entity.GetAllInChildren<Button>().FindLast(static button => button.Entity.Name == "Answer(Clone)") : null;
        answer?.Click();
        return answer is not null;
    }

    private static void Tap(IconItem icon)
    {
        // With the bag closed there is no icon to tap, so "actions" as the first of a sequence
        // opens nothing.
        if (Inventory.Instance!.isActive)
        {
            icon.OnPointerClick(new PointerEvent());
        }
    }

    private static void Ask(IconItem icon)
    {
        if (Inventory.Instance!.isActive)
        {
            Hud.ShowSelectWindow(icon, static (_, _) => { });
        }
    }

    /// <summary>The way out that the topmost window shows.</summary>
    private static void PressButton()
    {
        // A talk comes first and a small game second; each ends the step, so that one call presses
        // one button.
        if (TakeLeave())
        {
            return;
        }

        BaseUIWindow[] windows = Objects.FindAll<BaseUIWindow>().Where(static window => window.isActive).ToArray();
        if (MiniGameScreen.IsAnyShown)
        {
            Buttons.Click("Leave small game");
            return;
        }

        (Component owner, string button) = Palmtop.IsOpen ? ((Component)Palmtop.Instance!, "Close palmtop")
            : windows.OfType<OptionsWindow>().FirstOrDefault() is { } options ? (options, "Back")
            : windows.OfType<PopUpHowMany>().Any() ? (Hud, "Cancel moving")
            : Hud.FPPlayer.Binoculars.Active ? (Hud, "Binoculars button")
            : (Hud, "Back from items");
        // The first match in the chain above decides. With the backpack and "how many" open, one
        // step raises "Cancel moving" and the next "Back from items". A button that is not found
        // throws and so fails the test.
        owner.Entity.FindInChildren(button)!.Get<Button>()!.onClick.Raise();
    }

    private void Repeat(Action close)
    {
        // At most six attempts for three windows. The limit keeps a window that will not close
        // from looping forever; EndAll then reports it by name.
        for (int i = 0; i < 2 * Depth && IsAnyOpen; i++)
        {
            close();
            _bag.Test.Run(2);
        }
    }

    private void EndAll(Action end)
    {
        // A scale other than 1 shows whether windows bring back the former value: one that simply
        // set 1 would turn "time 0.5" into "time 1".
        Time.Scale = 0.5f;
        _bag.Test.Run(2);
        // Taken once for all sequences. Nothing is reset between them, so each must leave the game
        // just as the first one found it.
        string before = Describe();
        foreach (string[] order in Orders([]))
        {
            foreach (string window in order)
            {
                _openers[window]();
                _bag.Test.Run(2);
            }

            end();
            _bag.Test.Run(25); // the view widens slowly again
            string after = Describe();
            Assert.True(before == after, $"{string.Join(", ", order)}: {before} became {after}");
        }
    }

    private IEnumerable<string[]> Orders(string[] begun)
    {
        // Leaving out what has begun keeps a window from being named twice, which matters because
        // a second call of some openers closes again.
        foreach (string window in _openers.Keys.Except(begun))
        {
            string[] order = [.. begun, window];
            // Each sequence comes right before its own extensions, and each is a new array, so
            // those already handed out do not change.
            yield return order;
            if (order.Length < Depth)
            {
                foreach (string[] longer in Orders(order))
                {
                    yield return longer;
                }
            }
        }
    }

    private static string Describe()
    {
        Camera eyes = Player.Instance!.FPCamera.Camera;
        // The field of view is rounded to whole degrees, so a tiny rest of the slow widening does
        // not count as a difference.
        return $"time {Time.Scale}, input {(EventManager.Instance.IsInputFreezed ? "locked" : "free")}, "
            + $"cursor {(Input.IsCursorCaptured ? "captured" : "free")}, HUD {(Hud.IsVisible ? "shown" : "hidden")}, "
            + $"eyes {eyes.CullingMask.Bits} {eyes.FieldOfView:0}, open: {string.Join(' ', FindOpen())}";
    }
}
