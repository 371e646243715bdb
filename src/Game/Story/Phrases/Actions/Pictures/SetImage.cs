/*
 * Hands the authored picture to the displayer when the node is entered; without a displayer
 * nothing happens.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>Fills the screen with a picture.</summary>
[Phrase("show {image}")]
public sealed class SetImage : Action, IOnEnterHandler
{
    [Authored] private Sprite? image;

    public void OnEnter(Transition? transition) => ImagesDisplayer.Displayer.IfExists()?.ShowImage(image);
}
