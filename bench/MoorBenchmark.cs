/*
 * Moves the player over the moor and reports how smoothly the land arrives and whether memory
 * grows. A run is a row of small steps, each setting the player on the ground, drawing a frame and
 * sleeping until its time is up; counters filled on the way become the report. The memory part
 * crosses the whole land without sleeping and compares what is in use before and after. All parts
 * share one window, world and set of counters, so the counters are cleared before each run.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading;
using Emberwold.Engine;
using Emberwold.Tests;

namespace Emberwold.Bench;

/// <summary>
/// Runs over the moor, where land comes and goes: through its middle and across its corners, 1280 × 720 with the view at 0.65.
/// The time that the main thread works hardly depends on who else uses the machine; frames on the clock do.
/// </summary>
internal sealed class MoorBenchmark : IBenchmark
{
    private const string Growth = "moor, memory: growth after 20 more crossings";
    private const string Resident = "moor, memory: growth of the whole program";
    private const float Frame = 1f / 30f;

    /// <summary>Metres a second: a little more than the player can run.</summary>
    private const float Speed = 12f;

    /// <summary>Over two seams each, or over two corners where four sectors meet.</summary>
    private static readonly (string Name, Vector2 From, Vector2 To)[] s_runs =
        [("moor, straight on", new(20f, -180f), new(20f, 180f)), ("moor, over corners", new(-150f, -150f), new(150f, 150f))];

    /// <summary>
    /// One entry for each measured frame; its count is also the divisor for the shares in the
    /// report.
    /// </summary>
    private readonly List<TimeSpan> _work = new();
    private int _slow;
    private int _pops;
    /// <summary>
    /// Counts in every placing, measured or not, which is why it is cleared after the approach.
    /// </summary>
    private int _gaps;
    private SdlWindow _window = null!;
    private World _world = null!;
    private FrameStages _stages = null!;

    public void Run(Bench bench)
    {
        bool isMemoryWanted = bench.IsWanted(Growth) || bench.IsWanted(Resident);
        if (!isMemoryWanted && !Array.Exists(s_runs, run => bench.IsWanted(run.Name)))
        {
            return;
        }

        using var saves = new TestSaves();
        using var window = new SdlWindow("Benchmark", 1280, 720, offscreen: true);
        _window = window;
        _world = GameContent.OpenIn(window);
        _world.Scenes.Load("Moor");
        // One frame runs after the scene is loaded and before the stages are set up on the world.
        _world.RunFrame(Frame);
        _stages = new FrameStages(_world);
        foreach ((string name, Vector2 from, Vector2 to) in s_runs)
        {
            if (bench.IsWanted(name))
            {
                MeasureRun(bench, name, from, to);
            }
        }

        if (isMemoryWanted)
        {
            MeasureMemory(bench);
        }

        _world.Shutdown();
    }

    private void MeasureRun(Bench bench, string name, Vector2 from, Vector2 to)
    {
        // An approach of two seconds, 24 metres along the same way, so that land and pictures at
        // the start are ready. Its frames aren't recorded.
        Go(from, from + (Vector2.Normalize(to - from) * Speed * 2f), isMeasured: false);
        _work.Clear();
        _slow = _pops = _gaps = 0;
        Go(from, to, isMeasured: true);
        // Sorted upwards, so the last entry is the longest and the middle one the median.
        _work.Sort();
        bench.Report(name + ": the main thread's longest work in a frame", _work[^1]);
        bench.Report(name + ": its work in half of the frames", _work[_work.Count / 2]);
        // The report takes times, so a rate is passed as milliseconds: 9 slow frames of 900 appear
        // as 10 ms and mean 10 in 1000. The gaps further down are passed as a plain count.
        bench.Report(name + ": frames of 1000 above 33 ms on the clock", TimeSpan.FromMilliseconds(_slow * 1000.0 / _work.Count));
        bench.Report(name + ": frames of 1000 without land 60 m ahead", TimeSpan.FromMilliseconds(_pops * 1000.0 / _work.Count));
        bench.Report(name + ": steps without ground", TimeSpan.FromMilliseconds(_gaps));
        _stages.Print();
    }

    /// <summary>What is in use, without what the collector keeps for later.</summary>
    private (long Kept, long Resident) MeasureMemory()
    {
        // Two rounds, because objects with finalizers are freed only by a collection after their
        // finalizer has run.
        for (int i = 0; i < 2; i++)
        {
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            GC.WaitForPendingFinalizers();
            Draw();
        }

        return (GC.GetTotalMemory(forceFullCollection: true), Environment.WorkingSet);
    }

    private void MeasureMemory(Bench bench)
    {
        // The first ones fill what is kept of all sectors.
        Cross(6);
        (long kept, long resident) = MeasureMemory();
        Cross(20);
        (long keptLater, long residentLater) = MeasureMemory();
        bench.Report(Growth, TimeSpan.Zero, keptLater - kept);
        bench.Report(Resident, TimeSpan.Zero, residentLater - resident);
    }

    /// <summary>To and fro over all sectors of a row, in long steps.</summary>
    private void Cross(int times)
    {
        for (int i = 0; i < times; i++)
        {
            // Even crossings go up, odd ones down, and the row changes each time among -200, 0 and
            // 200. Six crossings thus cover each of the three rows once in both directions.
            float from = i % 2 == 0 ? -340f : 340f;
            // Steps of 0.02 on a way of 680 are 13.6 metres each.
            for (float share = 0f; share <= 1f; share += 0.02f)
            {
                Place(new Vector2(float.Lerp(from, -from, share), (i % 3 * 200f) - 200f));
                Draw();
                // There is no sleep here to give arriving land time, so each step finishes the
                // arrivals before the next one moves on.
                _world.GetSystem<Arrivals>().Finish();
            }
        }
    }

    private void Go(Vector2 from, Vector2 to, bool isMeasured)
    {
        Vector2 way = to - from;
        // The angle is counted from the second axis: a way of (0, 360) gives 0 degrees, one of
        // (300, 300) gives 45.
        Player.Instance!.FPCamera.SetRotation(new Vector2(3f, MathF.Atan2(way.X, way.Y) * 180f / MathF.PI));
        // A step is 12 / 30 = 0.4 metres, so 360 metres take about 900 steps.
        int steps = (int)(way.Length() / (Speed * Frame));
        for (int i = 0; i <= steps; i++)
        {
            // A way shorter than one step gives zero steps; the maximum then avoids a division by
            // zero, and only the start is visited.
            Vector2 place = from + (way * i / Math.Max(steps, 1));
            Place(place);
            // Taken after the placing, so the search for the ground isn't part of the frame's
            // time.
            long start = Environment.TickCount64;
            _stages.Begin();
            Draw();
            long took = Environment.TickCount64 - start;
            if (isMeasured)
            {
                _work.Add(_stages.End($"at {place.X:0}, {place.Y:0}"));
                _slow += took > 33 ? 1 : 0;
                _pops += IsLandMissing(place) ? 1 : 0;
            }

            // Keeps the pace of a real run, so land has as much time to arrive as in play. The
            // lower bound matters: Sleep throws on most negative values and waits without end on
            // -1.
            Thread.Sleep(Math.Max(0, 33 - (int)took));
        }
    }

    private static bool IsLandMissing(Vector2 place)
    {
        const float Near = 60f, Edge = 380f;
        foreach (Vector2 way in (ReadOnlySpan<Vector2>)[Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY])
        {
            // Points beyond the edge are pulled back to it, or the missing land outside would
            // count: from x = 350 the look ahead is at 380, not 410.
            Vector2 ahead = Vector2.Clamp(place + (way * Near), new Vector2(-Edge), new Vector2(Edge));
            if (!TerrainManager.Instance!.IsComplete(new Vector3(ahead.X, 0f, ahead.Y)))
            {
                return true;
            }
        }

        return false;
    }

    private void Place(Vector2 place)
    {
        var above = new Vector3(place.X, 90f, place.Y);
        // The ray starts at height 90 and reaches down to -110.
        bool isFound = Physics.RayCast(above, -Vector3.UnitY, 200f, out CastHit hit, LayerMask.Of(0));
        _gaps += isFound ? 0 : 1;
        // With ground the player stands slightly above it; without, the player is put at height 90
        // and the step counts as a gap.
        Player.Instance!.FPController.SetPosition(isFound ? hit.Point + new Vector3(0f, 0.05f, 0f) : above);
    }

    private void Draw()
    {
        _world.RunFrame(Frame);
        _window.Gl.Finish();
    }
}
