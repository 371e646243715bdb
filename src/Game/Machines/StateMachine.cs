using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold.WorldMachine;

/// <summary>
/// Scripts the world: layers of nodes with actions, and transitions with conditions between them. What a file holds never runs
/// itself. Whoever needs it makes a copy of his own, steps it and deletes it.
/// </summary>
public partial class StateMachine : StateMachineObject, IFileAsset
{
    /// <summary>What is said while this runs goes into the player's log of talks.</summary>
    public bool writesToLog = true;

    private protected ObjectVariable? stateMachineOwner;
    private protected LayersGroup? layersGroup;
    private protected VariablesGroup? variablesGroup;

    private readonly List<StateMachineObject?> objects = new();
    private GameEvent<StateMachineObject>? onNewObjectAdded;
    private GameEvent<StateMachineObject>? onObjectDeleted;

    public static AssetKind FileKind => MachineFiles.MachinesKind;

    /// <summary>What the player reads as its name.</summary>
    public LocalizedStringBundle StateMachineName { get; internal set; } = new();

    public LocalizedStringBundle DefaultCharacterName { get; internal set; } = new();

    public LocalizedStringBundle DefaultPlayerName { get; internal set; } = new();

    /// <summary>A note of whoever wrote it.</summary>
    public string Description { get; internal set; } = "";

    /// <summary>While parts are being removed it has gaps.</summary>
    public IReadOnlyList<StateMachineObject?> AllObjects => objects;

    public LayersGroup? LayersRoot => layersGroup;

    public VariablesGroup? VariablesRoot => variablesGroup;

    /// <summary>Whom the running copy belongs to.</summary>
    public Entity? OwnerObject => stateMachineOwner == null ? null : stateMachineOwner.Object;

    public GameEvent<StateMachineObject> OnNewObjectAdded => onNewObjectAdded ??= new GameEvent<StateMachineObject>();

    /// <summary>The part reads as none by then.</summary>
    public GameEvent<StateMachineObject> OnObjectDeleted => onObjectDeleted ??= new GameEvent<StateMachineObject>();

    /// <summary>A new machine with its owner variable and default layers.</summary>
    public static T CreateStateMachine<T>()
        where T : StateMachine, new()
    {
        var machine = new T();
        machine.AddOwnerVariable();
        machine.Initialize();
        return machine;
    }

    /// <summary>Makes the trees of a new machine.</summary>
    public virtual void Initialize()
    {
        AddRoots();
        layersGroup!.CreateSubObject<ActionsLayer>()!.LayerName = "Actions layer";
        layersGroup.CreateSubObject<EventLayer>()!.LayerName = "Event layer";
        AddVariablesRoot();
    }

    public T? CreateStateMachineObject<T>()
        where T : StateMachineObject
    {
        return CreateStateMachineObject(typeof(T)) as T;
    }

    public StateMachineObject? CreateStateMachineObject(Type type)
    {
        if (!type.IsSubclassOf(typeof(StateMachineObject)))
        {
            Log.Error("Can't create object not derived from StateMachineObject", this);
            return null;
        }

        var made = (StateMachineObject)ClassInfo.Of(type).Make();
        objects.Add(made);
        made.IsCreatedInRuntime = IsInstance;
        made.Join(this);
        (made.IfExists() as IInitializableStateMachineObject)?.Initialize();
        onNewObjectAdded?.Raise(made);
        RaiseChanged(made);
        return made;
    }

    public int GetObjectID(StateMachineObject sought)
    {
        // In a copy the place is known, unless something before it was removed.
        int known = sought.OriginalID;
        return (uint)known < (uint)objects.Count && ReferenceEquals(objects[known], sought) ? known : objects.IndexOf(sought);
    }

    public StateMachineObject? GetObjectByID(int id) => (uint)id < (uint)objects.Count ? objects[id] : null;

    public StateMachineObject? GetObjectByOriginalID(int id)
    {
        return id < 0 ? null : Find<StateMachineObject>(part => part.OriginalID == id);
    }

    public T? Find<T>(Predicate<T> fits)
        where T : StateMachineObject
    {
        foreach (StateMachineObject? part in objects)
        {
            if (part.IfExists() is T candidate && fits(candidate))
            {
                return candidate;
            }
        }

        return null;
    }

    public IEnumerable<T> FindAll<T>()
        where T : StateMachineObject
    {
        foreach (StateMachineObject? part in objects)
        {
            if (part.IfExists() is T wanted)
            {
                yield return wanted;
            }
        }
    }

    public T? GetStateMachineObject<T>()
        where T : StateMachineObject
    {
        return Find<T>(static _ => true);
    }

    public List<Variable> GetAllVariables() => [.. FindAll<Variable>()];

    /// <summary>Whom a machine belongs to is known without a save.</summary>
    public virtual bool CanBeSaved(StateMachineObject part) => part != stateMachineOwner;

    /// <summary>The variable belongs to one node or condition and not to the whole machine.</summary>
    public virtual bool IsInPlaceVariable(Variable variable)
    {
        return variable != stateMachineOwner
            && (variablesGroup == null || !variablesGroup.Contains(variable, includeChildren: true));
    }

    /// <summary>Tells the machine's own listeners that a part of it has changed.</summary>
    internal void Forward(StateMachineObject changed) => RaiseChanged(changed);

    internal T? FindHolder<T>(StateMachineObject held, Func<T, StateMachineObject, bool> claims)
        where T : StateMachineObject
    {
        foreach (StateMachineObject? part in objects)
        {
            if (part.IfExists() is T candidate && claims(candidate, held))
            {
                return candidate;
            }
        }

        return null;
    }

    internal void AddOwnerVariable()
    {
        stateMachineOwner = CreateStateMachineObject<ObjectVariable>()!;
        stateMachineOwner.VariableName = "Owner";
    }

    internal void AddRoots()
    {
        layersGroup = CreateStateMachineObject<LayersGroup>()!;
        layersGroup.GroupName = "Root";
    }

    internal virtual void AddVariablesRoot() => AddVariablesRoot<VariablesGroup>();

    private protected void AddVariablesRoot<T>()
        where T : VariablesGroup
    {
        variablesGroup = CreateStateMachineObject<T>()!;
        variablesGroup.GroupName = "Root";
    }
}
