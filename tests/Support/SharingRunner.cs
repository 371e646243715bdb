/*
 * Splits the tests among processes through files in a common folder. For each test the runner
 * tries to create a file named by the test's id; if that works, it runs the test and replaces the
 * file's text with the result, otherwise it passes on. Files left from an earlier run count as
 * claims too, so a new run needs an empty folder.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Threading.Tasks;
using Xunit.v3;

namespace Emberwold.Tests;

internal sealed class SharingRunner : XunitTestAssemblyRunner
{
    private static readonly string? s_shared = Environment.GetEnvironmentVariable("EMBERWOLD_SHARED_TESTS");

    protected override async ValueTask<RunSummary> RunTestCollection(
        XunitTestAssemblyRunnerContext ctxt, IXunitTestCollection testCollection, IReadOnlyCollection<IXunitTestCase> testCases)
    {
        if (s_shared is null)
        {
            return await base.RunTestCollection(ctxt, testCollection, testCases);
        }

        var all = new RunSummary();
        foreach (IXunitTestCase test in testCases)
        {
            string file = Path.Combine(s_shared, test.UniqueID + ".result");
            if (!TryTake(file, test))
            {
                // A test taken elsewhere doesn't enter this process's summary; only the files
                // together show the whole run.
                continue;
            }

            var watch = Stopwatch.StartNew();
            // Each test runs as a collection of its own, so collection fixtures are built anew for
            // each.
            RunSummary summary = await base.RunTestCollection(ctxt, testCollection, [test]);
            int passed = summary.Total - summary.Failed - summary.Skipped - summary.NotRun;
            File.WriteAllText(file, $"{passed} {summary.Failed} {watch.Elapsed.TotalSeconds:0.0} {test.TestCaseDisplayName}\n");
            all.Aggregate(summary);
        }

        return all;
    }

    /// <summary>Whoever makes the file has the test. It tells how many passed and failed; a crash leaves it as it is here.</summary>
    private static bool TryTake(string file, IXunitTestCase test)
    {
        try
        {
            // CreateNew fails if the file exists, so checking and claiming are one step and two
            // processes can't both win.
            using var writer = new StreamWriter(new FileStream(file, FileMode.CreateNew));
            writer.WriteLine($"0 1 crash {test.TestCaseDisplayName}");
            return true;
        }
        catch (IOException) when (File.Exists(file))
        {
            // Only an existing file means that the test is taken; other failures, such as a
            // missing folder, go on to the caller.
            return false;
        }
    }
}
