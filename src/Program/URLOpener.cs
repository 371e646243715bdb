using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Opens web pages for buttons, a moment after the press, so that it is still seen. For makers of levels: see MenuYard.
/// </summary>
public sealed class URLOpener : Component
{
    /// <summary>In seconds of real time.</summary>
    [Authored] private float delay = 0.2f;

    public void OpenURL(string url) => StartRoutine(Open(url));

    private IEnumerator<Wait> Open(string url)
    {
        yield return Wait.RealSeconds(delay);
        WebAddress.Open(url);
    }
}
