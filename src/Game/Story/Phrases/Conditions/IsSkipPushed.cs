namespace Emberwold.WorldMachine;

/// <summary>The player has skipped pictures. That holds for the rest of the sequence, so one push ends all of it.</summary>
[Phrase("skip is pushed")]
public sealed class IsSkipPushed : Condition, IOnEnterHandler, IOnExitHandler
{
    private bool pushed;

    public override bool IsSatisfied => pushed;

    public void OnEnter(Transition? transition)
    {
        ImagesDisplayer? displayer = ImagesDisplayer.Displayer;
        if (displayer != null)
        {
            displayer.OnSkipPushed += NotePush;
        }
    }

    public void OnExit(Transition? transition)
    {
        ImagesDisplayer? displayer = ImagesDisplayer.Displayer;
        if (displayer != null)
        {
            displayer.OnSkipPushed -= NotePush;
        }
    }

    private void NotePush() => pushed = true;
}
