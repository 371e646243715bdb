using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.MiniGames;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Boxes behind every kind of lock, opened or not, before and after a save.</summary>
public sealed class LockTests : IDisposable
{
    private readonly BagFixture _bag = new();

    public void Dispose() => _bag.Dispose();

    [Theory]
    [InlineData("key", "CellarKey", true)]
    [InlineData("key", "GateCard", false)]
    [InlineData("key", "", false)]
    [InlineData("code", "8401", true)]
    [InlineData("code", "8402", false)]
    [InlineData("code", "840", false)]
    [InlineData("code", "given up", false)]
    [InlineData("random code", "as the note says", true)]
    [InlineData("random code", "999999", false)]
    [InlineData("pick", "on the worn place", true)]
    [InlineData("pick", "at rest", false)]
    [InlineData("pick", "given up", false)]
    public void A_lock_opens_for_what_it_should_and_is_saved_as_it_is(string kind, string trial, bool opens)
    {
        Box box = MakeBox(kind);
        if (kind == "key" && trial.Length > 0)
        {
            BagFixture.Carry(trial);
        }

        Time.Scale = 1f;
        box.OnUse(Player.Instance!);
        _bag.Test.Run(2);
        Assert.Equal(kind != "key", EventManager.Instance.IsInputFreezed);
        if (trial == "given up")
        {
            UIManager.Instance!.CloseAndOpenOptions();
        }
        else if (kind == "pick")
        {
            Pick(follows: opens);
        }
        else if (kind != "key")
        {
            Type(trial.StartsWith("as", StringComparison.Ordinal) ? ReadNote() : trial);
        }

        _bag.Test.Run(120);
        Assert.Equal((!opens, false, true), (box.Locked, EventManager.Instance.IsInputFreezed, UIManager.Instance!.IsVisible));
        EventManager.Instance.SaveGame();
        Objects.DestroyNow(box.Entity);
        Assert.Equal(!opens, MakeBox(kind).Locked);
    }

    [Fact]
    public void Enter_presses_the_marked_key_of_a_safe_and_turns_its_wheel_after_digits()
    {
        Box box = MakeBox("code");
        box.OnUse(Player.Instance!);
        _bag.Test.Run(2);
        Press(Key.Down, Key.Return);
        _bag.Test.Run(120);
        MinigameTextField field = Objects.FindFirst<MinigameTextField>()!;
        Assert.Equal(1, field.Text.Length);

        Press(Key.Backspace, Key.Digit8, Key.Digit4, Key.Digit0, Key.Digit1, Key.Return);
        _bag.Test.Run(120);
        Assert.False(box.Locked);

        void Press(params ReadOnlySpan<Key> keys)
        {
            foreach (Key key in keys)
            {
                _bag.Test.World.Input.Click(key);
                _bag.Test.Run(2);
            }
        }
    }

    [Fact]
    public void A_key_has_one_code_without_a_nine()
    {
        var generator = Objects.FindFirst<CodesGenerator>()!;
        string code = generator.GetNumericCode("a", 6);
        Assert.Equal((6, code), (code.Length, generator.GetNumericCode("a", 4)));
        Assert.DoesNotContain('9', string.Concat(Enumerable.Range(0, 100).Select(i => generator.GetNumericCode($"{i}", 6))));
    }

    [Fact]
    public void A_note_is_read_page_by_page_and_one_without_text_holds_nobody()
    {
        Entity note = _bag.Place("""
            { template: "Props/Note", components: [{ $type: "NoteMinigameTextProvider",
              title: { en: "Hens" }, pages: [{ en: "One" }, { en: "Two" }] }] }
            """);
        _bag.Test.Run(1);
        note.Get<Interactables.InteractableObject>()!.OnUse(Player.Instance!);
        _bag.Test.Run(1);
        NoteMinigame game = Objects.FindFirst<NoteMinigame>()!;
        Button next = game.Entity.FindInChildren("Next page")!.Get<Button>()!;
        List<string> texts = game.Entity.GetAllInChildren<Text>().ConvertAll(text => text.Content);
        Assert.Contains("One", texts);
        next.Click();
        Assert.False(next.Interactable);
        Assert.Contains("Two", game.Entity.GetAllInChildren<Text>().ConvertAll(text => text.Content));
        game.CancelGame();
        _bag.Test.Run(2);

        Objects.DestroyNow(note.Get<NoteMinigameTextProvider>()!);
        note.Get<MiniGameController>()!.StartGame();
        _bag.Test.Run(2);
        Assert.False(EventManager.Instance.IsInputFreezed);
        Assert.Equal(["There are no note text provider on the minigame creator"], _bag.Test.TakeErrors());
    }

    private static string ReadNote()
    {
        Entity template = ObjectManager.Instance.GetTemplate(TestItems.PickUp("SafeNote"))!;
        return template.Get<IDescriptionStringProvider>()!.Value;
    }

    private void Type(string code)
    {
        SafeDoor safe = Objects.FindFirst<SafeDoor>()!;
        foreach (char digit in code)
        {
            safe.Entity.FindInChildren($"Key {digit}")!.Get<Button>()!.Click();
        }

        safe.Turn();
    }

    /// <summary>The worn place lies at the left of the ring.</summary>
    private void Pick(bool follows)
    {
        MineMiniGame game = Objects.FindFirst<MineMiniGame>()!;
        RectTransform ring = (RectTransform)game.Entity.FindInChildren("Ring")!.Transform;
        for (int i = 0; i < 1500 && game != null; i++)
        {
            (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(ring.LocalEulerAngles.Z + 180f));
            game.Knob.AnchoredPosition = follows ? 100f * new System.Numerics.Vector2(cos, sin) : default;
            _bag.Test.Run(1);
        }
    }

    private Box MakeBox(string kind)
    {
        string keeper = kind switch
        {
            "key" => $$"""{ $type: "Lock", key: "CellarKey" }""",
            "code" => """{ $type: "CodeHolder", code: "8401" }, """ + Game("Safe"),
            "random code" => """{ $type: "RandomCodeProvider", key: "farm safe" }, """ + Game("Safe"),
            _ => Game("BoxPicking"),
        };
        Entity box = _bag.Place($$"""
            { id: "box", components: [{ $type: "Box", id: "Mapping/CellarSafe", locked: true }, {{keeper}}] }
            """);
        _bag.Test.Run(2);
        return box.Get<Box>()!;

        static string Game(string name) => $$"""
            { $type: "MiniGameController", miniGamePrefab: "Interface/MiniGames/{{name}}",
              onSuccess: [{ target: "#box", call: "Box.Unlock" }] }
            """;
    }
}
