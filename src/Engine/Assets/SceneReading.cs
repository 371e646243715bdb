using System.Collections.Generic;
using System.Threading;

namespace Emberwold.Engine;

/// <summary>Reads a scene root by root, so that loading can be spread over frames.</summary>
internal sealed class SceneReading(ContentReader reader)
{
    private readonly List<Entity> _roots = new();
    private IEnumerator<Entity>? _entities;

    public IReadOnlyList<Entity> Roots => _roots;

    public float Progress => reader.Progress;

    /// <summary>False when all is read and all references are set.</summary>
    public bool MoveNext()
    {
        using Lock.Scope scope = Assets.Gate.EnterScope();
        _entities ??= reader.ReadScene().GetEnumerator();
        if (_entities.MoveNext())
        {
            _roots.Add(_entities.Current);
            return true;
        }

        reader.Finish();
        reader.Dispose();
        return false;
    }
}
