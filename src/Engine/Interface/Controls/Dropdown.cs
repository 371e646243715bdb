using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// One of several options. The list opens over everything else on the canvas; a press beside it closes it. It reports every
/// real change, also one made by code.
/// </summary>
public sealed class Dropdown : Control, IPointerClick
{
    private const int MostRowsShown = 8;
    private const float Gap = 2f;

    public GameEvent<int> onChanged = new();

    [Authored] private List<DropdownOption> _options = new();
    [Authored] private int _value;

    /// <summary>Shows the chosen option while the list is closed.</summary>
    [Authored] private Text? _label;
    [Authored] private Image? _picture;

    /// <summary>Inactive until it opens. It holds one row, which is copied for each option.</summary>
    [Authored] private RectTransform? _list;
    [Authored] private DropdownRow? _row;

    private readonly List<Entity> _rows = new();
    private Entity? _cover;
    private Transform? _listParent;

    /// <summary>The one whose list is open, or none.</summary>
    public static Dropdown? Opened { get => field is { IsOpen: true } ? field : null; private set; }

    public IReadOnlyList<DropdownOption> Options => _options;

    /// <summary>The place of the chosen option; below 0 none is.</summary>
    public int Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, -1, Math.Max(0, _options.Count - 1));
            if (_value != value)
            {
                _value = value;
                ShowValue();
                onChanged.Raise(value);
            }
        }
    }

    public bool IsOpen => _cover != null;

    /// <summary>Appends an option; the value stays.</summary>
    public void Add(string text, Sprite? picture = null)
    {
        _options.Add(new DropdownOption { text = text, picture = picture });
        ShowValue();
    }

    /// <summary>Takes all options away. The value goes back to the first one, without a report.</summary>
    public void Clear()
    {
        Close();
        _options.Clear();
        _value = 0;
        ShowValue();
    }

    public void Open()
    {
        if (IsOpen || !Reacts || _list == null || _row == null || _options.Count == 0)
        {
            return;
        }

        Opened = this;
        RectTransform list = _list!;
        Transform root = FindRoot();
        _cover = MakeCover(root);
        _listParent = list.Parent;
        list.SetParent(root);
        list.Entity.SetActive(true);
        for (int i = 0; i < _options.Count; i++)
        {
            Entity row = _row!.Entity.Copy(_row.Entity.Parent);
            row.SetActive(true);
            row.Get<DropdownRow>()!.Show(this, i, _options[i]);
            _rows.Add(row);
        }

        PlaceList(list, (RectTransform)root, _row!.Transform);
        Canvas.UpdateLayout();
        if (Interface.Focus.Current == this)
        {
            _rows[Math.Clamp(_value, 0, _rows.Count - 1)].Get<DropdownRow>()!.Focus();
        }
    }

    public void Close()
    {
        if (!IsOpen)
        {
            return;
        }

        Objects.Destroy(_cover);
        _cover = null;
        foreach (Entity row in _rows)
        {
            Objects.Destroy(row);
        }

        _rows.Clear();
        if (_list == null)
        {
            return;
        }

        if (IsEnding)
        {
            Objects.Destroy(_list!.Entity);
            return;
        }

        _list!.Entity.SetActive(false);
        _list.SetParent(_listParent);
    }

    public void OnPointerClick(PointerEvent pointer) => OnSubmit();

    internal static void Show(DropdownOption? option, Text? label, Image? picture)
    {
        if (label != null)
        {
            label!.Content = option?.text ?? "";
        }

        if (picture != null)
        {
            picture!.Sprite = option?.picture;
            picture.Entity.SetActive(picture.Sprite != null);
        }
    }

    internal void Choose(int index)
    {
        Close();
        InheritFocus();
        Value = index;
    }

    protected internal override void OnSubmit()
    {
        if (IsOpen)
        {
            Close();
        }
        else
        {
            Open();
        }
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        ShowValue();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Close();
    }

    /// <summary>A window that is hidden by its canvas group takes the list along, which lies outside it.</summary>
    protected internal override void OnFrame()
    {
        if (IsOpen && !Reacts)
        {
            Close();
        }
    }

    /// <summary>On the side of the control where the canvas has more room, so that it covers the middle and not the edge.</summary>
    private void PlaceList(RectTransform list, RectTransform root, Transform row)
    {
        var own = (RectTransform)Transform;
        float height = ((RectTransform)row).Height * Math.Min(_options.Count, MostRowsShown);
        Vector3 corner = root.PointToLocal(own.PointToWorld(new Vector3(own.Rect.Min, 0f)));
        bool isBelow = corner.Y - root.Rect.Y >= root.Rect.Max.Y - corner.Y - own.Height;
        list.AnchorMin = list.AnchorMax = new Vector2(0.5f);
        list.Pivot = Vector2.Zero;
        list.SizeDelta = new Vector2(own.Width, height);
        list.LocalPosition = new Vector3(corner.X, isBelow ? corner.Y - Gap - height : corner.Y + own.Height + Gap, 0f);
    }

    private Transform FindRoot()
    {
        Transform root = Transform;
        while (root.Parent is RectTransform above)
        {
            root = above;
        }

        return root;
    }

    /// <summary>Lies under the list and over all else, and takes the press that closes it.</summary>
    private Entity MakeCover(Transform root)
    {
        var cover = new Entity("Cover", root.Entity, withRectangle: true);
        ((RectTransform)cover.Transform).Fill();
        cover.Add<Image>().Color = Color.Clear;
        cover.Add<EventTrigger>().Add(PointerEventKind.Down, _ => Close());
        return cover;
    }

    private void ShowValue() => Show(_value >= 0 && _value < _options.Count ? _options[_value] : null, _label, _picture);
}
