using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A named state of a component. While it is on, its preset lies over the component's fields and the states that it blocks
/// have no effect.
/// </summary>
public sealed class zt_State
{
    [RunTimeOnly] public zt_StateManager? StateManager;
    [RunTimeOnly] public string TypeName = "";
    [UsesName("state")] public string Name = "";

    /// <summary>The text of the preset; a state without one only blocks others.</summary>
    public TextAsset? TextAsset;
    [RunTimeOnly] public zt_ComponentPreset? Preset;

    /// <summary>Places in the component's list of states.</summary>
    public List<int> StatesToBlock = new();

    private readonly List<zt_State> m_CurrentlyBlockedBy = new();
    private bool m_Enabled;

    public zt_State(string typeName, string name = "Untitled", string? path = null, TextAsset? asset = null)
    {
        TypeName = typeName;
        Name = name;
        TextAsset = asset;
    }

    private zt_State()
    {
    }

    public bool Enabled
    {
        get => m_Enabled;
        set
        {
            m_Enabled = value;
            if (value)
            {
                StateManager?.ImposeBlockingList(this);
            }
            else
            {
                StateManager?.RelaxBlockingList(this);
            }
        }
    }

    public bool Blocked => m_CurrentlyBlockedBy.Count > 0;

    public int BlockCount => m_CurrentlyBlockedBy.Count;

    public IReadOnlyList<zt_State> CurrentlyBlockedBy => m_CurrentlyBlockedBy;

    public void AddBlocker(zt_State blocker)
    {
        if (!m_CurrentlyBlockedBy.Contains(blocker))
        {
            m_CurrentlyBlockedBy.Add(blocker);
        }
    }

    public void RemoveBlocker(zt_State blocker) => m_CurrentlyBlockedBy.Remove(blocker);
}
