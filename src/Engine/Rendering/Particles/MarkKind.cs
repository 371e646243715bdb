using System.Numerics;

namespace Emberwold.Engine;

/// <summary>What something leaves on a surface. Pairs are the least and the most, of which chance takes one.</summary>
public sealed class MarkKind
{
    /// <summary>One of these.</summary>
    public MarkLook[] looks = [];

    /// <summary>In metres.</summary>
    public Vector2 radius = new(0.1f, 0.1f);

    /// <summary>In degrees. At 0 its picture stands upright on a wall.</summary>
    public Vector2 turn = new(0f, 360f);
    public Color color = Color.White;

    /// <summary>Seconds until it has faded; 0 for ever.</summary>
    public float life = 60f;

    /// <summary>A large one follows the ground, in so many pieces along each side.</summary>
    public int pieces;

    /// <summary>What a large one lies on.</summary>
    public LayerMask layers = Physics.SeenLayers;

    /// <summary>How brightly its white shines.</summary>
    public float glow;

    /// <summary>Beats a second of what shines. Below 0 it shrinks towards its middle instead, again and again.</summary>
    public float pulse;
}
