using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// The keypad as the door of a safe: as many drums as the code has digits roll to what is typed, and a wheel stands for "enter".
/// It shows whether the code was right before the lock hears of it. The keyboard types, too.
/// </summary>
public sealed class SafeDoor : Component
{
    private const float DigitHeight = 64f;
    private const float DrumWidth = 50f;
    private const float Stiffness = 420f;
    private const float Damping = 30f;

    /// <summary>Longer steps would have the drums swing without end.</summary>
    private const float LongestStep = 0.02f;

    private static readonly string[] s_digits = ["1", "2", "3", "4", "5", "6", "7", "8", "9", "0"];

    [Authored] private CodeLock codeLock = null!;
    [Authored] private MinigameTextField field = null!;

    /// <summary>Nothing can be typed while the wheel turns.</summary>
    [Authored] private CanvasGroup keys = null!;

    /// <summary>Strips of an empty place and the digits from 0 to 9.</summary>
    [Authored] private List<RectTransform> drums = new();
    [Authored] private RectTransform door = null!;
    [Authored] private RectTransform wheel = null!;

    /// <summary>The wheel once more, in ink: it turns, and its shadow stays below it.</summary>
    [Authored] private RectTransform wheelShadow = null!;

    /// <summary>Says what the wheel is for, and then what came of it.</summary>
    [Authored] private Text hint = null!;
    [Authored] private LocalizedStringBundle wrongText = new();
    [Authored] private Color wrongColor = Color.White;
    [Authored] private AudioSource sound = null!;
    [Authored] private AudioClip? press;
    [Authored] private AudioClip? erase;
    [Authored] private AudioClip? right;
    [Authored] private AudioClip? wrong;

    private float[] speeds = [];
    private int typed;
    private Vector2 doorPlace;
    private bool isTurning;

    /// <summary>The wheel. An empty display holds it.</summary>
    public void Turn()
    {
        if (!isTurning && field.Text.Length > 0)
        {
            isTurning = true;
            keys.Interactable = false;
            StartRoutine(codeLock.Fits ? TurnOpen() : StrikeBolt());
        }
    }

    protected override void OnStarted()
    {
        speeds = new float[drums.Count];
        doorPlace = door.AnchoredPosition;

        // The others leave a gap on either side.
        field.MaxCharacters = Math.Clamp(codeLock.Length, 1, drums.Count);
        for (int i = 0; i < drums.Count; i++)
        {
            var drum = (RectTransform)drums[i].Parent!;
            drum.Entity.SetActive(i < field.MaxCharacters);
            drum.AnchoredPosition += new Vector2((drums.Count - field.MaxCharacters) * DrumWidth / 2f, 0f);
        }
    }

    protected override void OnFrame()
    {
        if (!isTurning)
        {
            ReadKeyboard();
        }

        if (field.Text.Length != typed)
        {
            sound.PlayOnce(field.Text.Length > typed ? press : erase);
            typed = field.Text.Length;
        }

        float step = MathF.Min(Time.Frame, LongestStep);
        for (int i = 0; i < drums.Count; i++)
        {
            float goal = i < typed ? (field.Text[i] - '0' + 1) * DigitHeight : 0f, place = drums[i].AnchoredPosition.Y;
            speeds[i] += (((goal - place) * Stiffness) - (speeds[i] * Damping)) * step;
            drums[i].AnchoredPosition = new Vector2(0f, place + (speeds[i] * step));
        }
    }

    /// <summary>Enter turns the wheel, unless arrows have led to a key. Whoever types digits leaves that again.</summary>
    private void ReadKeyboard()
    {
        Focus focus = Entity.World.GetSystem<InterfaceSystem>().Focus;
        for (int i = 0; i < s_digits.Length; i++)
        {
            if (Input.WentDown(Key.Digit1 + i) || Input.WentDown(Key.Pad1 + i))
            {
                field.Add(s_digits[i]);
                if (focus.IsShown && focus.Current.IfExists() is { } marked)
                {
                    focus.StartAt(marked);
                }
            }
        }

        if (Input.WentDown(Key.Backspace))
        {
            field.Erase();
        }

        if (!focus.HasPressed && (Input.WentDown(Key.Return) || Input.WentDown(Key.PadEnter)))
        {
            Turn();
        }
    }

    private IEnumerator<Wait> TurnOpen()
    {
        const float Length = 0.5f;
        sound.PlayOnce(right);
        for (float time = 0f; time < Length; time += Time.Frame)
        {
            float share = time / Length;
            TurnWheel(270f * share * share * (3f - (2f * share)));
            yield return Wait.NextFrame;
        }

        codeLock.TryEnter();
    }

    /// <summary>The wheel comes back at once, and the door shakes.</summary>
    private IEnumerator<Wait> StrikeBolt()
    {
        const float Length = 0.3f, ReadingTime = 1.2f;
        sound.PlayOnce(wrong);
        (hint.Content, hint.Color) = (wrongText, wrongColor);
        for (float time = 0f; time < 2f * Length; time += Time.Frame)
        {
            TurnWheel(22f * MathF.Sin(MathF.Min(1f, time / Length) * MathF.PI));
            door.AnchoredPosition = doorPlace + new Vector2(4f * MathF.Sin(time * 75f) * MathF.Max(0f, 1f - (time * 3.5f)), 0f);
            yield return Wait.NextFrame;
        }

        yield return Wait.Seconds(ReadingTime);
        codeLock.TryEnter();
    }

    private void TurnWheel(float angle) => wheel.LocalEulerAngles = wheelShadow.LocalEulerAngles = new Vector3(0f, 0f, -angle);
}
