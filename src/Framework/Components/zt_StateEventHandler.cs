/*
 * Carries activity changes over to component states. OnCreated collects the target components
 * once, and SetState then hands a state name to each of them. The Bind methods hook SetState onto
 * an activity's start and stop callbacks, so the activity's name doubles as the state's name.
 * RefreshActivityStates pushes the present value of each activity in one sweep, whether or not it
 * is bound.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// An event handler that also switches the states of the character's components: those that bear the name of an activity
/// follow it.
/// </summary>
public abstract class zt_StateEventHandler : zt_EventHandler
{
    /// <summary>The topmost components of the character; each passes a state on to those below it.</summary>
    private readonly List<zt_Component> m_StateTargets = new();

    public void SetState(string state, bool setActive = true, bool recursive = true, bool includeDisabled = false)
    {
        foreach (zt_Component target in m_StateTargets)
        {
            // The list isn't pruned after OnCreated, so entries that compare equal to null are
            // passed over.
            if (target != null)
            {
                target.SetState(state, setActive, recursive, includeDisabled);
            }
        }
    }

    /// <summary>Makes all states agree with their activities.</summary>
    public void RefreshActivityStates()
    {
        foreach (zt_Event found in Events)
        {
            if (found is zt_Activity activity)
            {
                // Off is passed as well as on, so a state left on after its activity ended is
                // switched off too.
                SetState(activity.EventName, activity.Active);
            }
        }
    }

    public void ResetActivityStates()
    {
        foreach (zt_Component target in m_StateTargets)
        {
            if (target != null)
            {
                target.ResetState();
            }
        }
    }

    protected void BindStateToActivity(zt_Activity? a)
    {
        BindStateToActivityOnStart(a);
        BindStateToActivityOnStop(a);
    }

    protected void BindStateToActivityOnStart(zt_Activity? a)
    {
        if (ActivityInitialized(a))
        {
            // The callback keeps this copy of the name, not the activity. Binding twice makes
            // SetState run twice per start.
            string name = a!.EventName;
            a.StartCallbacks += () => SetState(name, true);
        }
    }

    protected void BindStateToActivityOnStop(zt_Activity? a)
    {
        if (ActivityInitialized(a))
        {
            string name = a!.EventName;
            a.StopCallbacks += () => SetState(name, false);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (zt_Component found in Transform.Root.Entity.GetAllInChildren<zt_Component>(includeInactive: true))
        {
            // Only the direct parent is looked at. A component whose parent also has one is left
            // out, because the parent passes states down to it.
            if (found.Entity.Parent.IfExists() is not { } parent || parent.Get<zt_Component>() is null)
            {
                m_StateTargets.Add(found);
            }
        }
    }

    /// <summary>
    /// Callers write a! after this, so true has to mean that the activity is not null.
    /// </summary>
    private bool ActivityInitialized(zt_Activity? a)
    {
        if (a is null)
        {
            Log.Error($"Error: ({this}) Activity is null.");
            return false;
        }

        if (string.IsNullOrEmpty(a.EventName))
        {
            Log.Error(
                $"Error: ({this}) Activity not initialized. "
                + "Make sure the event handler has run its Awake call before binding layers.");
            return false;
        }

        return true;
    }
}
