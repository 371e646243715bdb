namespace Emberwold.Engine;

/// <summary>Something flat that is drawn over the view of all cameras: the interface.</summary>
public interface IOverlay
{
    void Draw(OverlayPainter painter);
}
