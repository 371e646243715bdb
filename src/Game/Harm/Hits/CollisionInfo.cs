using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What a ray has met, for those who tell others by an event.</summary>
public sealed class CollisionInfo(CastHit hit) : EventArgs
{
    public CastHit Hit => hit;
}
