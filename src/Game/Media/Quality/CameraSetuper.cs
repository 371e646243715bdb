using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Sets how far the camera beside it sees the things of single layers, above all decorations, by the player's setting.
/// </summary>
public sealed class CameraSetuper : Component
{
    [GivesName("option")] private const string settingName = "decoration draw distance";
    private const float defaultDistance = 20f;

    [Authored] private int decorationsLayer = 16;
    [Authored] private List<LayerInfo> info = new();

    /// <summary>Those beside the camera that was set up last.</summary>
    public static List<IOnUpdateCameraLayersHandler> Handlers { get; set; } = new();

    public void UpdateDistances(float distance)
    {
        if (!Entity.TryGet(out Camera? camera))
        {
            return;
        }

        var distances = new float[Layers.Count];
        foreach (LayerInfo layer in info)
        {
            distances[layer.layer] = layer.distance;
        }

        distances[decorationsLayer] = distance;
        camera.CullingMask = distance > 0.1f
            ? camera.CullingMask | LayerMask.Of(decorationsLayer)
            : camera.CullingMask & ~LayerMask.Of(decorationsLayer);
        camera.SetLayerDistances(distances);
        Handlers.Clear();
        Entity.GetAll(Handlers);
        foreach (IOnUpdateCameraLayersHandler handler in Handlers)
        {
            handler.UpdateLayers();
        }
    }

    protected override void OnStarted()
    {
        SettingsController.Instance.GetSetting(settingName, defaultDistance).SubscribeAndUpdate(UpdateDistances);
    }

    public sealed class LayerInfo
    {
        public float distance;
        public int layer;
    }
}
