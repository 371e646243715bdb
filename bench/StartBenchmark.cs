/*
 * Starts the game five times, one after another, and reports the median time until its first
 * answer. Run makes a temporary data folder which the five starts share, and deletes it even if
 * one of them fails. Measure runs a single process and waits for its end before it returns, so no
 * two games overlap.
 */
using System;
using System.Diagnostics;
using System.IO;

namespace Emberwold.Bench;

/// <summary>How long a player waits for the menu: the program itself, started anew each time, up to its first picture.</summary>
internal sealed class StartBenchmark : IBenchmark
{
    private const string Start = "start: from the program's start to the menu's first picture";
    private const int Times = 5;

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Start))
        {
            return;
        }

        string data = Directory.CreateTempSubdirectory("emberwold-data-").FullName;
        try
        {
            var times = new TimeSpan[Times];
            for (int i = 0; i < Times; i++)
            {
                times[i] = Measure(data);
            }

            Array.Sort(times);
            // Index 5 / 2 = 2 is the third of five sorted times, so a single slow start doesn't
            // shift the figure.
            bench.Report(Start, times[Times / 2]);
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    private static TimeSpan Measure(string data)
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Emberwold"), ["--remote"])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        };
        start.Environment["SDL_VIDEODRIVER"] = "offscreen";
        start.Environment["ALSOFT_DRIVERS"] = "null";
        start.Environment["XDG_DATA_HOME"] = data;
        var watch = Stopwatch.StartNew();
        using Process game = Process.Start(start)!;

        // It says that it is ready when the first frame has been drawn.
        string? answer = game.StandardOutput.ReadLine();
        // Read before the game is told to end, so that its shutdown doesn't count.
        TimeSpan time = watch.Elapsed;
        game.StandardInput.Close();
        game.WaitForExit();
        // ReadLine gives null if the game ends without a word; that throws too, as does any other
        // answer.
        return answer == "ready" ? time : throw new InvalidOperationException($"The game doesn't start: {answer}");
    }
}
