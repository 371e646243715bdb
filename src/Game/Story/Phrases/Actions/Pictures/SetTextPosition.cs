/*
 * Passes the authored rectangle to the displayer when the node is entered; nothing is moved if
 * there is no displayer.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>Where the next caption stands.</summary>
[Phrase("caption place {position}")]
public sealed class SetTextPosition : Action, IOnEnterHandler
{
    [Authored] private Rect position = new(0f, 0f, 1600f, 200f);

    public void OnEnter(Transition? transition) => ImagesDisplayer.Displayer.IfExists()?.SetPosition(position);
}
