/*
 * Starts the game, or, when the arguments are exactly "--ways" and a root, runs the ways build and
 * leaves before any data folder or window is touched. Both paths need the type names and the
 * content, so these come first. The game's path then reserves the data folder, opens window and
 * host, and stays in Run. It returns 0 when that ends, and 1 when the folder is refused or a
 * platform or content error is caught.
 */
using System;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

internal static class Program
{
    private const string FirstScene = "MainMenu";

    /// <summary>
    /// For those who work on the game: <c>--scene NAME</c> begins elsewhere, <c>--touch</c> makes the mouse a finger,
    /// <c>--remote</c> takes commands from standard input. The build calls <c>--ways PROJECT-ROOT</c>.
    /// </summary>
    private static int Main(string[] args)
    {
        try
        {
            TypeNames.AddAssembly(typeof(Timer).Assembly);
            TypeNames.AddAssembly(typeof(Program).Assembly);
            Assets.Open(ContentFolders.Find());
            if (args is ["--ways", var root])
            {
                LayerTable.ApplyProject();
                new WaysBuild(root).Run();
                return 0;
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

                // Only OutOfReach goes on, with a temporary folder; other states that aren't
                // Reserved end the program here.
                if (folder != DataFolderState.OutOfReach)
                {
                    return 1;
                }

                PersistentData.UseTemporaryFolder();
            }

            AudioSystem.UsesSoundCard = true;
            using var host = new GameHost(new SdlWindow("Emberwold", 1280, 720));
            if (args.Contains("--remote"))
            {
                host.UseRemoteControl();
            }

            UIManager.TriesTouchWithMouse = args.Contains("--touch");
            // IndexOf gives -1 without the switch, so scene is 0 and FirstScene is used. "--touch
            // --scene Farm" gives 1 + 1 = 2, and args[2] is "Farm". A trailing "--scene" gives
            // args.Length, which falls back to FirstScene too.
            int scene = Array.IndexOf(args, "--scene") + 1;
            host.Start(scene > 0 && scene < args.Length ? args[scene] : FirstScene);
            host.Run();
            return 0;
        }
        catch (Exception error) when (error is PlatformNotSupportedException or ContentException)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
    }
}
