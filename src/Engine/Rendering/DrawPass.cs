namespace Emberwold.Engine;

/// <summary>One step on the way to a camera's picture. Others can be put between those that are there, by their order.</summary>
internal abstract class DrawPass
{
    public const int Meshes = 0;
    public const int Grass = 100;
    public const int Ground = 200;
    public const int FlatPlants = 300;
    public const int Sky = 400;
    public const int Blended = 500;
    public const int Halos = 550;
    public const int Flares = 560;
    public const int Interface = 600;

    public abstract int Order { get; }

    public abstract void Draw(DrawContext context);
}
