namespace Emberwold.ContentBuilder;

internal static class ForgedPictures
{
    /// <summary>Writes what a forge has made as a picture of the interface, in the size in which it was made.</summary>
    public static void WriteForged(this ContentOutput output, string name, Forge forge)
    {
        output.Write($"Interface/{name}.png", forge.Picture.ToPng());
        output.Write($"Interface/{name}.sprite", $"{{ pixelsPerUnit: {Forge.PixelsPerUnit} }}\n");
    }
}
