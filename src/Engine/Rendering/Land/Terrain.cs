using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A piece of land. Its own origin is the corner with the lowest x and z; x and z run along the height map, y is the height.
/// A cell's quad is cut into triangles from its corner (0,0) to (1,1) where column + row is even, else the other way.
/// </summary>
public sealed class Terrain : DataAsset
{
    [Authored] private HeightMap? _heights;

    /// <summary>Metres to the east, upward between the lowest and the highest possible value, and to the north.</summary>
    [Authored] private Vector3 _size = new(256f, 64f, 256f);

    /// <summary>
    /// Red, green and blue: the weights of layers 1 to 3; layer 0 has the rest. Alpha: how much sky the ground sees, darker
    /// below trees and beside walls. The first row of the picture is the northern edge.
    /// </summary>
    [Authored] private Texture? _paint;

    [Authored] private TerrainLayer[] _layers = [];

    [Authored] private PlantTable? _plantTable;

    /// <summary>Plants of its own. One that is in the table, too, is here as this list says.</summary>
    [Authored] private PlantKind[] _plants = [];

    /// <summary>
    /// A line for each plant: kind, x, z, turn in degrees, size, shade (1 leaves the colours as they are). The height may follow,
    /// where a finer land than this one says it.
    /// </summary>
    [Authored] private TextAsset? _plantPlaces;

    /// <summary>What the tufts of grass look like; the layers say where they grow. Their colours are those of the ground.</summary>
    [Authored] private Material? _grass;

    /// <summary>Cameras treat the grass as if it were on this layer: they may see it up to a distance only, or not at all.</summary>
    [Authored] private int _grassLayer;

    /// <summary>
    /// Coarser land that is seen round this one and can't be walked on, with the same centre and the same level of y = 0. What it
    /// has below this terrain isn't drawn.
    /// </summary>
    [Authored] private Terrain? _surroundings;

    private readonly List<PlantKind> _kinds = new();

    /// <summary>What is worked out from the files is wanted by several threads while a level gets ready.</summary>
    private readonly Lazy<float[]> _metres;
    private readonly Lazy<byte[]> _weights;
    private readonly Lazy<Plant[]> _places;

    public Terrain()
    {
        _metres = new Lazy<float[]>(ToMetres);
        _weights = new Lazy<byte[]>(() => _paint!.Pixels.ToArray());
        _places = new Lazy<Plant[]>(ReadPlaces);
    }

    public Vector3 Size => _size;

    /// <summary>The number of cells along each side.</summary>
    public int Cells => Heights.Side - 1;

    public float CellSize => _size.X / Cells;

    public Texture? Paint => _paint;

    public IReadOnlyList<TerrainLayer> Layers => _layers;

    /// <summary>Those that stand here.</summary>
    public IReadOnlyList<PlantKind> PlantKinds => Plants.IsEmpty ? [] : _kinds;

    public Terrain? Surroundings => _surroundings;

    public Material? Grass => _grass;

    public int GrassLayer => _grassLayer;

    /// <summary>All plants with their places on the ground.</summary>
    public ReadOnlySpan<Plant> Plants => _places.Value;

    /// <summary>Those of the paint, where there is any.</summary>
    internal byte[] PaintPixels => _weights.Value;

    private HeightMap Heights => _heights != null ? _heights! : throw new ContentException($"The terrain '{Name}' has no heights.");

    /// <summary>Begins to read the paint in the background, while the rest of the level gets ready.</summary>
    public void ReadAhead()
    {
        if (_paint != null)
        {
            _paint!.ReadAhead();
        }
    }

    /// <summary>Has all of it ready that is worked out from its files. For workers: it takes a while.</summary>
    internal void Prepare()
    {
        _ = _places.Value;
        _ = _weights.Value;
    }

    /// <summary>The height at a grid point in metres, by column (x) and row (z), 0 to <see cref="Cells"/>.</summary>
    public float GetHeight(int column, int row) => Metres[(row * (Cells + 1)) + column];

