using System;

namespace Emberwold;

/// <summary>
/// A service that shows adverts by the names of their placements. Another one is another class of this kind in
/// <see cref="Adverts.Current"/>. It answers on the main thread.
/// </summary>
public interface IAdverts
{
    bool IsShowing { get; }

    void Initialize(string gameId);

    void Load(string placement);

    /// <summary>Without a placement, the service's usual one.</summary>
    bool IsReady(string? placement = null);

    void Show(string placement, Action<AdvertResult>? onResult = null);
}
