using System.Linq;

namespace Emberwold.ContentBuilder;

/// <summary>The two atlases of what flies through the air and of what it leaves on surfaces, each four by four.</summary>
public sealed class EffectPictures : IContentMaker
{
    private const int Columns = 4;

    public void Make(ContentOutput output)
    {
        output.Write("Textures/Particles.png", Join(ParticlePictures.MakeAll()).ToPng());
        output.Write("Textures/Marks.png", Join(MarkPictures.MakeAll()).ToPng());
    }

    private static Picture Join(Picture[] cells)
    {
        int size = cells.Max(cell => cell.Width);
        return new Picture(size * Columns, size * Columns)
            .Paint((x, y) => cells[(y / size * Columns) + (x / size)][x % size, y % size]);
    }
}