    /// <summary>The height of the ground at any point; beyond the edge, that of the edge.</summary>
    public float GetHeight(float x, float z)
    {
        float u = Math.Clamp(x / CellSize, 0f, Cells);
        float v = Math.Clamp(z / CellSize, 0f, Cells);
        int column = Math.Min((int)u, Cells - 1);
        int row = Math.Min((int)v, Cells - 1);
        u -= column;
        v -= row;
        float a = GetHeight(column, row);
        float b = GetHeight(column + 1, row);
        float c = GetHeight(column, row + 1);
        float d = GetHeight(column + 1, row + 1);
        if (((column + row) & 1) == 0)
        {
            return u > v ? a + ((b - a) * u) + ((d - b) * v) : a + ((c - a) * v) + ((d - c) * u);
        }

        return u + v < 1f ? a + ((b - a) * u) + ((c - a) * v) : d + ((c - d) * (1f - u)) + ((b - d) * (1f - v));
    }

    /// <summary>The direction away from the ground, smooth over the cells.</summary>
    public Vector3 GetNormal(float x, float z)
    {
        float step = CellSize * 0.5f;
        float east = GetHeight(x - step, z) - GetHeight(x + step, z);
        float north = GetHeight(x, z - step) - GetHeight(x, z + step);
        return Vector3.Normalize(new Vector3(east, 2f * step, north));
    }

    /// <summary>The weights of layers 1 to 3 at a point, and in w how much sky it sees; all 0 to 1.</summary>
    public Vector4 GetWeights(float x, float z)
    {
        if (_paint == null)
        {
            return Vector4.UnitW;
        }

        int column = Math.Clamp((int)(x / _size.X * _paint!.Width), 0, _paint.Width - 1);
        int row = Math.Clamp((int)((1f - (z / _size.Z)) * _paint.Height), 0, _paint.Height - 1);
        ReadOnlySpan<byte> pixel = PaintPixels.AsSpan(((row * _paint.Width) + column) * 4, 4);
        return new Vector4(pixel[0], pixel[1], pixel[2], pixel[3]) / 255f;
    }

    private float[] Metres => _metres.Value;

    private float[] ToMetres()
    {
        if (_size.X <= 0f || _size.X != _size.Z)
        {
            throw new ContentException($"The terrain '{Name}' must be a square.");
        }

        ReadOnlySpan<ushort> values = Heights.Values;
        var metres = new float[values.Length];
        for (int i = 0; i < metres.Length; i++)
        {
            metres[i] = values[i] * (_size.Y / ushort.MaxValue);
        }

        return metres;
    }

    private Plant[] ReadPlaces()
    {
        if (_plantPlaces == null)
        {
            return [];
        }

        var places = new List<Plant>();
        int line = 0;
        foreach (ReadOnlySpan<char> text in _plantPlaces!.Text.AsSpan().EnumerateLines())
        {
            line++;
            if (!text.IsWhiteSpace())
            {
                places.Add(ReadPlace(text) ?? throw new ContentException(
                    $"{_plantPlaces.Name}:{line}: here should be the name of a plant and 5 numbers, not '{text}'."));
            }
        }

        return places.ToArray();
    }

    private Plant? ReadPlace(ReadOnlySpan<char> text)
    {
        Span<Range> parts = stackalloc Range[8];
        int count = text.Split(parts, ',');
        if (count is not (6 or 7))
        {
            return null;
        }

        int kind = FindKind(text[parts[0]].Trim());
        Span<float> numbers = stackalloc float[count - 1];
        for (int i = 0; i < numbers.Length; i++)
        {
            if (kind < 0 || !float.TryParse(text[parts[i + 1]], CultureInfo.InvariantCulture, out numbers[i]))
            {
                return null;
            }
        }

        float height = numbers.Length > 5 ? numbers[5] : GetHeight(numbers[0], numbers[1]);
        var position = new Vector3(numbers[0], height, numbers[1]);
        return new Plant(kind, position, numbers[2], numbers[3], numbers[4]);
    }

    /// <summary>The number of a kind, which it gets with its first plant; less than 0 for a name that nobody knows.</summary>
    private int FindKind(ReadOnlySpan<char> name)
    {
        for (int i = 0; i < _kinds.Count; i++)
        {
            if (name.SequenceEqual(_kinds[i].name))
            {
                return i;
            }
        }

        foreach (PlantKind kind in _plantTable == null ? _plants : _plants.Concat(_plantTable!.plants))
        {
            if (name.SequenceEqual(kind.name))
            {
                _kinds.Add(kind);
                return _kinds.Count - 1;
            }
        }

        return -1;
    }
}
