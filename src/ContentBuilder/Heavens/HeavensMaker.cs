namespace Emberwold.ContentBuilder;

/// <summary>Makes what is seen in the sky at night: the moon in all its phases, and the stars.</summary>
public sealed class HeavensMaker : IContentMaker
{
    public void Make(ContentOutput output)
    {
        for (int phase = 0; phase < Moon.Phases; phase++)
        {
            output.Write($"Textures/Moon{phase + 1}.png", Moon.Paint(phase).ToPng());
        }

        output.Write("Textures/Star.png", Stars.PaintOne().ToPng());
        output.Write("Models/Moon.glb", ModelWriter.Write("Moon", Moon.Make()));
        output.Write("Models/Stars.glb", ModelWriter.Write("Stars", Stars.Make()));
    }
}
