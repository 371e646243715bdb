using Emberwold.Engine;

namespace Emberwold;

/// <summary>On the template of something that can be attached: what it sounds like when it is put on and taken off.</summary>
public sealed class AttachmentSounds : Component
{
    [Authored] private AudioClip? attach;
    [Authored] private AudioClip? detach;

    public AudioClip? Attach => attach;

    public AudioClip? Detach => detach;

    public static AttachmentSounds? Of(BaseItem item)
    {
        return ObjectManager.Instance.GetTemplate(item.PickUpPath).IfExists()?.Get<AttachmentSounds>();
    }
}
