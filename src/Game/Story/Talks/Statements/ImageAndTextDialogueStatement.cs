using Emberwold.Engine;

namespace Emberwold.WorldMachineDialogueSystem;

public sealed class ImageAndTextDialogueStatement : DialogueTextStatement
{
    [Authored] private Sprite? sprite;

    public Sprite? Sprite
    {
        get => sprite;
        internal set => sprite = value;
    }
}
