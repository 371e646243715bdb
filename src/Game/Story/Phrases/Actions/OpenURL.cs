using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Opens a web page at once.</summary>
[Phrase("open address {url}")]
public sealed class OpenURL : Action, IOnEnterHandler
{
    [Authored] private string url = "";

    public void OnEnter(Transition? transition) => WebAddress.Open(url);
}
