using System;

namespace Emberwold.Engine;

/// <summary>
/// Opens addresses that stand in texts. A desktop's "open" also starts programs and files, so only http and https pass.
/// </summary>
public static class WebAddress
{
    public static bool Open(string text)
    {
        if (Uri.TryCreate(text, UriKind.Absolute, out Uri? address) && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps))
        {
            World.Current.Window.OpenAddress(address);
            return true;
        }

        Log.Warning($"'{text}' is no web address and was not opened.");
        return false;
    }
}
