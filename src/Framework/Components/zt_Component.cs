using System;
using System.Collections.Generic;
using System.Reflection;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The base of the components that a first-person character is made of. Each has named states, whose presets change its
/// fields, knows its relatives in the hierarchy, and is bound to the character's event handler while it is enabled.
/// Overrides of the hooks call those here.
/// </summary>
public abstract partial class zt_Component : Component
{
    public bool Persist;

    /// <summary>The upper ones win; "Default" is always the last and is made when it is missing.</summary>
    public List<zt_State> States = new();

    private zt_StateManager? m_StateManager;
    private zt_EventHandler? m_EventHandler;
    private bool m_Initialized;

    public zt_StateManager StateManager => m_StateManager ??= new zt_StateManager(this, States);

    public zt_State? DefaultState { get; private set; }

    /// <summary>The handler of the character, or none.</summary>
    public zt_EventHandler? EventHandler
    {
        get
        {
            if (m_EventHandler == null)
            {
                m_EventHandler = Transform.Root.Entity.GetInChildren<zt_EventHandler>();
            }

            return m_EventHandler;
        }
    }

    public Type Type => GetType();

    /// <summary>The fields that presets write.</summary>
    public IReadOnlyList<FieldInfo> Fields => zt_ComponentPreset.GetFields(GetType());

    /// <summary>The frame time in thirtieths of a second.</summary>
    protected static float Delta => Time.Frame * 30f;

    protected static float SDelta => Time.SmoothFrame * 30f;

    /// <summary>Switches a state here and, with <paramref name="recursive"/>, in all components below.</summary>
    public void SetState(string state, bool enabled = true, bool recursive = false, bool includeDisabled = false)
    {
        StateManager.SetState(state, enabled);
        if (!recursive)
        {
            return;
        }

        foreach (zt_Component child in Children)
        {
            if (child != null && (includeDisabled || (child.Entity.IsSelfActive && child.ComponentEnabled)))
            {
                child.SetState(state, enabled, true, includeDisabled);
            }
        }
    }

    public void ResetState()
    {
        StateManager.Reset();
        Refresh();
    }

    public bool StateEnabled(string stateName) => StateManager.IsEnabled(stateName);

    /// <summary>Puts "Default" last. Without a text it holds the values that the component has at this moment.</summary>
    public void RefreshDefaultState()
    {
        zt_State? found = null;
        for (int i = States.Count - 1; i >= 0; i--)
        {
            if (States[i].Name == "Default")
            {
                found = States[i];
                States.RemoveAt(i);
                States.Add(found);
            }
        }

        if (found is null)
        {
            found = new zt_State(GetType().Name, "Default");
            States.Add(found);
        }

        if (found.Preset?.ComponentType is null)
        {
            found.Preset = new zt_ComponentPreset();
        }

        if (found.TextAsset == null)
        {
            found.Preset.InitFromComponent(this);
        }

        found.Enabled = true;
        DefaultState = found;
    }

    /// <summary>The values become the component's new defaults, unless its default state has a text.</summary>
    public void ApplyPreset(zt_ComponentPreset preset)
    {
        zt_ComponentPreset.Apply(this, preset);
        RefreshDefaultState();
        Refresh();
    }

    public zt_ComponentPreset Load(string path)
    {
        zt_ComponentPreset preset = zt_ComponentPreset.LoadFromResources(this, path);
        RefreshDefaultState();
        Refresh();
        return preset;
    }

    public zt_ComponentPreset Load(TextAsset asset)
    {
        zt_ComponentPreset preset = zt_ComponentPreset.LoadFromTextAsset(this, asset);
        RefreshDefaultState();
        Refresh();
        return preset;
    }

    /// <summary>Runs after every change of states: what follows from the fields is worked out anew.</summary>
    public virtual void Refresh()
    {
    }

    protected override void OnCreated()
    {
        CacheRelatives();
        StateManager.SetState("Default", ComponentEnabled);
    }

    protected override void OnEnabled()
    {
        if (EventHandler != null)
        {
            EventHandler.Register(this);
        }
    }

    protected override void OnStarted() => ResetState();

    protected override void OnDisabled()
    {
        if (EventHandler != null)
        {
            EventHandler.Unregister(this);
        }
    }

    protected override void OnFrame()
    {
        if (!m_Initialized)
        {
            m_Initialized = true;
            Init();
        }
    }

    /// <summary>Once, in the first frame.</summary>
    protected virtual void Init()
    {
    }
}
