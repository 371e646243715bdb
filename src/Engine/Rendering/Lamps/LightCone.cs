using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Where a spot's light may fall: from its place along its beam, with the cosine and sine of half its angle.</summary>
internal readonly record struct LightCone(Vector3 Place, Vector3 Ahead, float Range, float Cosine, float Sine)
{
    /// <summary>Lights everything.</summary>
    public static readonly LightCone Everywhere = new(default, Vector3.UnitZ, float.MaxValue, -1f, 0f);

    public LightCone(Light light)
        : this(light.Transform.Position, light.Transform.Forward, light.Range, 1f, 0f)
    {
        (Sine, Cosine) = MathF.SinCos(light.Angle * 0.5f * Angles.ToRadians);
    }

    /// <summary>Whether some of the light may fall into a sphere; at worst a little more than does.</summary>
    public bool Reaches(Vector4 sphere)
    {
        Vector3 way = sphere.AsVector3() - Place;
        float square = way.LengthSquared();
        float reach = Range + sphere.W;
        if (square > reach * reach)
        {
            return false;
        }

        // How far outside of the cone's side the middle lies.
        float along = Vector3.Dot(way, Ahead);
        float aside = MathF.Sqrt(MathF.Max(square - (along * along), 0f));
        return (aside * Cosine) - (along * Sine) <= sphere.W;
    }
}
