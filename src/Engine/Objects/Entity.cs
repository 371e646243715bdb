using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A named node of a scene with a transform and components in a fixed order. A template is an entity, too: one that is in
/// no scene, so that nothing on it ever runs and no search finds it.
/// </summary>
public sealed class Entity : EngineObject
{
    private readonly List<Component> _components = new(2);
    private World? _world;
    private int _layer;

    /// <summary>Makes an entity in the running scene. Below a rectangle it has one itself.</summary>
    public Entity(string name, Entity? parent = null, bool withRectangle = false)
        : this(name, withRectangle || parent is { HasRectangle: true } ? new RectTransform() : new Transform())
    {
        World.Current.Add(this, parent);
    }

    internal Entity(string name, Transform transform)
    {
        Name = name;
        Transform = transform;
        transform.Owner = this;
    }

    public string Name { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>0 to 31; see <see cref="Layers"/>.</summary>
    public int Layer
    {
        get => _layer;
        set
        {
            _layer = value;
            foreach (Component component in _components)
            {
                component.OnLayerChanged();
            }
        }
    }

    /// <summary>
    /// Never moves while the level runs: its shape may be baked into the navigation mesh and merged for drawing.
    /// </summary>
    public bool IsStatic { get; set; }

    public Transform Transform { get; private set; }

    public IReadOnlyList<Component> Components => _components;

    /// <summary>The entity's own flag.</summary>
    public bool IsSelfActive { get; internal set; } = true;

    /// <summary>Its own flag and those of all its parents; false for templates.</summary>
    public bool IsActive { get; internal set; }

    public bool IsInScene => _world is not null;

    public Entity? Parent => Transform.Parent?.Owner;

    public World World => _world ?? throw new InvalidOperationException($"The entity '{Name}' is in no scene.");

    /// <summary>Root entities only: outlives the next scene changes.</summary>
    public bool SurvivesSceneChange { get; private set; }

    /// <summary>Whether the entity is an element of the interface.</summary>
    internal bool HasRectangle => Transform is RectTransform;

    internal List<Component> ComponentList => _components;

    public void SetActive(bool active)
    {
        if (IsSelfActive == active)
        {
            return;
        }

        IsSelfActive = active;
        _world?.ApplyActive(this);
    }

    /// <summary>Makes the entity a root that scene changes leave alone.</summary>
    public void KeepAcrossScenes()
    {
        Transform.SetParent(null);
        SurvivesSceneChange = true;
    }

    public T Add<T>()
        where T : Component, new()
    {
        return (T)Add(typeof(T));
    }

    public Component Add(Type type)
    {
        var component = (Component)ClassInfo.Of(type).Make();
        Attach(component);
        if (IsActive)
        {
            World.Create(component);
        }

        return component;
    }

    /// <summary>The first component of a class or interface on this entity, or none.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (Component component in _components)
        {
            if (component is T found)
            {
                return found;
            }
        }

        return null;
    }

    public Component? Get(Type type)
    {
        foreach (Component component in _components)
        {
            if (type.IsInstanceOfType(component))
            {
                return component;
            }
        }

        return null;
    }

    public bool TryGet<T>([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out T? found)
        where T : class
    {
        found = Get<T>();
        return found is not null;
    }

    /// <summary>The first one on this entity or below it, depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !IsActive)
        {
            return null;
        }

        T? found = Get<T>();
        for (int i = 0; found is null && i < Transform.ChildCount; i++)
        {
            found = Transform.GetChild(i).Entity.GetInChildren<T>(includeInactive);
        }

        return found;
    }

    /// <summary>The nearest one on this entity or its parents.</summary>
    public T? GetInParents<T>(bool includeInactive = false)
        where T : class
    {
        for (Entity? entity = this; entity is not null; entity = entity.Parent)
        {
            if ((includeInactive || entity.IsActive) && entity.Get<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Adds all of a class or interface on this entity to the list, in component order.</summary>
    public void GetAll<T>(List<T> found)
        where T : class
    {
        foreach (Component component in _components)
        {
            if (component is T match)
            {
                found.Add(match);
            }
        }
    }

    public List<T> GetAll<T>()
        where T : class
    {
        var found = new List<T>();
        GetAll(found);
        return found;
    }

    /// <summary>Adds all on this entity and below it to the list, depth first and in component order.</summary>
    public void GetAllInChildren<T>(List<T> found, bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !IsActive)
        {
            return;
        }

        GetAll(found);
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            Transform.GetChild(i).Entity.GetAllInChildren(found, includeInactive);
        }
    }

    public List<T> GetAllInChildren<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        GetAllInChildren(found, includeInactive);
        return found;
    }

    /// <summary>The first entity of a name in this subtree, this one first, depth first.</summary>
    public Entity? FindInChildren(string name)
    {
        if (Name == name)
        {
            return this;
        }

        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i).Entity.FindInChildren(name) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>
    /// Calls every method of that name on the components of this entity, with the argument where it takes one. Nobody needs to
    /// answer; the result says whether somebody did.
    /// </summary>
    public bool SendMessage(string method, object? argument = null)
    {
        bool isTaken = false;
        for (int i = 0; i < _components.Count; i++)
        {
            Component component = _components[i];
            try
            {
                isTaken |= component.Class.CallByName(component, method, argument);
            }
            catch (Exception error)
            {
                isTaken = true;
                Log.Exception(error, component);
            }
        }

        return isTaken;
    }

    /// <summary>The same on this entity and then on all its parents.</summary>
    public bool SendMessageToParents(string method, object? argument = null)
    {
        bool isTaken = false;
        for (Entity? entity = this; entity is not null; entity = entity.Parent)
        {
            isTaken |= entity.SendMessage(method, argument);
        }

        return isTaken;
    }

    /// <summary>Makes a living copy of this entity, be it a template or one of the scene; the name gets "(Clone)".</summary>
    public Entity Copy(Entity? parent = null) => World.Current.Add(Copier.Copy(this), parent);

    public Entity Copy(Vector3 position, Quaternion rotation, Entity? parent = null)
    {
        Entity copy = Copier.Copy(this);
        copy.Transform.SetPoseUnder(parent, position, rotation);
        return World.Current.Add(copy, parent);
    }

    public override string ToString() => IsDead ? $"{Name} (destroyed)" : Name;

    /// <summary>An entity of a file, which comes to life when all of it has been read.</summary>
    internal static Entity MakeUnborn(bool withRectangle)
    {
        return new Entity("Entity", withRectangle ? new RectTransform() : new Transform());
    }

    internal void Attach(Component component)
    {
        component.Owner = this;
        _components.Add(component);
    }

    /// <summary>Turns a childless entity that is being made into an element of the interface.</summary>
    internal void UseRectangle()
    {
        var rectangle = new RectTransform { Owner = this };
        rectangle.LocalPosition = Transform.LocalPosition;
        rectangle.LocalRotation = Transform.LocalRotation;
        rectangle.LocalScale = Transform.LocalScale;
        Transform = rectangle;
    }

    internal void MoveTo(Transform? parent)
    {
        if (parent is not null)
        {
            SurvivesSceneChange = false;
        }

        if (_world is null)
        {
            Transform.LinkTo(parent);
        }
        else
        {
            _world.Reparent(this, parent);
        }
    }

    internal void SetWorld(World? world)
    {
        _world = world;
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            Transform.GetChild(i).Entity.SetWorld(world);
        }
    }
}
