using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Has the camera beside it draw only some layers while a screen covers the whole view. Such screens can lie over one another:
/// each that opens counts, until as many have closed.
/// </summary>
public sealed class CameraRenderingStateHandler : Component, IOnUpdateCameraLayersHandler
{
    [Authored] private LayerMask onPalmtopLayers;

    private LayerMask normalLayerMask;
    private int visibilityChangers;

    /// <summary>Takes the layers that the camera sees now for those it normally sees.</summary>
    public void UpdateLayers() => normalLayerMask = Entity.Get<Camera>()!.CullingMask;

    protected override void OnEnabled()
    {
        UpdateLayers();
        EventManager.Instance.OnSetCameraRenderingState += ChangeLayers;
    }

    protected override void OnDisabled() => EventManager.Instance.OnSetCameraRenderingState -= ChangeLayers;

    private void ChangeLayers(bool toPalmtop)
    {
        visibilityChangers += toPalmtop ? 1 : -1;
        Entity.Get<Camera>()!.CullingMask = visibilityChangers >= 1 ? onPalmtopLayers : normalLayerMask;
    }
}
