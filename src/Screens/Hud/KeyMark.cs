using Emberwold.Engine;

namespace Emberwold;

/// <summary>Names the key of something. Who plays by fingers has no keys, and doesn't see it.</summary>
public sealed class KeyMark : Component
{
    private CanvasGroup view = null!;
    private LayoutElement place = null!;
    private bool isHidden;

    protected override void OnCreated()
    {
        view = Entity.Get<CanvasGroup>() ?? Entity.Add<CanvasGroup>();
        view.BlocksPointer = false;
        place = Entity.Get<LayoutElement>() ?? Entity.Add<LayoutElement>();
    }

    protected override void OnFrame()
    {
        bool isTouched = Entity.World.Input.IsPlayedByTouch || zt_Input.IsMouseAFinger;
        if (isHidden != isTouched)
        {
            isHidden = isTouched;
            view.Alpha = isHidden ? 0f : 1f;
            place.IgnoresLayout = isHidden;
        }
    }
}
