using System;
using System.IO;
using System.Threading;
using Emberwold.ContentBuilder;

if (args.Length != 1)
{
    Console.Error.WriteLine("Usage: Emberwold.ContentBuilder PROJECT-ROOT");
    return 2;
}

using FileStream turn = WaitForTurn(Path.Combine(args[0], ".build"));
new ContentBuild(args[0]).Run();
return 0;

// Two builds of a checkout, such as of the game and of its tests, write to the same folder. The system frees the file when the
// program ends, however it ends.
static FileStream WaitForTurn(string folder)
{
    string file = Path.Combine(Directory.CreateDirectory(folder).FullName, "content.lock");
    while (true)
    {
        try
        {
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException) when (File.Exists(file))
        {
            Thread.Sleep(50);
        }
    }
}
