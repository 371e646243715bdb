/*
 * Adds a sprite to a statement's text; MessageWindow puts it into the template's part tagged
 * "Image".
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

[MenuLocation("Dialogue system/Image and text statement")]
public sealed class ImageAndTextDialogueStatement : DialogueTextStatement
{
    [Authored] private Sprite? sprite;

    public Sprite? Sprite
    {
        get => sprite;
        internal set => sprite = value;
    }
}
