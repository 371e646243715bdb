using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Names the key of something: the text here or below, or the button of the gamepad while that is used. A letter is that of an
/// English keyboard; on others the one at its place is shown. Who plays by fingers has neither, and doesn't see it.
/// </summary>
public sealed class KeyMark : Component
{
    /// <summary>The button or axis of "Input/Controls" that does the same. Without one, nothing is shown for a gamepad.</summary>
    [Authored, UsesName("control")] private string gamepad = "";

    private CanvasGroup view = null!;
    private LayoutElement place = null!;
    private Text label = null!;
    private string key = "";
    private string shownKey = "";
    private bool isGamepadShown;
    private bool isHidden;

    /// <summary>The player has no keys at hand.</summary>
    public static bool IsForFingers => World.Current.Input.IsPlayedByTouch || zt_Input.IsMouseAFinger;

    /// <summary>Names another key from now on.</summary>
    public void Name(string newKey, string newGamepad)
    {
        if (key != newKey || gamepad != newGamepad)
        {
            key = newKey;
            gamepad = newGamepad;
            Write();
        }
    }

    protected override void OnCreated()
    {
        view = Entity.Get<CanvasGroup>() ?? Entity.Add<CanvasGroup>();
        view.BlocksPointer = false;
        place = Entity.Get<LayoutElement>() ?? Entity.Add<LayoutElement>();
        label = Entity.GetInChildren<Text>(includeInactive: true)!;
        key = label.Content;
    }

    protected override void OnEnabled() => Follow();

    protected override void OnFrame() => Follow();

    private void Follow()
    {
        InputState input = Entity.World.Input;
        if (isGamepadShown != input.IsPlayedByGamepad || shownKey != FindPrinted())
        {
            isGamepadShown = input.IsPlayedByGamepad;
            Write();
        }

        bool isUseless = IsForFingers || (isGamepadShown && gamepad.Length == 0);
        if (isHidden != isUseless)
        {
            isHidden = isUseless;
            view.Alpha = isHidden ? 0f : 1f;
            place.IgnoresLayout = isHidden;
        }
    }

    private void Write()
    {
        shownKey = FindPrinted();
        label.Content = !isGamepadShown ? shownKey : gamepad.Length > 0 ? Entity.World.Input.WriteGamepadSigns(gamepad) : "";
    }

    /// <summary>Keys are found by their place, where other layouts print another letter. Digits stay where they are.</summary>
    private string FindPrinted()
    {
        return key is [>= 'A' and <= 'Z'] ? Entity.World.Window.NameKey(Key.A + (key[0] - 'A')) : key;
    }
}
