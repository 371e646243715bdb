using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Stands in older scenes, where keys entered cheats. It takes itself away: codes are typed into the console now. For makers
/// of levels: see MenuYard.
/// </summary>
public sealed class CheatEnabler : Component
{
    [Authored] private List<Cheat> cheats = new();

    protected override void OnStarted() => Objects.Destroy(this);

    public sealed class Cheat
    {
        public Key key;
        public string cheat = "";
    }
}
