using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Shows a notice of the valley instead of an advert, for there is no network.</summary>
public sealed class PanelAdverts : IAdverts
{
    private AdvertPanel? panel;

    public bool IsShowing => panel != null;

    public void Initialize(string gameId)
    {
    }

    public void Load(string placement)
    {
    }

    public bool IsReady(string? placement = null) => true;

    public void Show(string placement, Action<AdvertResult>? onResult = null)
    {
        if (IsShowing)
        {
            onResult?.Invoke(AdvertResult.Failed);
            return;
        }

        panel = Assets.Load<Entity>("Interface/AdvertPanel")!.Copy().Get<AdvertPanel>()!;
        panel.OnResult = onResult;
    }
}
