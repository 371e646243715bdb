/*
 * Holds one action or none, and replaces it by class, not by instance.
 */
using System;

namespace Emberwold.WorldMachine;

public interface ISingleActionHolder : IActionHolder
{
    bool HasAction { get; }

    Action? Action { get; }

    Action? ReplaceAction(Type type);

    void Clear();
}
