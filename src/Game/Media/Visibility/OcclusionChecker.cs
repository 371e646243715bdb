/*
 * Tests registered balls against the camera's view in every late update and tells each listener
 * when its answer changes. Listeners find the checker through the static Checker property and
 * register themselves; Check then calls their OnStateChanged. A listener stands in addedListeners
 * until its first test, which is reported whatever the result.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Beside a camera: tells whoever has registered whether that camera can see him.</summary>
public sealed class OcclusionChecker : Component
{
    private static OcclusionChecker? checker;

    private readonly List<OcclusionCheckListener> listeners = new();
    private readonly HashSet<OcclusionCheckListener> addedListeners = new();
    private Camera? camera;

    public enum EventType
    {
        Unknown = 0,
        StartVisbile = 1,
        StartInvisible = 2,
        BecomeVisible = 3,
        BecomeInvisible = 4,
    }

    /// <summary>That of the loaded level, or none.</summary>
    public static OcclusionChecker? Checker
    {
        get
        {
            // The search runs only while no checker is held; later calls get the one already
            // found.
            if (checker == null)
            {
                checker = Objects.FindFirst<OcclusionChecker>();
            }

            return checker;
        }
    }

    public void RegisterListener(OcclusionCheckListener listener)
    {
        if (!listeners.Contains(listener))
        {
            listeners.Add(listener);
            addedListeners.Add(listener);
        }
    }

    public void UnregisterListener(OcclusionCheckListener listener)
    {
        listeners.Remove(listener);
        addedListeners.Remove(listener);
    }

    protected override void OnCreated() => camera = Entity.Get<Camera>();

    protected override void OnEnabled() => UpdateManager.RegisterLateUpdateHandler(Check);

    protected override void OnDisabled() => UpdateManager.UnregisterLateUpdateHandler(Check);

    /// <summary>Backwards, since whoever is told may unregister himself.</summary>
    private void Check()
    {
        for (int i = listeners.Count - 1; i >= 0; i--)
        {
            // One handler may unregister several listeners. With five in the list, if the call at
            // index 4 removes three, two are left: indices 3 and 2 are skipped and the loop goes
            // on at 1.
            if (i >= listeners.Count)
            {
                continue;
            }

            OcclusionCheckListener listener = listeners[i];
            if (listener == null)
            {
                listeners.RemoveAt(i);
                continue;
            }

            bool isSeen = camera!.Sees(listener.Position, listener.Radius);
            // Remove is true only at the first test after registering. Without it a new listener
            // out of sight would hear nothing, since its IsVisible is false from the start and
            // equals isSeen.
            if (addedListeners.Remove(listener))
            {
                listener.OnStateChanged(isSeen ? EventType.StartVisbile : EventType.StartInvisible);
            }
            else if (isSeen != listener.IsVisible)
            {
                listener.OnStateChanged(isSeen ? EventType.BecomeVisible : EventType.BecomeInvisible);
            }
        }
    }
}
