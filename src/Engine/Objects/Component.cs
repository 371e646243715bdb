using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>
/// The behaviour of an entity. The hooks below run in the order in which they stand here; see <see cref="World.RunFrame"/>
/// for the frame. An error that leaves a hook is logged and the frame goes on.
/// </summary>
public abstract class Component : EngineObject
{
    private bool _componentEnabled = true;

    protected Component()
    {
        Class = ClassInfo.Of(GetType());
    }

    internal ClassInfo Class { get; }

    internal Entity? Owner { get; set; }

    internal bool IsCreated { get; set; }

    internal bool IsStarted { get; set; }

    internal bool IsQueuedForStart { get; set; }

    /// <summary>What the hooks have been told last: true between enable and disable.</summary>
    internal bool IsAnnounced { get; set; }

    /// <summary>The one flag that the passes over all components read.</summary>
    internal bool IsRunning;

    internal bool IsEnding { get; set; }

    internal List<Routine>? Routines { get; set; }

    public Entity Entity => Owner ?? throw new InvalidOperationException($"This {GetType().Name} has been destroyed.");

    public Transform Transform => Entity.Transform;

    /// <summary>The component's own switch. Whether it runs depends on its entity, too: see <see cref="IsLive"/>.</summary>
    public bool ComponentEnabled
    {
        get => _componentEnabled;
        set
        {
            if (_componentEnabled == value)
            {
                return;
            }

            _componentEnabled = value;
            if (IsCreated && !IsDead)
            {
                Entity.World.Announce(this);
            }
        }
    }

    /// <summary>Enabled, on an entity that is active in the hierarchy, and not being destroyed.</summary>
    public bool IsLive => _componentEnabled && IsCreated && !IsDead && !IsEnding && Owner!.IsActive;

    /// <summary>Runs a routine that belongs to this component. Its first step runs now, up to the first wait.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps) => Entity.World.Routines.Start(this, steps);

    public void StopRoutine(Routine? routine)
    {
        if (routine is not null)
        {
            RoutineScheduler.Stop(routine);
        }
    }

    public void StopAllRoutines() => RoutineScheduler.StopAll(this);

    /// <summary>Calls a method without arguments by name after a time; it survives deactivation and ends with the object.</summary>
    public void CallLater(string method, float gameSeconds) => Entity.World.DelayedCalls.Add(this, method, gameSeconds);

    public void CancelCalls(string? method = null) => Entity.World.DelayedCalls.Cancel(this, method);

    public override string ToString() => Owner is null ? GetType().Name : $"{Owner.Name} ({GetType().Name})";

    /// <summary>Once, as soon as the entity is active for the first time; all objects of the scene or copy exist by then.</summary>
    protected internal virtual void OnCreated()
    {
    }

    protected internal virtual void OnEnabled()
    {
    }

    /// <summary>Once, at the head of the component's first frame.</summary>
    protected internal virtual void OnStarted()
    {
    }

    /// <summary>At every physics step, before the simulation moves.</summary>
    protected internal virtual void OnStep()
    {
    }

    protected internal virtual void OnFrame()
    {
    }

    /// <summary>After all per-frame work, animation and inverse kinematics; before drawing.</summary>
    protected internal virtual void OnLate()
    {
    }

    protected internal virtual void OnDisabled()
    {
    }

    protected internal virtual void OnRemoved()
    {
    }

    /// <summary>The program went to the background (true) or came back.</summary>
    protected internal virtual void OnPaused(bool paused)
    {
    }

    protected internal virtual void OnQuitting()
    {
    }

    /// <summary>
    /// A collider has come into a trigger volume: told to both sides, on the collider's entity and on that of its body, and
    /// to disabled components, too. What stands inside when a volume is switched on comes into it.
    /// </summary>
    protected internal virtual void OnTriggerEntered(Collider other)
    {
    }

    /// <summary>At each physics step between entering and leaving.</summary>
    protected internal virtual void OnTriggerStaying(Collider other)
    {
    }

    /// <summary>Not told when either side was destroyed or switched off inside.</summary>
    protected internal virtual void OnTriggerLeft(Collider other)
    {
    }

    /// <summary>A rigid body has begun to touch something solid, or something has begun to touch it.</summary>
    protected internal virtual void OnContact(in Contact contact)
    {
    }

    /// <summary>The entity is on another layer.</summary>
    internal virtual void OnLayerChanged()
    {
    }

    /// <summary>The entity, or one above it, has another parent.</summary>
    internal virtual void OnParentsChanged()
    {
    }
}
