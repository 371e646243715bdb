using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// What the player does with keys, mouse, gamepads and fingers, as it stands in this frame. The window reports what happens;
/// a test does the same. Of what happens to one key between two frames each frame sees one change, so a quick click is first
/// down, then up, at any frame rate.
/// </summary>
public sealed partial class InputState
{
    private const int KeyCount = 544;
    private const int MostWaitingChanges = 3;

    private readonly bool[] _isPressed = new bool[KeyCount];
    private readonly byte[] _waitingChanges = new byte[KeyCount];
    private readonly bool[] _isHeld = new bool[KeyCount];
    private readonly bool[] _hasChanged = new bool[KeyCount];
    private List<TextStroke> _strokes = new();
    private List<TextStroke> _nextStrokes = new();
    private Vector2 _mousePosition;
    private Vector2? _clickPosition;
    private Vector2 _nextMouseDelta;
    private float _nextWheel;
    private bool _wantsCursor;
    private bool _isFocused = true;
    private bool _hasLostFocus;

    /// <summary>
    /// False while another window has taken the focus, and for one frame at least: a minimised window has no frames, so the focus
    /// may have gone and come back before the next. Where no window ever gets it, as on a screen without a window manager, nothing
    /// can take it either.
    /// </summary>
    public bool HasFocus { get; private set; } = true;

    /// <summary>Pixels from the lower left corner of the window. Of no use while the cursor is captured.</summary>
    public Vector2 MousePosition { get; private set; }

    /// <summary>What the mouse moved since the last frame in the desktop's units; up is positive.</summary>
    public Vector2 MouseDelta { get; private set; }

    /// <summary>Notches since the last frame; away from the player is positive.</summary>
    public float Wheel { get; private set; }

    /// <summary>
    /// Hides the cursor and keeps it in the window, so that the mouse can move without end. It reads false while another
    /// window has the focus; the capture comes back with it.
    /// </summary>
    public bool IsCursorCaptured
    {
        get => _wantsCursor && _isFocused;
        set => _wantsCursor = value;
    }

    /// <summary>
    /// True while a text field has the focus: only then texts are composed and <see cref="Strokes"/> filled, and keys that write
    /// do nothing else.
    /// </summary>
    public bool TakesText { get; set; }

    /// <summary>What was typed since the last frame.</summary>
    public IReadOnlyList<TextStroke> Strokes => _strokes;

    /// <summary>
    /// The keys of this frame belong to a text field, which may just have lost the focus by one of them. A gamepad writes nothing:
    /// its buttons do in a field what they do elsewhere.
    /// </summary>
    public bool IsTyping => (TakesText && !IsPlayedByGamepad) || _strokes.Count > 0;

    public bool IsHeld(Key key) => _isHeld[(int)key] && !(TakesText && Writes(key));

    public bool WentDown(Key key) => _hasChanged[(int)key] && IsHeld(key);

    public bool WentUp(Key key) => _hasChanged[(int)key] && !_isHeld[(int)key];

    internal void BeginFrame(float realSeconds)
    {
        HasFocus = _isFocused && !_hasLostFocus;
        _hasLostFocus = false;
        (HasLostGamepad, _hasLostGamepad) = (_hasLostGamepad, false);
        for (int i = 0; i < KeyCount; i++)
        {
            _hasChanged[i] = _waitingChanges[i] > 0;
            if (_hasChanged[i])
            {
                _waitingChanges[i]--;
                _isHeld[i] = !_isHeld[i];
            }
        }

        (_strokes, _nextStrokes) = (_nextStrokes, _strokes);
        _nextStrokes.Clear();
        MousePosition = _clickPosition ?? _mousePosition;
        MouseDelta = _nextMouseDelta;
        Wheel = _nextWheel;
        _clickPosition = null;
        _nextMouseDelta = Vector2.Zero;
        _nextWheel = 0f;
        NoteMouse(realSeconds);
        BeginTouches();
        BeginAxes(realSeconds);
    }

    /// <summary>A key or button went down or up; telling the same twice does nothing.</summary>
    internal void Press(Key key, bool down)
    {
        int i = (int)key;
        if (i <= 0 || i >= KeyCount || _isPressed[i] == down)
        {
            return;
        }

        _isPressed[i] = down;
        IsPlayedByTouch &= !down;
        _isFocused |= down; // whoever presses something here is here, also where nobody hands the focus back
        if (down && key >= Key.GamepadSouth)
        {
            NoteGamepad();
        }
        else if (down)
        {
            IsPlayedByGamepad = false;
        }

        // Where the frames can't keep up, a whole press is left out rather than the end of one.
        _waitingChanges[i] += (byte)(_waitingChanges[i] < MostWaitingChanges ? 1 : -1);
        if (key is >= Key.MouseLeft and <= Key.MouseForward)
        {
            // The frame must see the click where it happened, not where the mouse has gone since.
            _clickPosition ??= _mousePosition;
        }

        if (key == Key.MouseLeft && !down)
        {
            MoveFinger(MouseFinger, _mousePosition, TouchPhase.Ended);
        }
        else if (key == Key.MouseLeft && MouseActsAsFinger)
        {
            PutFinger(MouseFinger, _mousePosition);
        }
    }

    /// <summary>Presses and releases between two frames.</summary>
    internal void Click(Key key)
    {
        Press(key, down: true);
        Press(key, down: false);
    }

    internal void MoveMouse(Vector2 position, Vector2 delta)
    {
        _mousePosition = position;
        _nextMouseDelta += delta;
        MoveFinger(MouseFinger, position);
    }

    internal void TurnWheel(float notches) => _nextWheel += notches;

    internal void Type(string text, Key key = Key.None)
    {
        if (TakesText)
        {
            bool withCommand = IsPressed(Key.LeftControl, Key.RightControl) || IsPressed(Key.LeftCommand, Key.RightCommand);
            _nextStrokes.Add(new TextStroke(text, key, withCommand, IsPressed(Key.LeftShift, Key.RightShift)));
        }
    }

    /// <summary>Without the focus nothing is held: the window wouldn't hear it go up.</summary>
    internal void ChangeFocus(bool hasFocus)
    {
        _isFocused = hasFocus;
        _hasLostFocus |= !hasFocus;
        for (int i = 1; i < KeyCount && !hasFocus; i++)
        {
            Press((Key)i, down: false);
        }
    }

    private static bool Writes(Key key)
    {
        return key is (>= Key.A and <= Key.Slash and not (Key.Return or Key.Escape or Key.Tab))
            or (>= Key.PadDivide and <= Key.PadPeriod and not Key.PadEnter);
    }

    private bool IsPressed(Key left, Key right) => _isPressed[(int)left] || _isPressed[(int)right];
}
