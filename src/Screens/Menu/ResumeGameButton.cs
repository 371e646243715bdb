using Emberwold.Engine;

namespace Emberwold;

/// <summary>Has the button beside it play the working save again. For makers of levels: see PartsYard.</summary>
public sealed class ResumeGameButton : Component
{
    protected override void OnCreated() => Entity.Get<Button>()?.onClick.Add(EventManager.Instance.RestartGame);
}
