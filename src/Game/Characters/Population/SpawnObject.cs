using Emberwold.Engine;

namespace Emberwold;

/// <summary>One of a pack.</summary>
public sealed class SpawnObject
{
    [Authored] private Entity? objectToSpawn;

    /// <summary>What his death changes in the world.</summary>
    [Authored] private DatabaseVaribleReference variable = new();

    public Entity? ObjectToSpawn => objectToSpawn;

    public DatabaseVaribleReference Variable => variable;
}
