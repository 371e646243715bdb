using Emberwold.Engine;
using Emberwold.Tests;

namespace Emberwold.Bench;

/// <summary>What the game ships, as a benchmark's world needs it before it loads anything.</summary>
internal static class GameContent
{
    public static void Open()
    {
        TypeNames.AddAssembly(typeof(zt_Spin).Assembly);
        TypeNames.AddAssembly(typeof(Player).Assembly);
        Assets.Open(ContentFolders.Find());
        LayerTable.ApplyProject();
    }
}
