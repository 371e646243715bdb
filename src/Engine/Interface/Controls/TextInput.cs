using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A line that players write in. It has the focus from a click or <see cref="Control.Focus"/> until Enter, Escape, a click
/// elsewhere or <see cref="Leave"/>; then editing ends, once, also when the listener empties or leaves the field itself.
/// </summary>
public sealed class TextInput : Control, IDrag
{
    private const float BlinkTime = 1f;

    public GameEvent<string> onChanged = new();
    public GameEvent<string> onEnded = new();

    [Authored] private string _text = "";

    /// <summary>0 for no limit.</summary>
    [Authored] private int _characterLimit;

    /// <summary>The label hangs on the left edge and doesn't wrap; it moves so that the caret is always to be seen.</summary>
    [Authored] private Text? _label;

    /// <summary>Shown while the field is empty.</summary>
    [Authored] private Graphic? _placeholder;

    /// <summary>Lies below the label's entity and is placed from its left edge.</summary>
    [Authored] private Graphic? _caret;

    /// <summary>Lies behind the label and hangs on the same edge.</summary>
    [Authored] private Graphic? _selection;

    /// <summary>Who leaves the field for nothing else, as by Enter, goes on at the first of these that reacts.</summary>
    [Authored] private List<Button> _next = new();

    private int _caretPlace;
    private int _anchor;
    private float _blink;

    public string Content
    {
        get => _text;
        set
        {
            value = Limit(value ?? "");
            if (_text == value)
            {
                return;
            }

            _text = value;

            // Whoever comes to it by keys writes on at its end.
            _caretPlace = IsFocused ? Math.Min(_caretPlace, value.Length) : value.Length;
            _anchor = IsFocused ? Math.Min(_anchor, value.Length) : value.Length;
            Show();
            onChanged.Raise(value);
        }
    }

    /// <summary>The marked part of the text.</summary>
    public string Selected => _text[SelectionStart..SelectionEnd];

    protected override bool IsInUse => IsFocused;

    private int SelectionStart => Math.Min(_caretPlace, _anchor);

    private int SelectionEnd => Math.Max(_caretPlace, _anchor);

    /// <summary>Gives the focus away.</summary>
    public void Leave()
    {
        if (IsFocused)
        {
            Interface.Focus.Set(null);
        }
    }

    public void SelectAll()
    {
        _anchor = 0;
        _caretPlace = _text.Length;
        Show();
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        MoveCaret(FindPlace(pointer.Position), keepsAnchor: false);
    }

    public void OnDrag(PointerEvent pointer) => MoveCaret(FindPlace(pointer.Position), keepsAnchor: true);

