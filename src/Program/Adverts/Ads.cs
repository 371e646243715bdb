using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Shows one advert in a level, soon after there is one. For makers of levels: see OffersYard.</summary>
public sealed class Ads : Component
{
    [Authored] private string androidID = "";

    /// <summary>Seconds, also while the game stands still.</summary>
    [Authored] private float delay = 3f;
    [Authored] private string placementAndroid = "Interstitial_Android";

    private bool wasShown;

    protected override void OnStarted()
    {
        Adverts.Current.Initialize(androidID);
        Adverts.Current.Load(placementAndroid);
    }

    protected override void OnFrame()
    {
        if (!wasShown && Adverts.Current.IsReady() && !Adverts.Current.IsShowing)
        {
            wasShown = true;
            StartRoutine(Show());
        }
    }

    private IEnumerator<Wait> Show()
    {
        yield return Wait.RealSeconds(delay);
        Adverts.Current.Show(placementAndroid);
    }
}
