namespace Emberwold;

/// <summary>Stands beside a camera and has to know which layers it normally sees.</summary>
public interface IOnUpdateCameraLayersHandler
{
    void UpdateLayers();
}
