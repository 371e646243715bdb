using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Shows one of its hints, another one each time that it appears.</summary>
public sealed class HintDisplayer : Component
{
    [Authored] private Text? text;
    [Authored] private List<Hint> hints = new();

    /// <summary>Goes on with the hint of another one that does so, too: loading screens take over from each other.</summary>
    [Authored] private bool takesOver;

    private Hint? shown;
    private bool isForGamepad;

    protected override void OnEnabled()
    {
        // Fingers have no use for a hint about keys, unless it is the only one.
        List<Hint> useful = KeyMark.IsForFingers && hints.Count > 1
            ? hints.FindAll(static hint => hint.Gamepad.Length == 0) : hints;
        if (text != null && useful.Count > 0)
        {
            HintDisplayer? former = takesOver
                ? Objects.FindAll<HintDisplayer>().Find(other => other.takesOver && other != this) : null;
            shown = former.IfExists()?.shown ?? useful[Chance.Effects.Below(useful.Count)];
            Write();
        }
    }

    protected override void OnFrame()
    {
        if (isForGamepad != Entity.World.Input.IsPlayedByGamepad)
        {
            Write();
        }
    }

    private void Write()
    {
        if (shown is { } hint)
        {
            InputState input = Entity.World.Input;
            isForGamepad = input.IsPlayedByGamepad;
            text!.Content = hint.Gamepad.Length > 0 && isForGamepad
                ? string.Format(hint.OnGamepad, input.WriteGamepadSigns(hint.Gamepad)) : hint.Message;
        }
    }

    public sealed class Hint
    {
        public LocalizedStringBundle Message = new();

        /// <summary>If the message names keys or the mouse: the button or axis of "Input/Controls" instead.</summary>
        [UsesName("control")] public string Gamepad = "";

        /// <summary>The message with its sign, "{0}".</summary>
        public LocalizedStringBundle OnGamepad = new();
    }
}
