/*
 * Writes the seated, lying, standing and work acts as clips of one file on the person rig.
 */
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.ContentBuilder;

/// <summary>What people do when nobody threatens them.</summary>
internal sealed class LifeClips : IContentMaker
{
    public void Make(ContentOutput output)
    {
        var file = new RigWriter(PersonRig.Make());
        IEnumerable<LifeAct> acts = SeatedActs.MakeAll().Concat(LyingActs.MakeAll()).Concat(StandingActs.MakeAll()).Concat(WorkActs.MakeAll());
        foreach (LifeAct act in acts)
        {
            // LifeAct.At lays the breath over the movement before the stance reaches the pose.
            file.Add(act.Name, act.Seconds, act.Frames, act.Loops, (pose, share) => act.At(share).Apply(pose));
        }

        output.Write("Motion/Life.glb", file.ToBytes());
    }
}
