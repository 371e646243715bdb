using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>How arms and weapon as a whole move with the body: steps, jumps, landings, and out of the way of a throw.</summary>
internal sealed class HolderActs : IContentMaker
{
    public void Make(ContentOutput output)
    {
        var rig = new Rig();
        rig.Add("holder", null, 0f, 0f, 0f);
        rig.Add("sway", "holder", 0f, 0f, 0f);
        output.Write(HeldWeapon.Clips + "/Holder.glb", new RigWriter(rig)
            .Add("stand", 0.74f, 2, true, (pose, _) => Set(pose, default, new Vector3(0.01f, 0f, 0f)))
            .Add("walk", 0.74f, 24, true, (pose, cycle) => Step(pose, cycle, new Vector2(0.011f, 0.0085f), 1.1f, 1.3f))
            .Add("run", 0.56f, 24, true, (pose, cycle) => Step(pose, cycle, new Vector2(0.022f, 0.018f), 2.6f, 3.8f))
            .Add("air", 1f, 2, true, (pose, _) => Set(pose, new Vector3(0f, 0.012f, -0.012f), new Vector3(-3f, 0f, -1.5f)))
            .Add("fall", 0.42f, 26, false, (pose, share) =>
            {
                float dip = Turn.Pulse(share / 0.2f) - (0.25f * Turn.Pulse((share - 0.5f) / 0.15f));
                Set(pose, new Vector3(0f, -0.034f, 0f) * dip, new Vector3(4.5f, 0f, 1.5f) * dip);
            })
            .Add("throw", 0.28f, 14, false, (pose, share) => Lower(pose, Turn.Ramp(0f, 1f, share)))
            .Add("throw-end", 0.34f, 17, false, (pose, share) => Lower(pose, 1f - Turn.Ramp(0f, 1f, share)))
            .ToBytes());
    }

    /// <summary>A lying eight: two dips to each swing from side to side, the deepest when a foot comes down.</summary>
    private static void Step(RigPose pose, float cycle, Vector2 size, float turn, float roll)
    {
        float swing = Turn.Sine(cycle), sharp = Turn.Cosine(cycle * 2f) + (0.25f * Turn.Cosine((cycle * 4f) + 0.1f));
        Set(
            pose,
            new Vector3(size.X * swing, size.Y * (sharp - 0.6f) * 0.62f, size.Y * 0.35f * Turn.Sine((cycle * 2f) + 0.1f)),
            new Vector3(
                -turn * 0.55f * Turn.Cosine((cycle * 2f) - 0.09f), turn * Turn.Sine(cycle - 0.07f), -roll * Turn.Sine(cycle - 0.05f)));
    }

    /// <summary>So far that nothing of it is left in the picture of somebody who aims.</summary>
    private static void Lower(RigPose pose, float share)
    {
        Set(pose, new Vector3(0.05f, -1.30f, -0.04f) * share, new Vector3(50f, 10f, 6f) * share);
    }

    private static void Set(RigPose pose, Vector3 at, Vector3 turned)
    {
        pose.Turn("sway", Turn.Of(turned));
        pose.Place("sway", at);
    }
}
