using System;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

internal static class Program
{
    private const string FirstScene = "MainMenu";

    /// <summary>
    /// For those who work on the game: <c>--scene NAME</c> begins there, <c>--touch</c> makes the mouse a finger,
    /// <c>--remote</c> takes commands from standard input, <c>--record FILE.wav</c> writes down what is heard, <c>--unseen</c>
    /// says that nobody sees the desktop. The build calls <c>--ways PROJECT-ROOT</c>: see <see cref="ContentCheck"/>.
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
                Tell(StartNotices.Describe(folder), args);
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
            Tell(StartNotices.Describe(error), args);
            return 1;
        }
    }

    /// <summary>Who starts the game by its icon sees no console. A notice that nobody sees would never be closed.</summary>
    private static void Tell(string notice, string[] args)
    {
        Console.Error.WriteLine(notice);
        if (!args.Any(static option => option is "--remote" or "--ways" or "--unseen"))
        {
            SdlWindow.ShowNotice("Emberwold", notice);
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
