using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Marks an object of the level that <see cref="Spawner"/>s copy. It is never saved, never removed, and its copies have no
/// such mark. For makers of levels: see BeastYard.
/// </summary>
public sealed class SpawnerTemplate : Component;
