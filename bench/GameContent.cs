using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>What the game ships, as a benchmark's world needs it before it loads anything.</summary>
internal static class GameContent
{
    public static void Open()
    {
        OwnCode.Register();
        Assets.Open(ContentFolders.Find());
        LayerTable.ApplyProject();
    }

    /// <summary>A world in a window, with what every level of the game counts on.</summary>
    public static World OpenIn(SdlWindow window)
    {
        var world = new World(window);
        Open();
        ShadowEnabler.ChooseDefault();
        UpdateManager.Init();
        return world;
    }
}
