namespace Emberwold.Engine;

/// <summary>The measures of a sort of walker. Each kind has a mesh of its own, since it fits through other gaps.</summary>
public sealed class AgentKind
{
    [Authored] private string _name = "Person";

    /// <summary>Kept from walls and drops, in metres; a little more than the body's own.</summary>
    [Authored] private float _radius = 0.35f;

    /// <summary>Head room that it needs.</summary>
    [Authored] private float _height = 1.8f;

    /// <summary>The highest step that it climbs.</summary>
    [Authored] private float _step = 0.4f;

    /// <summary>The steepest ground, in degrees.</summary>
    [Authored] private float _slope = 45f;

    public string Name => _name;

    public float Radius => _radius;

    public float Height => _height;

    public float Step => _step;

    public float Slope => _slope;

    internal (float Radius, float Height, float Step, float Slope) Measures => (_radius, _height, _step, _slope);
}
