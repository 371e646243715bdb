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
try
{
    new ContentBuild(args[0]).Run();
    return 0;
}
catch (AggregateException errors)
{
    foreach (Exception error in errors.Flatten().InnerExceptions)
    {
        Report(error);
    }

    return 1;
}
catch (Exception error)
{
    Report(error);
    return 1;
}

// Of an error in a source it is enough to know where it is; any other has to be looked for in the code.
static void Report(Exception error)
{
    Console.Error.WriteLine(error is SourceException ? error.Message : $"ContentBuilder: error: {error.Message}\n{error}");
}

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
