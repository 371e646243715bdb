using Emberwold.Engine;

namespace Emberwold;

/// <summary>Has the button beside it play the working save again.</summary>
public sealed class ResumeGameButton : Component
{
    protected override void OnCreated() => Entity.Get<Button>()?.onClick.Add(EventManager.Instance.RestartGame);
}
