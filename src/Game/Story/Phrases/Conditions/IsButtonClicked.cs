using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// A button on the screen was clicked since its node was entered. It is looked up once, so it has to be there by then.
/// </summary>
[Phrase("{button} is clicked")]
public sealed class IsButtonClicked : Condition, IOnEnterHandler
{
    [Authored] private SceneObjectReference button = new();

    private bool subscribed;
    private bool pushed;

    public override bool IsSatisfied
    {
        get
        {
            if (!subscribed)
            {
                subscribed = true;
                Subscribe();
            }

            return pushed;
        }
    }

    public void OnEnter(Transition? transition) => pushed = false;

    private void Subscribe()
    {
        Entity? found = button.Object;
        if (found == null)
        {
            Log.Error("There are no object.", this);
        }
        else if (found.Get<Button>() is { } control)
        {
            control.onClick.Add(() => pushed = true);
        }
        else
        {
            Log.Error("There are no button component", this);
        }
    }
}
