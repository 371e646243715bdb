/*
 * Writes the wolf's rig and its clips for going, standing, striking and dying into one file, with
 * each pose worked out by BeastActs.
 */
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>How beasts on four legs move.</summary>
internal sealed class BeastClips : IContentMaker
{
    public void Make(ContentOutput output)
    {
        Rig rig = Wolf.MakeRig();
        var file = new RigWriter(rig);
        foreach ((string name, float speed) in new[] { ("walk", 1.2f), ("trot", 3f), ("gallop", 7f) })
        {
            // The clip lasts one stride, and the shift passed with it is the ground covered in
            // that time, so both must come from the same speed.
            float length = BeastActs.GetCycle(speed);
            file.Add($"go-{name}", length, 24, true, (pose, cycle) => BeastActs.Go(pose, cycle, speed), new Vector3(0f, 0f,
                speed * length));
        }

        file.Add("stand", 6f, 48, true, (pose, share) => BeastActs.Stand(pose, share * 6f))
            .Add("strike", 0.8f, 32, false, (pose, share) => BeastActs.Strike(pose, share * 0.8f), default, 0f,
                new ClipEventNote(0.36f, "DamageFinal"))
            .Add("die", 1.1f, 33, false, (pose, share) => BeastActs.Die(pose, share * 1.1f));
        output.Write("Motion/Beast.glb", file.ToBytes());
    }
}
