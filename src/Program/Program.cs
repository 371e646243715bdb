using System;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

internal static class Program
{
    private const string FirstScene = "MainMenu";

    /// <summary>
    /// For those who work on the game: <c>--scene NAME</c> begins there, <c>--touch</c> makes the mouse a finger,
    /// <c>--remote</c> takes commands from standard input, <c>--record FILE.wav</c> writes down what is heard. The build calls
    /// <c>--ways PROJECT-ROOT</c>: see <see cref="ContentCheck"/>.
    /// </summary>
    private static int Main(string[] args)
    {
        try
        {
            OwnCode.Register();
            Assets.Open(ContentFolders.Find());
            if (args is ["--ways", var root])
            {
                return ContentCheck.Run(root);
            }

            DataFolderState folder = PersistentData.Reserve();
            if (folder != DataFolderState.Reserved)
            {
                string notice = StartNotices.Describe(folder);
                Console.Error.WriteLine(notice);
                if (!args.Contains("--remote"))
                {
                    SdlWindow.ShowNotice("Emberwold", notice);
                }

                if (folder != DataFolderState.OutOfReach)
                {
                    return 1;
                }

                PersistentData.UseTemporaryFolder();
            }

            AudioSystem.UsesSoundCard = true;
            AudioSystem.RecordingPath = FindValue(args, "--record");
            using var host = new GameHost(new SdlWindow("Emberwold", 1280, 720));
            if (args.Contains("--remote"))
            {
                host.UseRemoteControl();
            }

            UIManager.TriesTouchWithMouse = args.Contains("--touch");
            Start(host, FindValue(args, "--scene") ?? FirstScene);
            host.Run();
            return 0;
        }
        catch (Exception error) when (error is PlatformNotSupportedException or ContentException)
        {
            Console.Error.WriteLine(error.Message);
            if (!args.Contains("--remote") && !args.Contains("--ways"))
            {
                // Who starts it by its icon sees no console.
                SdlWindow.ShowNotice("Emberwold", error.Message);
            }

            return 1;
        }
    }

    /// <summary>In a level that can be played a new game begins, as it does from the menu. All else is shown as it is.</summary>
    private static void Start(GameHost host, string scene)
    {
        bool isLevel = scene != FirstScene && Engine.SceneChanger.Find(scene) is { } found && IsLevel(found);
        host.Start(isLevel ? FirstScene : scene);
        if (isLevel)
        {
            Objects.FindFirst<MainMenuController>()!.TryLevel(scene);
        }
    }

    private static bool IsLevel(Scene scene)
    {
        LayerTable.ApplyProject();
        return Assets.ReadWhole(scene.Path[Assets.PathPrefix.Length..])
            .Any(static root => root.GetInChildren<ItemDatabase>(includeInactive: true) != null);
    }

    private static string? FindValue(string[] args, string option)
    {
        int place = Array.IndexOf(args, option) + 1;
        return place > 0 && place < args.Length ? args[place] : null;
    }
}
