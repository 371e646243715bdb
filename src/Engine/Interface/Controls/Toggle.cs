namespace Emberwold.Engine;

/// <summary>A switch. It reports every real change, also one made by code, and stays silent when set to the value it has.</summary>
public sealed class Toggle : Control, IPointerClick
{
    private const float SlideTime = 0.1f;

    public GameEvent<bool> onChanged = new();

    [Authored] private bool _isOn;

    /// <summary>One of several: switching it on switches the others below the same parent off, and only that does.</summary>
    [Authored] private bool _isChoice;

    /// <summary>Slides along the anchors, from the left end when off to the right end when on.</summary>
    [Authored] private RectTransform? _knob;

    private float _place;

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (_isOn == value)
            {
                return;
            }

            _isOn = value;
            if (value && _isChoice)
            {
                SwitchOthersOff();
            }

            UpdateLook();
            onChanged.Raise(value);
        }
    }

    protected override bool IsChosen => _isOn;

    public void OnPointerClick(PointerEvent pointer) => OnSubmit();

    protected internal override void OnSubmit()
    {
        if (Reacts)
        {
            IsOn = _isChoice || !_isOn;
        }
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        SlideTo(_isOn ? 1f : 0f);
    }

    protected internal override void OnFrame()
    {
        float target = _isOn ? 1f : 0f;
        if (_place != target)
        {
            float way = Time.RealFrame / SlideTime;
            SlideTo(_place + float.Clamp(target - _place, -way, way));
        }
    }

    private void SlideTo(float place)
    {
        _place = place;
        if (_knob != null)
        {
            _knob!.AnchorMin = _knob.AnchorMin with { X = place };
            _knob.AnchorMax = _knob.AnchorMax with { X = place };
            _knob.Pivot = _knob.Pivot with { X = place };
        }
    }

    private void SwitchOthersOff()
    {
        if (Transform.Parent is not { } parent)
        {
            return;
        }

        for (int i = 0; i < parent.ChildCount; i++)
        {
            if (parent.GetChild(i).Entity.Get<Toggle>() is { _isChoice: true } other && !ReferenceEquals(other, this))
            {
                other.IsOn = false;
            }
        }
    }
}
