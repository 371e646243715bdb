/*
 * Holds the members that a spawner brings together when it picks this set by chance.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A pack that comes together.</summary>
public sealed class SpawnerSet
{
    [Authored] private List<SpawnObject> objectsToSpawn = new();

    public IReadOnlyList<SpawnObject> ObjectsToSpawn => objectsToSpawn;
}
