namespace Emberwold;

/// <summary>A weapon that one can aim.</summary>
public interface IZoomableWeapon
{
    bool IsZoomed { get; }

    void Zoom(bool state);
}
