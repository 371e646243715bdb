/*
 * Sorts the distant plants of several terrains into squares and draws those in view as one batch.
 * The constructor builds all corners, with a sphere and a range of plants for each square.
 * HandOver then moves them to the graphics card over many steps and has the pictures drawn. Draw
 * needs the buffers from HandOver's first step as soon as a square is in view.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>Distant plants as upright pictures of two triangles that face the eye.</summary>
internal sealed class FlatPlants
{
    /// <summary>Plants in a square of this width in metres are drawn or left out together.</summary>
    private const float SquareWidth = 64f;

    /// <summary>
    /// A multiple of four, so a step ends on a whole plant: 4096 of them.
    /// </summary>
    private const int CornersInStep = 16384;

    private readonly PlantPictures _pictures;
    private readonly Vector4[] _spheres;
    /// <summary>
    /// Has one entry more than there are squares: square i owns the plants from entry i up to entry
    /// i + 1. Squares of 3 and 5 plants give 0, 3, 8.
    /// </summary>
    private readonly int[] _firstPlants;
    /// <summary>
    /// Room for Draw, reused in each call; only the first entries, as many as squares were seen,
    /// mean anything.
    /// </summary>
    private readonly int[] _seen;
    private readonly float[] _distances;
    private readonly DrawBatch _draws;
    private FlatCorner[] _corners;
    private int[] _indices;
    private GpuHoldings? _holdings;
    private uint _vertexArray;

    public FlatPlants(IReadOnlyList<(Terrain Terrain, Vector3 Corner)> lands)
    {
        // Kinds that share a mesh share one picture.
        _pictures = new PlantPictures(
            lands.SelectMany(land => land.Terrain.PlantKinds).Where(IsFlat).Select(kind => kind.mesh!).Distinct().ToArray());
        var corners = new List<FlatCorner>();
        var spheres = new List<Vector4>();
        var firstPlants = new List<int>();
        foreach (IGrouping<(int, int), (Plant Plant, PlantKind Kind, Vector3 Corner)> square in FindPlants(lands))
        {
            firstPlants.Add(corners.Count / 4);
            spheres.Add(AddSquare(corners, square));
        }

        // Closes the last square, whose length Draw takes from the entry after it.
        firstPlants.Add(corners.Count / 4);
        _spheres = spheres.ToArray();
        _firstPlants = firstPlants.ToArray();
        _seen = new int[_spheres.Length];
        _distances = new float[_spheres.Length];
        _draws = new DrawBatch(_spheres.Length);
        _corners = corners.ToArray();
        _indices = Gpu.MakeQuadIndices(_corners.Length / 4);
    }

    /// <summary>Hands the corners over and has the plants' pictures drawn, one in each step.</summary>
    public IEnumerator HandOver(Gpu gpu, Drawing drawing)
    {
        _holdings = new GpuHoldings(gpu);
        _vertexArray = _holdings.MakeVertexArray();
        uint buffer = _holdings.MakeBuffer<FlatCorner>(BufferTargetARB.ArrayBuffer, _corners.Length);
        FlatCorner.Describe(gpu.Gl);
        _holdings.MakeBuffer<int>(BufferTargetARB.ElementArrayBuffer, _indices);
        // The last step is shorter: 40000 corners go as 16384, 16384 and 7232.
        for (int i = 0; i < _corners.Length; i += CornersInStep)
        {
            gpu.Write<FlatCorner>(buffer, i, _corners.AsSpan(i, Math.Min(CornersInStep, _corners.Length - i)));
            yield return null;
        }

        // Only the buffers hold them from here on, so HandOver cannot be repeated.
        _corners = [];
        _indices = [];
        IEnumerator pictures = _pictures.Draw(gpu, drawing);
        // Stepped by hand, so that each picture's step becomes one of this method's own.
        while (pictures.MoveNext())
        {
            yield return null;
        }
    }

    public void Release() => _holdings?.Release();

    public void Draw(View view)
    {
        int count = 0;
        for (int i = 0; i < _spheres.Length; i++)
        {
            if (view.Sees(_spheres[i]))
            {
                // Squares suffice, as only the order matters.
                _distances[count] = Vector3.DistanceSquared(_spheres[i].AsVector3(), view.Eye);
                _seen[count++] = i;
            }
        }

        if (count == 0)
        {
            return;
        }

        // The nearest first: what they hide needs no light.
        Array.Sort(_distances, _seen, 0, count);
        foreach (int square in _seen.AsSpan(0, count))
        {
            int first = _firstPlants[square];
            // Six indices make a plant. With plants 3 to 7, that is 30 indices from byte 72 on.
            _draws.Add((_firstPlants[square + 1] - first) * 6, (nint)first * 6 * sizeof(int), 0);
        }

        Gpu gpu = _holdings!.Gpu;
        GpuProgram program = gpu.GetProgram("Flat.vert", "Flat.frag");
        program.Use();
        program.Set("zoom", view.Zoom);
        _pictures.Bind();
        gpu.Gl.Disable(EnableCap.CullFace);
        _draws.Draw(gpu.Gl, _vertexArray, DrawElementsType.UnsignedInt);
        gpu.Gl.Enable(EnableCap.CullFace);
    }

    private static bool IsFlat(PlantKind kind) => kind.mesh != null && kind.flatFrom > 0f;

    private static IEnumerable<IGrouping<(int, int), (Plant Plant, PlantKind Kind, Vector3 Corner)>> FindPlants(
        IReadOnlyList<(Terrain Terrain, Vector3 Corner)> lands)
    {
        // Terrain corners are added first, so one square may span two terrains. Floor keeps −10
        // and 10 metres apart, as −1 and 0; a bare cast would put both in 0.
        return lands
            .SelectMany(land => land.Terrain.Plants.ToArray(), (land, plant) => (plant, land.Terrain.PlantKinds[plant.Kind], land.Corner))
            .Where(found => IsFlat(found.Item2))
            .GroupBy(found => (
                (int)MathF.Floor((found.plant.Position.X + found.Corner.X) / SquareWidth),
                (int)MathF.Floor((found.plant.Position.Z + found.Corner.Z) / SquareWidth)));
    }

    /// <summary>Gives the sphere round all of them.</summary>
    private Vector4 AddSquare(List<FlatCorner> corners, IEnumerable<(Plant Plant, PlantKind Kind, Vector3 Corner)> square)
    {
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        foreach ((Plant plant, PlantKind kind, Vector3 corner) in square)
        {
            Vector3 foot = plant.Position + corner;
            Vector2 size = PlantPictures.Measure(kind.mesh!) * plant.Size;
            AddCorners(corners, plant, foot, size, _pictures.Find(kind.mesh!), kind.flatFrom);
            // The picture turns with the eye, so its width counts along both X and Z.
            low = Vector3.Min(low, foot - new Vector3(size.X, 0f, size.X));
            high = Vector3.Max(high, foot + new Vector3(size.X, size.Y, size.X));
        }

        return new Vector4((low + high) * 0.5f, Vector3.Distance(low, high) * 0.5f);
    }

    private void AddCorners(List<FlatCorner> corners, in Plant plant, Vector3 foot, Vector2 size, int picture, float shownFrom)
    {
        Vector4 tint = PlantField.GetTint(plant);
        for (int i = 0; i < 4; i++)
        {
            // Goes round from bottom left to bottom right, top right and top left. All four share
            // foot and height; only the last Uv value tells top from bottom.
            int side = i is 0 or 3 ? -1 : 1;
            int up = i < 2 ? 0 : 1;
            // 0.49 instead of 0.5 keeps off the neighbouring picture: number 2 of 4 spans 0.5025
            // to 0.7475.
            corners.Add(new FlatCorner(
                foot,
                new Vector2(size.X * side, size.Y),
                new Vector2((picture + 0.5f + (side * 0.49f)) / _pictures.Count, up),
                new Vector3(tint.X, tint.Y, tint.Z),
                shownFrom));
        }
    }
}
