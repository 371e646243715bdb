/*
 * Destroys objects, either at once through DestroyNow or later through the _doomed queue, which
 * DestroyWhatIsDue empties of entries whose time has come. DestroyNow gathers the components
 * concerned, announces their end, runs their removal hooks, marks them dead and finally detaches
 * the subject. The passes only note a removal at that point; their lists are cleaned by the sweeps
 * that close DestroyWhatIsDue.
 */
using System.Collections.Generic;

namespace Emberwold.Engine;

public sealed partial class World
{
    private readonly List<(EngineObject Subject, double Due)> _doomed = new();

    /// <summary>Destroys at the end of the frame in which the delay has passed.</summary>
    internal void Destroy(EngineObject? subject, float gameSeconds)
    {
        if (subject != null)
        {
            _doomed.Add((subject, Clock.Now + gameSeconds));
        }
    }

    /// <summary>Disables, stops routines, runs the destroy hooks, and only then cuts the ties: siblings still answer in hooks.</summary>
    internal void DestroyNow(EngineObject? subject)
    {
        if (subject == null)
        {
            return;
        }

        List<Component> components = RentList();
        switch (subject)
        {
            case Entity entity:
                entity.GetAllInChildren(components, includeInactive: true);
                break;
            case Component component:
                components.Add(component);
                break;
            case DataAsset asset:
                RemoveAsset(asset);
                break;
        }

        foreach (Component component in components)
        {
            // The flag is set before the announcement, so a nested DestroyNow that reaches the
            // same component doesn't announce it twice.
            if (!component.IsEnding)
            {
                component.IsEnding = true;
                Announce(component);
            }
        }

        foreach (Component component in components)
        {
            // A hook that ran earlier in this loop may itself have destroyed a component further
            // down the list.
            if (component.IsDead)
            {
                continue;
            }

            RoutineScheduler.StopAll(component);
            if (component.IsCreated)
            {
                Guard(component, static c => c.OnRemoved());
            }
        }

        // Marking waits until the hooks of the whole subtree have run, so none of them finds a
        // sibling dead merely because of this loop. Clearing IsRunning makes a pass in progress
        // skip the component, which stays in the pass's list so that its index still holds.
        foreach (Component component in components)
        {
            component.IsDead = true;
            component.IsRunning = false;
            _steps.NoteRemoval(component);
            _frames.NoteRemoval(component);
            _lates.NoteRemoval(component);
        }

        CutTies(subject);
        ReturnList(components);
    }

    private static void Bury(Entity entity)
    {
        // Child links inside the buried tree are left in place, so ChildCount stays steady during
        // the walk.
        for (int i = 0; i < entity.Transform.ChildCount; i++)
        {
            Bury(entity.Transform.GetChild(i).Entity);
        }

        foreach (Component component in entity.ComponentList)
        {
            component.Owner = null;
        }

        entity.ComponentList.Clear();
        entity.IsDead = true;
        entity.IsActive = false;
        entity.Transform.IsDead = true;
        entity.Transform.Owner = null;
    }

    private static void RemoveAsset(DataAsset asset)
    {
        // Unlike a component, an asset is already dead when its hook runs.
        asset.IsDead = true;
        try
        {
            asset.OnRemoved();
        }
        catch (System.Exception error)
        {
            Log.Exception(error, asset);
        }
    }

    private void CutTies(EngineObject subject)
    {
        // Hooks may have destroyed the subject meanwhile; a dead entity or a component without an
        // owner has no ties left to cut.
        if (subject is Entity root && !root.IsDead)
        {
            if (root.Transform.Parent is null)
            {
                _roots.Remove(root);
            }

            root.Transform.LinkTo(null);
            root.SetWorld(null);
            Bury(root);
        }
        else if (subject is Component { Owner: { } owner } single)
        {
            owner.ComponentList.Remove(single);
            single.Owner = null;
        }
    }

    private void DestroyWhatIsDue()
    {
        // Entries not yet due move to the front as the loop goes. With A due, B later and C due, B
        // lands at index 0, kept ends at 1, and the two places behind it are removed. Count is
        // read anew each round, so whatever a hook queues without delay goes in this same call.
        int kept = 0;
        for (int i = 0; i < _doomed.Count; i++)
        {
            (EngineObject subject, double due) = _doomed[i];
            if (due > Clock.Now)
            {
                _doomed[kept++] = _doomed[i];
            }
            else
            {
                DestroyNow(subject);
            }
        }

        _doomed.RemoveRange(kept, _doomed.Count - kept);
        _steps.Sweep();
        _frames.Sweep();
        _lates.Sweep();
    }
}
