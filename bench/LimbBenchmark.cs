/*
 * Measures animated bodies in worlds without a window. The walking part times 40 people three
 * times, with shots, with limbs only and with the limbs' physics removed, so the differences show
 * what each adds. The falling part lets ten bodies go per round, times their first second by hand
 * and keeps earlier ones lying about; then it times the 40 that remain. Each measurement begins a
 * world of its own and shuts it down.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>What limbs cost while nobody shoots, and what falling and lying bodies do; drawing not counted.</summary>
internal sealed class LimbBenchmark : IBenchmark
{
    private const float Step = 0.02f;
    private const string Walking = "limbs: a frame of 40 people who walk";

    public void Run(Bench bench)
    {
        GameContent.Open();
        MeasureWalking(bench, Walking + ", with 20 shots", true, 20);
        MeasureWalking(bench, Walking + ", with limbs", true, 0);
        MeasureWalking(bench, Walking + ", without limbs", false, 0);
        foreach (string template in new[] { "People/Tomas", "Beasts/Wolf" })
        {
            MeasureFalls(bench, template);
        }
    }

    private static void MeasureWalking(Bench bench, string name, bool hasLimbs, int shots)
    {
        if (!bench.IsWanted(name))
        {
            return;
        }

        World world = Begin();
        var people = new List<Animator>();
        for (int i = 0; i < 40; i++)
        {
            Animator person = Place("People/Tomas", i);
            person.SetFloat("Forward", 1.5f);
            people.Add(person);
            // Joints go first, then colliders, then bodies, so no joint is left holding on to a
            // body that is already gone.
            if (!hasLimbs)
            {
                person.Entity.GetAllInChildren<BodyJoint>().ForEach(Objects.DestroyNow);
                person.Entity.GetAllInChildren<Collider>().ForEach(Objects.DestroyNow);
                person.Entity.GetAllInChildren<RigidBody>().ForEach(Objects.DestroyNow);
            }
        }

        int shot = 0;
        bench.Measure(name, () =>
        {
            foreach (Animator person in people)
            {
                // 0.03 in a step of 0.02 seconds is 1.5 a second, the same as the value given to
                // "Forward" above.
                person.Transform.Position += person.Transform.Forward * 0.03f;
            }

            for (int i = 0; i < shots; i++)
            {
                // The counter runs on over frames: with 20 shots and 40 people, each one is aimed
                // at in every second frame.
                Vector3 target = people[shot++ % people.Count].FindBone("chest")!.Position;
                // The direction is the exact opposite of the offset, so the ray passes through the
                // chest, about 25 away, and its reach of 60 goes well beyond.
                Physics.RayCast(target + new Vector3(-25f, 1f, 3f), new Vector3(25f, -1f, -3f), 60f, out _);
            }

            world.RunFrame(Step);
        }, 1000);
        world.Shutdown();
    }

    /// <summary>Ten bodies at a time for the second in which they fall, with the last thirty lying beside them.</summary>
    private static void MeasureFalls(Bench bench, string template)
    {
        const int Rounds = 24;
        string name = $"limbs: a frame of ten that fall, 30 lie, {template}";
        if (!bench.IsWanted(name))
        {
            return;
        }

        World world = Begin();
        var lying = new Queue<Animator>();
        var times = new List<double>();
        long bytes = 0;
        TimeSpan letGo = default;
        for (int round = 0; round < Rounds; round++)
        {
            // Leaves at most 30 of the oldest bodies before ten more come, so from the fourth
            // round on there are 40.
            while (lying.Count > 30)
            {
                Objects.Destroy(lying.Dequeue().Entity);
            }

            var bodies = new List<Animator>();
            for (int i = 0; i < 10; i++)
            {
                // The places 0 to 39 are used in turn. Round 4 takes those of round 0, whose
                // bodies have just been removed from the front of the queue.
                bodies.Add(Place(template, (round % 4 * 10) + i));
                lying.Enqueue(bodies[i]);
            }

            // 20 steps are 0.4 seconds in which the new bodies are still animated, before they are
            // let go.
            Run(world, 20);
            long start = Stopwatch.GetTimestamp();
            bodies.ForEach(LetGo);
            // Overwritten in each round, as are the bytes below, so the reports show the last
            // round.
            letGo = Stopwatch.GetElapsedTime(start);
            long before = GC.GetTotalAllocatedBytes(true);
            for (int i = 0; i < 50; i++)
            {
                start = Stopwatch.GetTimestamp();
                world.RunFrame(Step);
                // Only the later half of the rounds counts, when 40 bodies are present: 12 rounds
                // of 50 steps give 600 times, and the median is taken from these.
                if (round >= Rounds / 2)
                {
                    times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                }
            }

            bytes = (GC.GetTotalAllocatedBytes(true) - before) / 50;
            // Five more seconds let the bodies come to rest, so they count as lying in the next
            // round and in the last measurement.
            Run(world, 250);
        }

        times.Sort();
        bench.Report($"limbs: ten let go, {template}", letGo);
        bench.Report(name, TimeSpan.FromMilliseconds(times[times.Count / 2]), bytes);
        bench.Measure($"limbs: a frame of 40 that lie still, {template}", () => world.RunFrame(Step), 1000);
        world.Shutdown();
    }

    private static World Begin()
    {
        var world = new World();
        var ground = new Entity("Ground");
        // The box is 1 high and its centre lies at -0.5, so its top is at height 0, where the
        // bodies are placed.
        ground.Transform.Position = new Vector3(0f, -0.5f, 0f);
        ground.Add<BoxCollider>().Size = new Vector3(400f, 1f, 400f);
        return world;
    }

    private static Animator Place(string template, int number)
    {
        // Eight to a row, 4 apart. The whole-number division comes first: number 13 gives x = 5 *
        // 4 = 20 and z = 1 * 4 = 4.
        var place = new Vector3(number % 8 * 4f, 0f, number / 8 * 4f);
        return Assets.Load<Entity>(template)!.Copy(place, Quaternion.CreateFromAxisAngle(Vector3.UnitY, number)).Get<Animator>()!;
    }

    private static void LetGo(Animator body)
    {
        // The animator has to stop, or it would go on posing the bones that physics is to move
        // from now on.
        body.ComponentEnabled = false;
        body.Entity.GetAllInChildren<RigidBody>().ForEach(limb => limb.IsKinematic = false);
    }

    private static void Run(World world, int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            world.RunFrame(Step);
        }
    }
}