    /// <summary>They move the caret, which a gamepad's don't.</summary>
    protected internal override bool OnArrow(Vector2 direction) => direction.X != 0f && !Entity.World.Input.IsPlayedByGamepad;

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        _caretPlace = _anchor = _text.Length;
        Show();
    }

    protected internal override void OnFrame()
    {
        if (!Reacts)
        {
            // Its window may have been hidden, and the keys belong to play again.
            Leave();
        }

        if (!IsFocused)
        {
            return;
        }

        InputState input = Entity.World.Input;
        for (int i = 0; i < input.Strokes.Count && IsFocused; i++)
        {
            Take(input.Strokes[i]);
        }

        _blink += Time.RealFrame;
        if (_caret != null)
        {
            _caret!.ComponentEnabled = IsFocused && _blink % BlinkTime < BlinkTime * 0.5f;
        }
    }

    protected override void OnFocusChanged()
    {
        Entity.World.Input.TakesText = IsFocused;
        Show();
        if (!IsFocused)
        {
            onEnded.Raise(_text);
            if (Interface.Focus.Current == null)
            {
                _next.Find(static button => button.Entity.IsActive && button.Reacts).IfExists()?.InheritFocus();
            }
        }
    }

    private void Take(TextStroke stroke)
    {
        bool isCommand = stroke.WithCommand;
        bool marks = stroke.WithShift;
        IWindow window = Entity.World.Window;
        switch (stroke.Key)
        {
            case Key.None:
                Insert(stroke.Text);
                break;
            case Key.A when isCommand:
                SelectAll();
                break;
            case Key.C when isCommand && Selected.Length > 0:
                window.Clipboard = Selected;
                break;
            case Key.X when isCommand && Selected.Length > 0:
                window.Clipboard = Selected;
                Insert("");
                break;
            case Key.V when isCommand:
                Insert(window.Clipboard);
                break;
            case Key.Backspace:
                Delete(isCommand ? FindWord(-1) : _caretPlace - 1);
                break;
            case Key.Delete:
                Delete(isCommand ? FindWord(1) : _caretPlace + 1);
                break;
            case Key.Left:
                MoveCaret(isCommand ? FindWord(-1) : marks || Selected.Length == 0 ? _caretPlace - 1 : SelectionStart, marks);
                break;
            case Key.Right:
                MoveCaret(isCommand ? FindWord(1) : marks || Selected.Length == 0 ? _caretPlace + 1 : SelectionEnd, marks);
                break;
            case Key.Home:
                MoveCaret(0, marks);
                break;
            case Key.End:
                MoveCaret(_text.Length, marks);
                break;
            case Key.Return or Key.PadEnter or Key.Escape:
                Leave();
                break;
        }
    }

    /// <summary>Puts a text in the place of what is marked.</summary>
    private void Insert(string added)
    {
        int start = SelectionStart;
        string before = _text[..start];
        string after = _text[SelectionEnd..];
        added = added.ReplaceLineEndings(" ").Replace("\t", " ");
        if (_characterLimit > 0)
        {
            added = added[..Math.Clamp(_characterLimit - before.Length - after.Length, 0, added.Length)];
        }

        _caretPlace = _anchor = start + added.Length;
        Content = before + added + after;
        Show();
    }

    private void Delete(int to)
    {
        if (Selected.Length == 0)
        {
            _anchor = Math.Clamp(to, 0, _text.Length);
        }

        Insert("");
    }

    private void MoveCaret(int place, bool keepsAnchor)
    {
        _caretPlace = Math.Clamp(place, 0, _text.Length);
        _anchor = keepsAnchor ? _anchor : _caretPlace;
        _blink = 0f;
        Show();
    }

    /// <summary>The next end of a word in a direction.</summary>
    private int FindWord(int way)
    {
        int place = _caretPlace;
        int Next() => way < 0 ? place - 1 : place;
        while (Next() >= 0 && Next() < _text.Length && _text[Next()] == ' ')
        {
            place += way;
        }

        while (Next() >= 0 && Next() < _text.Length && _text[Next()] != ' ')
        {
            place += way;
        }

        return place;
    }

    private string Limit(string text) => _characterLimit > 0 && text.Length > _characterLimit ? text[.._characterLimit] : text;

    /// <summary>The gap between two letters that is nearest to a point of the screen.</summary>
    private int FindPlace(Vector2 screenPoint)
    {
        if (_label == null)
        {
            return _text.Length;
        }

        float x = _label!.Rectangle.ScreenToLocal(screenPoint).X - _label.Rectangle.Rect.X;
        ReadOnlySpan<TextLetter> letters = _label.Arrange().Letters;
        for (int i = 0; i < letters.Length; i++)
        {
            if (x < letters[i].X + (letters[i].Advance * 0.5f))
            {
                return i;
            }
        }

        return letters.Length;
    }

    private float GetX(int place)
    {
        ReadOnlySpan<TextLetter> letters = _label!.Arrange().Letters;
        return place == 0 || letters.Length == 0 ? 0f : letters[Math.Min(place, letters.Length) - 1] is var last ? last.X + last.Advance : 0f;
    }

    private void Show()
    {
        if (_label == null || !IsCreated)
        {
            return;
        }

        _label!.Content = _text;
        if (_placeholder != null)
        {
            _placeholder!.ComponentEnabled = _text.Length == 0;
        }

        float caret = GetX(_caretPlace);
        ScrollTo(caret);
        if (_caret != null)
        {
            _caret!.ComponentEnabled = IsFocused;
            _caret.Rectangle.AnchoredPosition = _caret.Rectangle.AnchoredPosition with { X = caret };
        }

        if (_selection != null)
        {
            float start = GetX(SelectionStart);
            _selection!.ComponentEnabled = IsFocused && SelectionStart < SelectionEnd;
            _selection.Rectangle.AnchoredPosition = new Vector2(_label.Rectangle.AnchoredPosition.X + start, 0f);
            _selection.Rectangle.Width = GetX(SelectionEnd) - start;
        }
    }

    private void ScrollTo(float caret)
    {
        RectTransform label = _label!.Rectangle;
        float room = label.Parent is RectTransform view ? view.Width - 2f : 0f;
        float x = label.AnchoredPosition.X;
        x = Math.Clamp(x, -caret, MathF.Max(-caret, room - caret));
        x = MathF.Min(0f, MathF.Max(x, room - MathF.Max(_label.PreferredWidth, caret)));
        label.AnchoredPosition = label.AnchoredPosition with { X = x };
    }
}
