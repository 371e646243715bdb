using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Utility;

/// <summary>
/// Tells who is inside a volume and meets the conditions on its object. <see cref="onEnter"/> and <see cref="onExit"/> come at
/// the contact; that the volume has filled or emptied is found every half second, so a quick visit goes unnoticed. For makers
/// of levels: see PartsYard.
/// </summary>
public sealed class Trigger : Component
{
    private static readonly Wait s_pause = Wait.Seconds(0.5f);

    public GameEvent onSomeoneBecomeInside = new();
    public GameEvent<Collider> onEnter = new();
    public GameEvent<Collider> onExit = new();
    public GameEvent onBecomeEmpty = new();

    private readonly List<Collider> objectsInside = new();
    private bool hasSomeoneInside;

    public bool HasInside
    {
        get
        {
            objectsInside.RemoveAll(static inside => inside == null);
            return objectsInside.Count > 0;
        }
    }

    /// <summary>The volume is off until the level stands, so that what was placed inside it enters it then.</summary>
    public IEnumerator<Wait> Run()
    {
        Collider? volume = Entity.Get<Collider>();
        if (volume == null)
        {
            Log.Error("A trigger needs a collider", this);
            yield break;
        }

        volume.ComponentEnabled = false;
        yield return LevelChange.Settled;

        yield return Wait.Seconds(Chance.Share);
        volume.ComponentEnabled = true;
        while (true)
        {
            if (ComponentEnabled)
            {
                CheckOccupancy();
            }

            yield return s_pause;
        }
    }

    protected override void OnStarted() => this.StartTask(Run());

    protected override void OnTriggerEntered(Collider other)
    {
        if (ConditionChecker.IsSatisfied(Entity, other) && !objectsInside.Contains(other))
        {
            objectsInside.Add(other);
            onEnter.Raise(other);
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        objectsInside.Remove(other);
        if (ConditionChecker.IsSatisfied(Entity, other))
        {
            onExit.Raise(other);
        }
    }

    private void CheckOccupancy()
    {
        objectsInside.RemoveAll(static inside => inside == null || !inside.Entity.IsActive);
        bool isOccupied = objectsInside.Count > 0;
        if (isOccupied == hasSomeoneInside)
        {
            return;
        }

        hasSomeoneInside = isOccupied;
        (isOccupied ? onSomeoneBecomeInside : onBecomeEmpty).Raise();
    }
}
