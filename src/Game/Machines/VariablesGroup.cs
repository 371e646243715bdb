using System;

namespace Emberwold.WorldMachine;

/// <summary>Variables that a whole machine shares.</summary>
public class VariablesGroup : Group
{
    public override bool CanBeAdded(Type type) => base.CanBeAdded(type) || type.IsSubclassOf(typeof(Variable));
}
