/*
 * Answers by class alone, so no action has to exist yet.
 */
using System;

namespace Emberwold.WorldMachine;

public interface IActionHolder
{
    bool CanBeAdded(Type type);
}
