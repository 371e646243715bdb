using Emberwold.Engine;

namespace Emberwold;

/// <summary>A level that has walls all round, such as a mine: the player's ears have its own mix there, with its echo.</summary>
public sealed class LevelMix : Singleton<LevelMix>
{
    [Authored] private MixerSnapshot? mix;

    public MixerSnapshot? Mix => mix;
}
