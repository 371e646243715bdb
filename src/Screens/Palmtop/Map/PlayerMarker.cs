/*
 * Shows itself only while the map page does, and sets its scale, place and rotation anew in each
 * OnLate.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The player on the palmtop's map, with an arrow for the way that he looks.</summary>
public sealed class PlayerMarker : Component
{
    [Authored] private Transform arrow = null!;
    [Authored] private float angleShift = 90f;

    private Vector3 initialScale;

    public void OnStateChanged(bool gpsPageState) => Entity.SetActive(gpsPageState);

    protected override void OnCreated()
    {
        initialScale = Transform.LocalScale;
        // The event is static, so it reaches the marker even while hidden, and OnRemoved must
        // unsubscribe.
        GPSPage.OnPageStateChanged += OnStateChanged;
        Entity.SetActive(false);
    }

    protected override void OnRemoved() => GPSPage.OnPageStateChanged -= OnStateChanged;

    protected override void OnLate()
    {
        Transform.LocalScale = Marker.ScaleForMap(initialScale);
        Transform.LocalPosition = Vector3.Zero;
        Transform.Rotation = Quaternion.Identity;
        float yaw = Player.Instance!.FPCamera.Transform.EulerAngles.Y + angleShift;
        // The right-hand rotation acts first: the arrow is tipped about X, then turned by the yaw,
        // 120 degrees for a view at 30.
        arrow.Rotation = Angles.ToRotation(new Vector3(0f, yaw, 0f)) * Angles.ToRotation(new Vector3(-90f, 0f, 0f));
    }
}
