using System;
using Emberwold.Engine;

namespace Emberwold;

internal static class Program
{
    private const string FirstScene = "Start";

    private static int Main()
    {
        try
        {
            TypeNames.AddAssembly(typeof(Program).Assembly);
            Assets.Open(ContentFolders.Find());
            using var host = new GameHost(new SdlWindow("Emberwold", 1280, 720));
            host.Start(FirstScene);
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
