/*
 * Loads the farm into an offscreen window, heaps up crates before the camera and times frames at
 * rest and under a series of blasts. Each turn has three stretches of the same length: the crates
 * settle unmeasured, then lie still for the rest figures, then Blow sets off the charges. Crates,
 * world and window are kept in fields and used again in every turn, so PileUp must undo what the
 * last blasts did. The best values of all turns are reported at the end.
 */
using System;
using System.Diagnostics;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Weaponry;

namespace Emberwold.Bench;

/// <summary>
/// Twenty blasts within a second among 200 loose crates before the farmhouse: 1280 × 720, the view at 0.65. It happens several
/// times, and of each frame the quickest turn counts, so that other programs hardly change the figures.
/// </summary>
internal sealed class BlastBenchmark : IBenchmark
{
    private const string Before = "blasts: a frame of the farm with 200 loose crates";
    private const string Middle = "blasts: while 20 go off in a second, half of the frames";
    private const string Worst = "blasts: the longest of these frames";
    private const string RestWork = "blasts: processor time of a frame before, all threads together";
    private const string Work = "blasts: processor time of a frame with blasts";
    private const float Frame = 1f / 30f;
    private const int Crates = 200;
    private const int Blasts = 20;
    private const int Turns = 5;

    /// <summary>A second of blasts, and one in which all of it flies and burns.</summary>
    private const int Frames = 60;

    private readonly RigidBody[] _crates = new RigidBody[Crates];
    private SdlWindow _window = null!;
    private World _world = null!;
    private Vector3 _middle;

    public void Run(Bench bench)
    {
        // All five figures come from the same turns, so one that is wanted is enough to run
        // everything.
        if (!bench.IsWanted(Before) && !bench.IsWanted(Middle) && !bench.IsWanted(Worst)
            && !bench.IsWanted(RestWork) && !bench.IsWanted(Work))
        {
            return;
        }

        using var window = new SdlWindow("Benchmark", 1280, 720, offscreen: true);
        _window = window;
        _world = GameContent.OpenIn(window);
        _world.Scenes.Load("Farm");
        _world.RunFrame(Frame);
        Camera camera = Objects.FindFirst<Camera>()!;
        camera.RenderScale = 0.65f;
        // Thirteen metres ahead on the level. The height is taken out before normalizing, so that
        // a camera that looks down does not bring the point nearer.
        _middle = FindGround(camera.Transform.Position + (Vector3.Normalize(camera.Transform.Forward with { Y = 0f }) * 13f));
        for (int i = 0; i < Crates; i++)
        {
            _crates[i] = MakeCrate();
        }

        var quickest = new TimeSpan[Frames];
        // Starts at the largest value, so the first turn always replaces it.
        Array.Fill(quickest, TimeSpan.MaxValue);
        TimeSpan rest = TimeSpan.MaxValue, restWork = TimeSpan.MaxValue, work = TimeSpan.MaxValue;
        for (int turn = 0; turn < Turns; turn++)
        {
            PileUp();
            // The crates start a little above the ground and each other. Two seconds of game time
            // let them come to rest before anything is measured.
            for (int i = 0; i < Frames; i++)
            {
                Draw();
            }

            // Processor time of the whole process, all threads included, which the time of a
            // single frame does not show.
            TimeSpan start = Environment.CpuUsage.TotalTime;
            for (int i = 0; i < Frames; i++)
            {
                TimeSpan time = Draw();
                rest = time < rest ? time : rest;
            }

            TimeSpan middle = Environment.CpuUsage.TotalTime;
            Blow(quickest);
            TimeSpan end = Environment.CpuUsage.TotalTime;
            // The least whole stretch of any turn. It is divided by Frames only when it is
            // reported.
            restWork = middle - start < restWork ? middle - start : restWork;
            work = end - middle < work ? end - middle : work;
        }

        // Until here an index meant a moment in the series. Sorted, index 30 of 60 is the median
        // and the last one the longest.
        Array.Sort(quickest);
        bench.Report(Before, rest);
        bench.Report(Middle, quickest[Frames / 2]);
        bench.Report(Worst, quickest[^1]);
        bench.Report(RestWork, restWork / Frames);
        bench.Report(Work, work / Frames);
        // While the window is still there, since it is disposed of only when Run returns.
        _world.Shutdown();
    }

