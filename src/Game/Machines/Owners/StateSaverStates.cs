/*
 * Carries the names from a StateSaver into a save and back.
 */
using System.Collections.Generic;

namespace Emberwold;

public sealed class StateSaverStates
{
    public List<string> states = new();
}
