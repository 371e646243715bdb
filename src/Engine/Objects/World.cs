using System;
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.Engine;

/// <summary>
/// The running scene with its clock: it creates, runs and destroys all that lives in it. There is one at a time, so that
/// a component needs no way to its world; a test makes a new one.
/// </summary>
public sealed partial class World
{
    private readonly List<Entity> _roots = new();
    private readonly List<WorldSystem> _systems = new();
    private readonly Stack<List<Component>> _spareLists = new();
    private readonly Pass _steps = new(Hooks.Step);
    private readonly Pass _frames = new(Hooks.Frame);
    private readonly Pass _lates = new(Hooks.Late);
    private List<Component> _starts = new();
    private List<Component> _spareStarts = new();

    public World(IWindow? window = null)
    {
        Window = window ?? new HeadlessWindow();
        Routines = new RoutineScheduler(this);
        DelayedCalls = new DelayedCalls(this);
        Clock = new Clock();
        Scenes = new SceneChanger(this);
        Current = this;
    }

    /// <summary>The one world that runs.</summary>
    public static World Current { get; private set; } = new();

    /// <summary>Rises whenever objects come to life. A search that has found nothing needn't be made again before.</summary>
    public static int Awakenings { get; private set; }

    /// <summary>Where this world is shown; without a real one, a stand-in.</summary>
    public IWindow Window { get; }

    public InputState Input { get; } = new();

    public Clock Clock { get; }

    public SceneChanger Scenes { get; }

    public SideWork SideWork { get; } = new();

    public IReadOnlyList<Entity> Roots => _roots;

    /// <summary>The program is about to end: nothing new should be made that outlives a frame.</summary>
    public bool IsQuitting { get; private set; }

    internal RoutineScheduler Routines { get; }

    internal DelayedCalls DelayedCalls { get; }

    /// <summary>The system of a type: physics, animation, drawing … It is made when somebody first asks for it.</summary>
    public T GetSystem<T>()
        where T : WorldSystem, new()
    {
        foreach (WorldSystem system in _systems)
        {
            if (system is T found)
            {
                return found;
            }
        }

        var made = new T();
        int place = _systems.Count;
        while (place > 0 && _systems[place - 1].Order > made.Order)
        {
            place--;
        }

        _systems.Insert(place, made);
        made.Attach(this);
        return made;
    }

    /// <summary>One frame, in the order that all components rely on. The time is the real one since the last frame.</summary>
    public void RunFrame(float realSeconds)
    {
        Clock.BeginFrame(realSeconds);
        Input.BeginFrame(realSeconds);
        Each(static system => system.OnInput());
        RunStarts();
        while (Clock.TakeStep())
        {
            _steps.Run();
            Each(static system => system.OnStep());
            Routines.Resume(FramePhase.Step);
        }

        Each(static system => system.OnMotion());
        _frames.Run();
        Routines.Resume(FramePhase.Frame);
        DelayedCalls.Run();
        Each(static system => system.OnPose());
        _lates.Run();
        Each(static system => system.OnDraw());
        Routines.Resume(FramePhase.End);
        DestroyWhatIsDue();
        Scenes.ChangeIfAsked();
    }

    /// <summary>Tells all components that the program went to the background or came back.</summary>
    public void NotifyPause(bool paused)
    {
        ForEachCreated(component => component.OnPaused(paused));
    }

    public void NotifyQuit()
    {
        IsQuitting = true;
        ForEachCreated(component => component.OnQuitting());
    }

    /// <summary>Destroys everything and lets the systems release what they hold.</summary>
    public void Shutdown()
    {
        IsQuitting = true;
        for (int i = _roots.Count - 1; i >= 0; i--)
        {
            if (i < _roots.Count)
            {
                DestroyNow(_roots[i]);
            }
        }

        Each(static system => system.OnShutdown());
        _systems.Clear();
    }

    internal Entity Add(Entity entity, Entity? parent)
    {
        if (parent is { IsDead: true })
        {
            throw new InvalidOperationException($"'{entity.Name}' can't go below '{parent}'.");
        }

        if (parent is null)
        {
            _roots.Add(entity);
        }
        else
        {
            entity.Transform.LinkTo(parent.Transform);
        }

        entity.SetWorld(parent is null ? this : parent.IsInScene ? this : null);
        if (entity.IsInScene)
        {
            ApplyActive(entity);
        }

        return entity;
    }

    /// <summary>Brings all roots of a new scene to life: every one exists before the first hook runs.</summary>
    internal void AddScene(IReadOnlyList<Entity> roots)
    {
        List<Component> awakened = RentList();
        foreach (Entity root in roots)
        {
            _roots.Add(root);
            root.SetWorld(this);
        }

        foreach (Entity root in roots)
        {
            MarkActive(root, root.IsSelfActive, awakened);
        }

        Awaken(awakened);
        ReturnList(awakened);
    }

    internal void Reparent(Entity entity, Transform? parent)
    {
        bool wasRoot = entity.Transform.Parent is null;
        entity.Transform.LinkTo(parent);
        if (wasRoot && parent is not null)
        {
            _roots.Remove(entity);
        }
        else if (!wasRoot && parent is null)
        {
            _roots.Add(entity);
        }

        ApplyActive(entity);
        List<Component> moved = RentList();
        entity.GetAllInChildren(moved);
        foreach (Component component in moved)
        {
            component.OnParentsChanged();
        }

        ReturnList(moved);
    }

