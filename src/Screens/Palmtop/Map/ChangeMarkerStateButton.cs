/*
 * Flips its marker type in the shared Marker.VisibleTypes and draws its picture from that value,
 * so it also follows changes made elsewhere.
 */
using System;
using Emberwold.Engine;
using R3;

namespace Emberwold;

/// <summary>Shows and hides kinds of markers on the palmtop's map.</summary>
public sealed class ChangeMarkerStateButton : Component
{
    [Authored] private MarkerType type;
    [Authored] private Sprite? inactiveImage;
    [Authored] private Sprite? activeImage;
    [Authored] private Image toggleImage = null!;

    private IDisposable? subscription;

    protected override void OnStarted()
    {
        // Exclusive or touches only its own bits: 101 ^ 100 gives 001, and again 101.
        Entity.Get<Button>()!.onClick.Add(() => Marker.VisibleTypes.Value ^= type);
        subscription = Marker.VisibleTypes.Subscribe(
            types => toggleImage.Sprite = (types & type) != 0 ? activeImage : inactiveImage);
    }

    /// <summary>
    /// VisibleTypes is static and would otherwise keep calling the removed button.
    /// </summary>
    protected override void OnRemoved() => subscription?.Dispose();
}
