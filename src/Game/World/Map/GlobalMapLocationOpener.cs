using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Who walks by sees the place: from then on all ways into it below the same root are in the list of journeys.</summary>
public sealed class GlobalMapLocationOpener : Component
{
    private readonly List<GlobalMapCharacter> charactersInside = new();

    protected override void OnTriggerEntered(Collider other)
    {
        if (other.Entity.GetInParents<GlobalMapCharacter>() is { } walker)
        {
            charactersInside.Add(walker);
            StopAllRoutines();
            StartRoutine(Open());
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (other.Entity.GetInParents<GlobalMapCharacter>() is { } walker)
        {
            charactersInside.Remove(walker);
        }
    }

    private IEnumerator<Wait> Open()
    {
        yield return LevelChange.Settled;

        if (charactersInside.Exists(static walker => walker != null))
        {
            Transform.Root.Entity.GetAllInChildren<GlobalMapEntryPoint>().ForEach(static place => place.OpenLocation());
        }
    }
}
