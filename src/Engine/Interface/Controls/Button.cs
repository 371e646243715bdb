namespace Emberwold.Engine;

/// <summary>Raises its event at each click, tap or press by key.</summary>
public sealed class Button : Control, IPointerClick
{
    public GameEvent onClick = new();

    /// <summary>Clicks as a player would, if the button reacts.</summary>
    public void Click()
    {
        if (Reacts)
        {
            onClick.Raise();
        }
    }

    public void OnPointerClick(PointerEvent pointer) => Click();

    protected internal override void OnSubmit() => Click();
}
