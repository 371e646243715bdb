using Emberwold.Engine;

namespace Emberwold;

/// <summary>Says how far the game has come. For makers of levels: see MenuYard.</summary>
public sealed class VersionHolder : Component
{
    [Authored] private GameVersion versionToBeSet;

    public enum GameVersion
    {
        Beta = 0,
        Release = 1,
    }

    public static GameVersion Version { get; } = GameVersion.Beta;

    protected override void OnCreated() => versionToBeSet = Version;
}
