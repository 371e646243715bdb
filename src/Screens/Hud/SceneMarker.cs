/*
 * Projects this component's own position through the player's camera and puts the marker at that
 * spot of the window. UpdatePosition does so in each late update while the component is enabled;
 * disabling hides the marker, removal destroys it. Without a marker, player or panel it changes
 * nothing.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Keeps a part of the interface over a point of the world. It hangs on the <see cref="SceneMarkersPanel"/>.</summary>
public sealed class SceneMarker : Component
{
    private const float Reach = 100f;

    [Authored] private RectTransform? marker;
    [Authored] private Curve sizeOverDistance = Curve.Linear(0f, 1f, Reach, 1f);
    [Authored] private Curve alphaOverDistance = Curve.Linear(0f, 1f, Reach, 1f);

    private CanvasGroup? group;

    /// <summary>
    /// Searched before UpdatePosition hangs the marker on the panel, where a search below this
    /// entity would no longer reach it.
    /// </summary>
    protected override void OnCreated() => group = Entity.GetInChildren<CanvasGroup>(includeInactive: true);

    /// <summary>After the eyes have taken their place.</summary>
    protected override void OnEnabled() => UpdateManager.RegisterLateUpdateHandler(UpdatePosition);

    protected override void OnDisabled()
    {
        UpdateManager.UnregisterLateUpdateHandler(UpdatePosition);
        if (marker != null)
        {
            marker.Entity.SetActive(false);
        }
    }

    /// <summary>The panel outlives the level.</summary>
    protected override void OnRemoved()
    {
        if (marker != null)
        {
            Objects.Destroy(marker.Entity);
        }
    }

    private void UpdatePosition()
    {
        if (marker == null || Player.Instance == null || SceneMarkersPanel.Instance == null)
        {
            return;
        }

        if (marker.Parent != SceneMarkersPanel.Instance.Transform)
        {
            marker.SetParent(SceneMarkersPanel.Instance.Transform);
        }

        Camera eyes = Player.Instance.FPCamera.Camera;
        Vector3 way = Transform.Position - eyes.Transform.Position;
        // The dot product is positive only for points in front of the eyes; at zero or below the
        // marker is hidden and its placing skipped.
        bool isAhead = Vector3.Dot(way, eyes.Transform.Forward) > 0f;
        marker.Entity.SetActive(isAhead);
        if (!isAhead)
        {
            return;
        }

        // Distance in world units picks the scale; the default curve runs from 0 to 100 at a
        // constant 1.
        marker.LocalScale = new Vector3(sizeOverDistance.Evaluate(way.Length()));
        if (group != null)
        {
            group.Alpha = alphaOverDistance.Evaluate(way.Length());
        }

        marker.Position = new Vector3(eyes.WorldToWindow(Transform.Position), 0f);
    }
}
