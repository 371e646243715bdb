using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Shows the particles that the same object makes on a canvas of the screen: there a metre of their effect is a layout unit, and
/// all have the same picture, upright, or are plain. For makers of levels: see TestYard.
/// </summary>
public sealed class ParticleImage : Graphic
{
    [Authored] private Sprite? _sprite;

    internal BillboardList Billboards { get; } = new();

    /// <summary>Where new ones are made, in layout units of the screen.</summary>
    internal Vector3 Place => Rectangle.Position / PixelsPerUnit;

    private float PixelsPerUnit => Canvas.GetScale(Entity.World.Window);

    /// <summary>Takes over those that were added for this frame.</summary>
    internal void Refresh()
    {
        Billboards.Show();
        MarkChanged();
    }

    internal override void Draw(GraphicPainter painter)
    {
        for (int i = 0; i < Billboards.Count; i++)
        {
            Billboard particle = Billboards[i];
            Vector3 middle = Rectangle.PointToLocal(particle.Place * PixelsPerUnit);
            var half = new Vector2(particle.Width);
            Rect area = Rect.FromCorners(new Vector2(middle.X, middle.Y) - half, new Vector2(middle.X, middle.Y) + half);
            Color color = ShownColor * new Color(particle.Color.X, particle.Color.Y, particle.Color.Z, particle.Color.W);
            if (_sprite == null)
            {
                painter.AddPlain(area, color);
            }
            else
            {
                painter.AddSprite(_sprite, area, area, color);
            }
        }
    }
}
