namespace Emberwold.Engine;

/// <summary>The pictures of Textures/Particles, in its order. There are four puffs, of which each particle gets one.</summary>
public enum ParticleLook : ushort
{
    Puff,
    Puff2,
    Puff3,
    Puff4,
    Glow,
    Flash,
    Flame,
    Streak,
    Ring,
    Bubble,
    Shard,
    Leaf,
    Drop,
    Mote,
    Mist,
    Halo,
}
