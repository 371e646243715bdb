/*
 * Offers a ragdoll switch and a stagger routine; TurnOn changes nothing, and DoStagger ends at
 * once, whatever time it is given.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Skeleton.</summary>
public sealed class Ragdoller : Component
{
    public void TurnOn(float time) { }

    public IEnumerator<Wait> DoStagger(float time)
    {
        yield break;
    }
}
