namespace Emberwold.Engine;

/// <summary>A tree, bush or stone that stands many times on a terrain.</summary>
public sealed class PlantKind
{
    /// <summary>What the list of places calls it.</summary>
    public string name = "";

    public Mesh? mesh;

    /// <summary>From this distance on a flat picture stands for the mesh; 0 for plants that have none.</summary>
    public float flatFrom;

    /// <summary>From this distance on it isn't drawn at all.</summary>
    public float hiddenFrom = 400f;

    /// <summary>The flat picture alone is of this land: where the eye is near, a part of it shows the mesh.</summary>
    public bool onlyFlat;

    /// <summary>It casts a shadow up to this distance from the eye.</summary>
    public float shadowUpTo = 60f;

    /// <summary>The trunk that stops bodies, upright and at size 1; 0 for plants that one walks through.</summary>
    public float trunkRadius;

    public float trunkHeight = 3f;

    /// <summary>A stone instead of wood.</summary>
    public bool isStone;

    /// <summary>Nothing stops a body here, but who walks rather goes round it; at size 1. 0 for what one walks over.</summary>
    public float thicketRadius;
}
