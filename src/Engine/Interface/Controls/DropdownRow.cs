namespace Emberwold.Engine;

/// <summary>A line in the open list of a <see cref="Dropdown"/>, which copies it for each option.</summary>
public sealed class DropdownRow : Control, IPointerClick
{
    [Authored] private Text? _label;
    [Authored] private Image? _picture;

    private Dropdown? _list;
    private int _index;

    protected override bool IsChosen => _list != null && _list!.Value == _index;

    public void OnPointerClick(PointerEvent pointer) => OnSubmit();

    internal void Show(Dropdown list, int index, DropdownOption option)
    {
        _list = list;
        _index = index;
        Dropdown.Show(option, _label, _picture);
        UpdateLook(atOnce: true);
    }

    protected internal override void OnSubmit()
    {
        if (Reacts && _list != null)
        {
            _list!.Choose(_index);
        }
    }
}
