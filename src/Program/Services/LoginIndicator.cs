/*
 * Compares the sign-in state with the last one seen on each frame, and starts a colour fade only
 * when it has changed.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Green while the player is signed in, red while he isn't.</summary>
public sealed class LoginIndicator : Component
{
    private const float ChangeTime = 1f;

    [Authored] private Image loginImage = null!;
    [Authored] private Color signedIn = new(0f, 1f, 0f);
    [Authored] private Color signedOut = new(1f, 0f, 0f);

    /// <summary>
    /// Null until the first frame, so that frame counts as a change and sets the colour in either
    /// state.
    /// </summary>
    private bool? wasSignedIn;

    protected override void OnFrame()
    {
        bool isSignedIn = GameServices.Current.LocalUser is { IsSignedIn: true };
        if (wasSignedIn != isSignedIn)
        {
            wasSignedIn = isSignedIn;
            // Finishes a fade still running before the next begins.
            Tweens.Complete(loginImage);
            Color color = isSignedIn ? signedIn : signedOut;
            Tweens.Change(loginImage, () => loginImage.Color, value => loginImage.Color = value, color, ChangeTime).OnRealTime();
        }
    }
}