    internal void NotifySceneEnding() => Each(static system => system.OnSceneEnding());

    internal void NotifySceneLoaded() => Each(static system => system.OnSceneLoaded());

    internal int IndexOfRoot(Entity entity) => _roots.IndexOf(entity);

    internal void MoveRoot(Entity entity, int index)
    {
        _roots.Remove(entity);
        _roots.Insert(Math.Clamp(index, 0, _roots.Count), entity);
    }

    /// <summary>Makes the flag "active in the hierarchy" true to the own flags, with all hooks that follow from it.</summary>
    internal void ApplyActive(Entity entity)
    {
        bool active = entity.IsSelfActive && (entity.Parent is null || entity.Parent.IsActive);
        if (entity.IsActive == active || entity.IsDead)
        {
            return;
        }

        List<Component> changed = RentList();
        MarkActive(entity, active, changed);
        entity.Transform.Parent?.OnChildrenChanged();
        if (active)
        {
            Awaken(changed);
        }
        else
        {
            foreach (Component component in changed)
            {
                Announce(component);
                if (!component.IsDead && !component.Owner!.IsActive)
                {
                    RoutineScheduler.StopAll(component);
                }
            }
        }

        ReturnList(changed);
    }

    /// <summary>Runs the creation hook, if it hasn't run, and enable back to back.</summary>
    internal void Create(Component component)
    {
        // An earlier component of the same batch may have switched this one off or destroyed it.
        if (component.IsDead || component.IsEnding || !component.Owner!.IsActive)
        {
            return;
        }

        if (!component.IsCreated)
        {
            component.IsCreated = true;
            Guard(component, static c => c.OnCreated());
        }

        Announce(component);
    }

    /// <summary>
    /// Compares what a component should be with what its hooks were told last. The new state is stored before the hook runs,
    /// so hooks may switch things on and off themselves and every nesting comes out right.
    /// </summary>
    internal void Announce(Component component)
    {
        bool live = !component.IsDead && component.IsLive;
        if (live == component.IsAnnounced)
        {
            return;
        }

        component.IsAnnounced = live;
        component.IsRunning = live && component.IsStarted;
        Guard(component, live ? static c => c.OnEnabled() : static c => c.OnDisabled());
        if (component is { IsAnnounced: true, IsStarted: false, IsQueuedForStart: false })
        {
            component.IsQueuedForStart = true;
            _starts.Add(component);
        }
    }

    private static void MarkActive(Entity entity, bool active, List<Component> changed)
    {
        if (entity.IsActive == active || (active && !entity.IsSelfActive))
        {
            return;
        }

        entity.IsActive = active;
        changed.AddRange(entity.ComponentList);
        for (int i = 0; i < entity.Transform.ChildCount; i++)
        {
            MarkActive(entity.Transform.GetChild(i).Entity, active, changed);
        }
    }

    private static void Guard(Component component, Action<Component> hook)
    {
        try
        {
            hook(component);
        }
        catch (Exception error)
        {
            Log.Exception(error, component);
        }
    }

    /// <summary>Sorts by run order and keeps the rest as it is; usually there is nothing to do.</summary>
    private static void SortByRunOrder(List<Component> components)
    {
        for (int i = 1; i < components.Count; i++)
        {
            if (components[i].Class.RunOrder < components[i - 1].Class.RunOrder)
            {
                Component[] sorted = components.OrderBy(component => component.Class.RunOrder).ToArray();
                components.Clear();
                components.AddRange(sorted);
                return;
            }
        }
    }

    private void Awaken(List<Component> components)
    {
        Awakenings++;
        SortByRunOrder(components);
        foreach (Component component in components)
        {
            Create(component);
        }
    }

    private void RunStarts()
    {
        while (_starts.Count > 0)
        {
            List<Component> batch = _starts;
            _starts = _spareStarts;
            _spareStarts = batch;
            SortByRunOrder(batch);
            foreach (Component component in batch)
            {
                component.IsQueuedForStart = false;
                if (!component.IsAnnounced || component.IsStarted)
                {
                    continue;
                }

                component.IsStarted = true;
                Guard(component, static c => c.OnStarted());
                component.IsRunning = component.IsAnnounced;
                _steps.Join(component);
                _frames.Join(component);
                _lates.Join(component);
            }

            batch.Clear();
        }
    }

    private void Each(Action<WorldSystem> call)
    {
        for (int i = 0; i < _systems.Count; i++)
        {
            try
            {
                call(_systems[i]);
            }
            catch (Exception error)
            {
                Log.Exception(error, _systems[i]);
            }
        }
    }

    private void ForEachCreated(Action<Component> call)
    {
        List<Component> all = RentList();
        foreach (Entity root in _roots)
        {
            root.GetAllInChildren(all, includeInactive: true);
        }

        foreach (Component component in all)
        {
            if (component.IsCreated && !component.IsDead)
            {
                Guard(component, call);
            }
        }

        ReturnList(all);
    }

    private List<Component> RentList() => _spareLists.Count > 0 ? _spareLists.Pop() : new List<Component>();

    private void ReturnList(List<Component> list)
    {
        list.Clear();
        _spareLists.Push(list);
    }
}
