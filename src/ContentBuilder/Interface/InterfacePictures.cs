namespace Emberwold.ContentBuilder;

internal static class InterfacePictures
{
    /// <summary>Writes a picture of the interface that has the usual 4 pixels for each layout unit.</summary>
    public static void WritePicture(this ContentOutput output, string name, Picture picture)
    {
        output.Write($"Interface/{name}.png", picture.ToPng());
    }

    public static void WritePicture(this ContentOutput output, string name, Picture picture, int pixelsPerUnit)
    {
        output.WritePicture(name, picture);
        output.Write($"Interface/{name}.sprite", $"{{ pixelsPerUnit: {pixelsPerUnit} }}\n");
    }

    public static void WriteForged(this ContentOutput output, string name, Forge forge)
    {
        output.WritePicture(name, forge.Picture, Forge.PixelsPerUnit);
    }
}
