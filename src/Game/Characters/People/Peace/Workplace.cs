using Emberwold.Engine;

namespace Emberwold;

/// <summary>Where somebody with a <see cref="Pastime"/> stands and works for as long as this is on.</summary>
public sealed class Workplace : Component
{
    [Authored] private Pastime worker = null!;
    [Authored, UsesName("state of an animation")] private string animation = "";

    public string Animation => animation;

    protected override void OnFrame()
    {
        if (worker != null && worker.IsLive)
        {
            worker.WorkAt(this);
        }
    }

    protected override void OnDisabled()
    {
        if (worker != null)
        {
            worker.Leave(this);
        }
    }
}
