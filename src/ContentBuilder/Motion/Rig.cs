using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// The bones of a body, parents first, with their places at rest. No bone is turned at rest, which keeps every formula simple.
/// </summary>
public sealed class Rig
{
    private readonly Dictionary<string, int> _places = new();
    private readonly List<string> _names = new();
    private readonly List<int> _parents = new();
    private readonly List<Vector3> _positions = new();

    public int Count => _names.Count;

    public IReadOnlyList<string> Names => _names;

    public IReadOnlyList<int> Parents => _parents;

    /// <summary>In the body's own space.</summary>
    public IReadOnlyList<Vector3> Positions => _positions;

    public int this[string name] => _places[name];

    public Vector3 At(string name) => _positions[_places[name]];

    public void Add(string name, string? parent, float x, float y, float z)
    {
        _places[name] = _names.Count;
        _names.Add(name);
        _parents.Add(parent is null ? -1 : _places[parent]);
        _positions.Add(new Vector3(x, y, z));
    }
}
