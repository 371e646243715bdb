using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Combines the presets of all states that are on into the fields of one component. "Default" stands last in the list, is
/// always on and is written first; the state nearest the top has the last word.
/// </summary>
public sealed class zt_StateManager
{
    private readonly zt_Component m_Component;
    private readonly List<zt_State> m_States;
    private readonly Dictionary<string, int> m_StateIds = new(StringComparer.Ordinal);
    private readonly int m_DefaultId;

    public zt_StateManager(zt_Component component, List<zt_State> states)
    {
        m_Component = component;
        m_States = states;
        m_Component.RefreshDefaultState();
        m_DefaultId = m_States.Count - 1;
        for (int i = 0; i < m_States.Count; i++)
        {
            zt_State state = m_States[i];
            state.StateManager = this;
            if (!m_StateIds.TryAdd(state.Name, i))
            {
                Log.Warning(
                    $"Warning: {component.GetType().Name} on '{component.Entity.Name}' has more than one state named: "
                    + $"'{state.Name}'. Only the topmost one will be used.");
                m_States[m_DefaultId].StatesToBlock.Add(i);
            }

            state.Preset ??= new zt_ComponentPreset();
            if (state.TextAsset != null)
            {
                state.Preset.LoadFromTextAsset(state.TextAsset);
            }
        }

        // The default state went on before it had a manager.
        ImposeBlockingList(m_States[m_DefaultId]);
    }

    /// <summary>Does nothing for an unknown name, and "Default" can't be switched off.</summary>
    public void SetState(string state, bool setEnabled = true)
    {
        if (!m_StateIds.TryGetValue(state, out int target) || (target == m_DefaultId && !setEnabled))
        {
            return;
        }

        m_States[target].Enabled = setEnabled;
        CombineStates();
        m_Component.Refresh();
    }

    /// <summary>Only "Default" stays on.</summary>
    public void Reset()
    {
        foreach (zt_State state in m_States)
        {
            state.Enabled = false;
        }

        m_States[m_DefaultId].Enabled = true;
        CombineStates();
    }

    public void CombineStates()
    {
        for (int i = m_States.Count - 1; i >= 0; i--)
        {
            zt_State state = m_States[i];
            bool isTaken = i == m_DefaultId || (state.Enabled && !state.Blocked && state.TextAsset != null);
            if (isTaken && state.Preset is { ComponentType: not null } preset)
            {
                zt_ComponentPreset.Apply(m_Component, preset);
            }
        }
    }

    public bool IsEnabled(string state) => m_StateIds.TryGetValue(state, out int target) && m_States[target].Enabled;

    public void ImposeBlockingList(zt_State blocker)
    {
        foreach (int blocked in blocker.StatesToBlock)
        {
            if (blocked >= 0 && blocked < m_States.Count)
            {
                m_States[blocked].AddBlocker(blocker);
            }
        }
    }

    public void RelaxBlockingList(zt_State blocker)
    {
        foreach (int blocked in blocker.StatesToBlock)
        {
            if (blocked >= 0 && blocked < m_States.Count)
            {
                m_States[blocked].RemoveBlocker(blocker);
            }
        }
    }
}
