/*
 * Gathers the renderers of its object and children when enabled, then switches them with each
 * visibility event of the OcclusionCheckListener on the same entity. Disabling unsubscribes and
 * empties the list, so the next enabling gathers afresh.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Switches off all that is seen of its object while the listener beside it is out of sight.</summary>
public sealed class RendererDisabler : Component
{
    private readonly List<Renderer> renderers = new();
    private OcclusionCheckListener? checker;

    public void OnStateChanged(bool visible)
    {
        foreach (Renderer renderer in renderers)
        {
            // The list dates from the last enabling, and a renderer may have gone since.
            if (renderer != null)
            {
                renderer.ComponentEnabled = visible;
            }
        }
    }

    protected override void OnEnabled()
    {
        Entity.GetAllInChildren(renderers);
        checker = Entity.Get<OcclusionCheckListener>();
        if (checker != null)
        {
            checker.OnVisibilityChanged.Add(OnStateChanged);
        }
    }

    protected override void OnDisabled()
    {
        if (checker != null)
        {
            checker.OnVisibilityChanged.Remove(OnStateChanged);
        }

        checker = null;
        renderers.Clear();
    }
}
