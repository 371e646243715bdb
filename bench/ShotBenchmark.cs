using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>What a hundred shots a second cost, each through two walls into a third, with all that they leave; not drawn.</summary>
internal sealed class ShotBenchmark : IBenchmark
{
    private const float Step = 0.02f;
    private const int ShotsPerFrame = 2;
    private const string Name = "shots: a frame with 100 a second through three walls";

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Name))
        {
            return;
        }

        GameContent.Open();
        var world = new World();
        for (int i = 0; i < 3; i++)
        {
            Assets.Load<Entity>("Props/Crate")!.Copy(new Vector3(0f, 0f, 6f + (i * 3f)), Quaternion.Identity);
        }

        Transform muzzle = new Entity("Muzzle").Transform;
        muzzle.Position = new Vector3(0f, 0.4f, 0f);
        var shooter = new Shooter { Layers = LayerMask.All };
        Curve even = Curve.Constant(1f);
        var bullet = new Bullet(20f, 100f, 0.01f, even, 2, 10000f, even, even);
        void RunFrame()
        {
            for (int i = 0; i < ShotsPerFrame; i++)
            {
                HitHelper.MakeShoot(bullet, muzzle, shooter);
            }

            world.RunFrame(Step);
        }

        // Until the first effects have come back to be used again.
        for (int i = 0; i < 3000; i++)
        {
            RunFrame();
        }

        bench.Measure(Name, RunFrame, 1000);
        world.Shutdown();
    }
}
