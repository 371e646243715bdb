/*
 * Passes the authored colour to the displayer for its captions when the node is entered, if there
 * is a displayer.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

[Phrase("caption colour {color}")]
public sealed class SetTextColor : Action, IOnEnterHandler
{
    [Authored] private Color color;

    public void OnEnter(Transition? transition) => ImagesDisplayer.Displayer.IfExists()?.SetTextColor(color);
}
