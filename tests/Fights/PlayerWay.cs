namespace Emberwold.Tests;

/// <summary>What the player does in a fight of the tests.</summary>
public enum PlayerWay
{
    /// <summary>In the open, without a shot.</summary>
    Stands,

    /// <summary>From side to side, without a shot.</summary>
    Strafes,

    /// <summary>Three seconds up and firing, four down behind his wall.</summary>
    Peeks,

    /// <summary>Is seen and then stays down.</summary>
    Hides,

    /// <summary>Is seen, and then runs behind the high wall and round the next corner.</summary>
    SlipsAway,

    /// <summary>Comes upon them at a few metres, and is too startled to move.</summary>
    StumblesIn,
}