    private static RigidBody MakeCrate()
    {
        var crate = new Entity("Crate") { Layer = Layers.Find("MovableObject") };
        RigidBody body = crate.Add<RigidBody>();
        body.Mass = 12f;
        // The centre lies at half the height, so a crate's position is the middle of its
        // underside.
        BoxCollider box = crate.Add<BoxCollider>();
        (box.Size, box.Center) = (new Vector3(0.5f, 0.42f, 0.5f), new Vector3(0f, 0.21f, 0f));
        crate.Add<MeshRenderer>().Mesh = Assets.Load<Mesh>("Models/SmallCrate");
        return body;
    }

    /// <summary>
    /// Looks straight down from 60 to −60 and counts only layer 0, so there must be ground between
    /// these heights.
    /// </summary>
    private static Vector3 FindGround(Vector3 place)
    {
        Physics.RayCast(place with { Y = 60f }, -Vector3.UnitY, 120f, out CastHit hit, LayerMask.Of(0));
        return hit.Point;
    }

    /// <summary>In heaps of two, all over the yard.</summary>
    private void PileUp()
    {
        for (int i = 0; i < Crates; i++)
        {
            // Crate 47 comes to column 3, row 2, and is the upper of its heap. The 0.45 m leave 3
            // cm above a crate 0.42 m high.
            Vector3 place = FindPlace(i / 2 % 10, i / 20) + new Vector3(0f, i % 2 * 0.45f, 0f);
            _crates[i].Transform.SetPose(place, Angles.ToRotation(0f, i * 37f, 0f));
            (_crates[i].Velocity, _crates[i].AngularVelocity) = (Vector3.Zero, Vector3.Zero);
        }
    }

    /// <summary>
    /// Columns and rows of 0 to 9 lie 1.3 m apart around the middle, so the outer ones are 5.85 m
    /// from it.
    /// </summary>
    private Vector3 FindPlace(float column, float row)
    {
        return FindGround(_middle + new Vector3((column - 4.5f) * 1.3f, 0f, (row - 4.5f) * 1.3f)) + new Vector3(0f, 0.05f, 0f);
    }

    private void Blow(TimeSpan[] quickest)
    {
        var charges = new Entity[Blasts];
        int next = 0;
        for (int i = 0; i < Frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            // Twenty charges over 30 frames: the first goes off in frame 0, the second in frame 2,
            // the third in frame 3 and the last in frame 29. The other 30 frames only show what
            // follows.
            for (; next < Blasts && next * 30 <= i * Blasts; next++)
            {
                // Times 7 modulo 10 gives columns 0, 7, 4, 1, 8 and so on, so that blasts in a row
                // do not fall side by side.
                Vector3 place = FindPlace(next * 7 % 10, next / 2f) + new Vector3(0f, 0.3f, 0f);
                charges[next] = Assets.Load<Entity>("Props/Charge")!.Copy(place, Quaternion.Identity);
                charges[next].Get<Explosive>()!.Explode();
            }

            // Loading and setting off the charge belong to the frame's time as well.
            TimeSpan time = Stopwatch.GetElapsedTime(start) + Draw();
            // Can be compared across turns because each sets off the same charges in the same
            // frames.
            quickest[i] = time < quickest[i] ? time : quickest[i];
        }

        // After the last timed frame, so no frame's figure holds it, though the processor time
        // that Run takes does.
        Array.ForEach(charges, static charge => Objects.Destroy(charge));
    }

    private TimeSpan Draw()
    {
        long start = Stopwatch.GetTimestamp();
        _world.RunFrame(Frame);
        // Waits until the graphics commands are carried out. Otherwise only handing them over
        // would be timed.
        _window.Gl.Finish();
        return Stopwatch.GetElapsedTime(start);
    }
}
