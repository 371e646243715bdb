using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>How far the map of a level reaches: round all that stands there for good, and the middle of the world.</summary>
public sealed class MapBounds : Singleton<MapBounds>
{
    [Authored] private Vector3 expand = new(5f);

    public static new MapBounds Instance => FindOrMake("Bounds controller");

    public Bounds Bounds { get; set; }

    [StartHook(StartMoment.AfterFirstScene)]
    public static void Init() => Instance.RecalculateBounds();

    public void RecalculateBounds()
    {
        Vector3 min = Vector3.Zero;
        Vector3 max = Vector3.Zero;
        foreach (MeshRenderer renderer in Objects.FindAll<MeshRenderer>())
        {
            if (renderer.Entity.IsStatic && renderer.Mesh.IfExists() is { } mesh)
            {
                // The ball round it is near enough, however it is turned.
                Vector3 scale = Vector3.Abs(renderer.Transform.Scale);
                var reach = new Vector3(mesh.Bounds.Size.Length() * 0.5f * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
                Vector3 center = renderer.Transform.PointToWorld(mesh.Bounds.Center);
                min = Vector3.Min(min, center - reach);
                max = Vector3.Max(max, center + reach);
            }
        }

        Bounds = new Bounds(min - (expand * 0.5f), max + (expand * 0.5f));
    }
}
