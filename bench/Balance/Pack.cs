using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.Bench;

/// <summary>Those who come together: beasts, or people who shoot.</summary>
internal sealed class Pack
{
    public Pack(params Entity[] members)
    {
        People = [.. members.Where(IsArmed).Select(static member => new Gunman(member))];
        Beasts = [.. members.Where(static member => !IsArmed(member)).Select(static member => new Beast(member))];
    }

    public List<Gunman> People { get; }

    public Beast[] Beasts { get; }

    /// <summary>How far the first of them sees.</summary>
    public float Sight => People.Count > 0 ? People[0].Sight : Beasts[0].Sight;

    private static bool IsArmed(Entity member) => member.Get<GunScript>() != null;
}
