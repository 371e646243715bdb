/*
 * Measures what blasts, marks and tracers cost in a level drawn to an offscreen window. Each run
 * builds its own window and world, first times the effects as they appear for the first time, and
 * if warmed up goes on to compare frames with and without a large standing load. Both parts share
 * one draw delegate that runs a frame and waits for the GPU, and both time it by the processor
 * time of the process. The results are handed to the bench as finished figures, since the bench's
 * own timing doesn't fit frames that take turns.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>
/// What a fight adds to a frame of the farm: 2,000 particles, 200 marks and 20 tracers, all of them in view. Frames with and
/// without take turns. The figures are processor time of all cores together: on eight of them a frame takes a third of it.
/// </summary>
internal sealed class EffectsBenchmark : IBenchmark
{
    private const string Plain = "effects: a frame of the farm without them";
    private const string Full = "effects: with 2,000 particles, 200 marks, 20 tracers";
    private const string First = "effects: the longest frame of the first blast and shot";
    private const string Cold = "effects: the same without having been warmed up";
    private const float Frame = 1f / 30f;
    private const int Turns = 12;
    private const int FramesPerTurn = 25;

    public void Run(Bench bench)
    {
        // The cold run comes before the warm one, which would otherwise have used the same effects
        // earlier in this process.
        if (bench.IsWanted(Cold))
        {
            Run(bench, isWarm: false);
        }

        if (bench.IsWanted(Plain) || bench.IsWanted(Full) || bench.IsWanted(First))
        {
            Run(bench, isWarm: true);
        }
    }

    private static void Run(Bench bench, bool isWarm)
    {
        using var window = new SdlWindow("Benchmark", 1280, 720, offscreen: true);
        var world = new World(window);
        GameContent.Open();
        ShadowEnabler.ChooseDefault();
        world.Scenes.Load("Farm");
        world.RunFrame(Frame);
        Camera camera = Objects.FindFirst<Camera>()!;
        camera.RenderScale = 0.65f;
        void Draw()
        {
            world.RunFrame(Frame);
            window.Gl.Finish();
        }

        MeasureFirst(bench, camera, Draw, isWarm);
        if (isWarm)
        {
            MeasureMany(bench, camera, Draw);
        }

        world.Shutdown();
    }

    private static void MeasureFirst(Bench bench, Camera camera, Action draw, bool isWarm)
    {
        Drawing drawing = World.Current.GetSystem<Drawing>();
        Entity[] templates = Array.ConvertAll(
            ["GrenadeBlast", "MuzzleFlash", "HitMetal", "HitWood"], name => Assets.Load<Entity>("Effects/" + name)!);
        if (isWarm)
        {
            // This is the only difference between the two runs, so the gap between their figures
            // is what warming up saves.
            Array.ForEach(templates, drawing.WarmUp);
        }

        // Lets the work of loading the level and of warming up settle, so that it doesn't count as
        // the longest frame.
        for (int i = 0; i < 60; i++)
        {
            draw();
        }

        var longest = TimeSpan.Zero;
        // Each effect appears 9 units before the camera and is followed for 10 frames. The four
        // effects give 40 timed frames, and only the slowest is kept, because a single hitch would
        // vanish in an average or median.
        foreach (Entity template in templates)
        {
            template.Copy(camera.Transform.Position + (camera.Transform.Forward * 9f), Quaternion.Identity);
            for (int i = 0; i < 10; i++)
            {
                TimeSpan time = MeasureWork(draw);
                longest = time > longest ? time : longest;
            }
        }

        bench.Report(isWarm ? First : Cold, longest);
    }

    private static void MeasureMany(Bench bench, Camera camera, Action draw)
    {
        // In the smoke of the blasts fewer particles would be made.
        ParticleSystem air = World.Current.GetSystem<ParticleSystem>();
        // Waits until bursts are made at full strength again, but for 900 frames at the most,
        // which is 30 seconds of the world's time.
        for (int i = 0; i < 900 && air.BurstShare < 1f; i++)
        {
            draw();
        }

        Entity effects = MakeMany(camera.Transform);
        // Room for all 300 times of a kind is taken beforehand, so the lists don't grow and add to
        // the bytes counted below.
        var times = new[] { new List<double>(Turns * FramesPerTurn), new List<double>(Turns * FramesPerTurn) };
        var bytes = new long[2];
        for (int turn = 0; turn < Turns * 2; turn++)
        {
            // Even turns are without the effects and odd ones with them. Taking turns spreads slow
            // changes of the machine or the level over both kinds. The four frames after a switch
            // are drawn but not timed, so the cost of switching stays out.
            int kind = turn % 2;
            effects.SetActive(kind == 1);
            for (int i = 0; i < 4; i++)
            {
                draw();
            }

            if (kind == 1 && air.Count < 2000)
            {
                throw new InvalidOperationException("There are too few particles.");
            }

            // Counts what all threads of the process allocate, not just this one, as frame work
            // may run on others.
            long before = GC.GetTotalAllocatedBytes(precise: true);
            for (int i = 0; i < FramesPerTurn; i++)
            {
                times[kind].Add(MeasureWork(draw).TotalMilliseconds);
            }

            bytes[kind] += GC.GetTotalAllocatedBytes(precise: true) - before;
        }

        for (int kind = 0; kind < 2; kind++)
        {
            times[kind].Sort();
            // With 300 sorted times this takes the one at index 150, so a few very long frames
            // hardly move it. The bytes, by contrast, are an average over the same frames.
            var median = TimeSpan.FromMilliseconds(times[kind][times[kind].Count / 2]);
            bench.Report(kind == 0 ? Plain : Full, median, bytes[kind] / times[kind].Count);
        }
    }

    /// <summary>Of all cores together, which other programs don't lengthen.</summary>
    private static TimeSpan MeasureWork(Action draw)
    {
        // This is user and kernel time of the whole process, so work on several cores adds up and
        // may exceed the time that passes on the clock.
        TimeSpan start = Environment.CpuUsage.TotalTime;
        draw();
        return Environment.CpuUsage.TotalTime - start;
    }

    private static Entity MakeMany(Transform eye)
    {
        var effects = new Entity("Effects", eye.Entity);
        // The lower and upper ends of the burst are equal, so chance can't change the number: 800
        // here and 1,200 sparks make the 2,000 that the measurement checks for. The very long life
        // keeps them there through all turns.
        var smoke = new ParticleLayer
        {
            most = 800, burst = new(800f, 800f), length = 0.01f, life = new(1e6f, 1e6f), area = new(7f, 2.5f, 7f),
            offset = new(0f, 1f, 14f), size = new(0.25f, 0.5f), local = true, swirl = 0.1f,
            color = new ColorGradient((0f, new Color(0.6f, 0.6f, 0.6f, 0.5f))),
        };
        var sparks = new ParticleLayer
        {
            look = ParticleLook.Mote, most = 1200, burst = new(1200f, 1200f), length = 0.01f, life = new(1e6f, 1e6f),
            area = new(7f, 2.5f, 7f), offset = new(0f, 1f, 14f),
            size = new(0.01f, 0.03f), local = true, swirl = 0.1f, glow = Curve.Constant(7f), hides = 0.8f,
        };
        effects.Add<Particles>().Effect = new ParticleEffect(smoke, sparks);
        effects.Get<Particles>()!.Play();
        var hole = new MarkKind { looks = [MarkLook.Stone], life = 0f, radius = new(0.1f, 0.2f) };
        for (int i = 0; i < 200; i++)
        {
            // Spreads the marks as 10 columns of 20, from 4 to 11.6 ahead of the eye. Mark 45 has
            // remainder 5 and column 2, so it lies 6 ahead and 3 to the left.
            Vector3 place = eye.Position + (eye.Forward * (4f + (i % 20 * 0.4f))) + (eye.Right * ((i / 20) - 5f));
            World.Current.GetSystem<Drawing>().Marks.Add(hole, place with { Y = place.Y - 0.5f }, -eye.Forward);
        }

        for (int i = 0; i < 20; i++)
        {
            Entity tracer = Assets.Load<Entity>("Effects/Tracer")!.Copy(effects);
            // The place is relative to the parent: five side by side, four rows high, each one
            // unit further away than the last. Tracer 7 is at x -1, y 0 and z 15.
            var place = new Vector3((i % 5 * 2f) - 5f, (i / 5 * 0.5f) - 0.5f, 8f + i);
            tracer.Transform.SetLocalPose(place, Angles.ToRotation(0f, 70f, 0f));
        }

        return effects;
    }
}
