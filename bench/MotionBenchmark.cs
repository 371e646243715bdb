/*
 * Times frames of a world without a window in which 50 copies of one person walk, aim and carry a
 * further component. Each gets other animation values, so they don't all move alike.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>50 people who walk, aim and look about, with goals for both hands and feet; drawing not counted.</summary>
internal sealed class MotionBenchmark : IBenchmark
{
    private const string Name = "motion: a frame of 50 people with inverse kinematics";

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Name))
        {
            return;
        }

        GameContent.Open();
        var world = new World();
        for (int i = 0; i < 50; i++)
        {
            Animator person = Assets.Load<Entity>("People/Tomas")!.Copy(new Vector3(i, 0f, 0f), Quaternion.Identity).Get<Animator>()!;
            // From 1 for the first person to 5.9 for the last; the sideways value below goes
            // through -2 to 2 in turn.
            person.SetFloat("Forward", 1f + (i * 0.1f));
            person.SetFloat("Horizontal", (i % 5) - 2f);
            person.SetLayerWeight(1, 1f);
            person.SetFloat("HorizontalAim", MathF.Sin(i));
            person.Entity.Add<Reaching>();
        }

        bench.Measure(Name, () => world.RunFrame(0.016f));
        world.Shutdown();
    }
}
