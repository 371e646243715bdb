namespace Emberwold.Engine;

/// <summary>Canvases in the world: behind what is nearer, over all else that a camera sees.</summary>
internal sealed class CanvasPass(InterfaceSystem system) : DrawPass
{
    private OverlayPainter? _painter;

    public override int Order => Interface;

    public override void Draw(DrawContext context)
    {
        _painter ??= new OverlayPainter(context.Gpu);
        _painter.BeginInWorld();
        system.DrawInWorld(_painter, context.View.Eye, context.View.Mask);
        _painter.End();
    }
}
