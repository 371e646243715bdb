using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// A value of a machine. It lives as long as the running copy; what has to last longer is a fact in a
/// <see cref="WorldMachineDatabase"/>. A class says by marked methods how it is compared, set and reckoned with.
/// </summary>
public abstract class Variable : StateMachineObject
{
    [Authored] private string variableName = "Variable";

    public string VariableName
    {
        get => variableName;
        set => variableName = value;
    }

    /// <summary>The groups that lead to it, or none where it belongs to one node only.</summary>
    public string? FullPath
    {
        get => Owner == null || Owner.VariablesRoot == null ? null : Owner.VariablesRoot.GetObjectPath(this);
    }

    public bool IsInMainTree => FullPath is { } path && !path.StartsWith('/');

    public string? PathWithName => FullPath is { } path ? path + "/" + variableName : null;

    public bool IsInPlace => Owner != null && Owner.IsInPlaceVariable(this);

    public override string ToString() => $"{variableName} ({GetType().Name})";
}
