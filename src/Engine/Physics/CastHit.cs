using System.Numerics;

namespace Emberwold.Engine;

/// <summary>What a cast has met, and where.</summary>
public struct CastHit
{
    public Vector3 Point;

    /// <summary>Of the surface, towards the caster.</summary>
    public Vector3 Normal;

    /// <summary>The way that the ray or shape has made.</summary>
    public float Distance;

    public Collider Collider;

    /// <summary>The triangle of a mesh collider, counted as in its mesh; −1 for all else.</summary>
    public int Triangle;

    /// <summary>The entity that the collider moves with: that of its rigid body, or its own.</summary>
    public readonly Entity Entity => Collider.BodyEntity;

    /// <summary>Of a mesh that has them; zero for all else.</summary>
    public readonly Vector2 TextureCoordinate => Collider is MeshCollider mesh ? mesh.GetTextureCoordinate(Triangle, Point) : default;
}
