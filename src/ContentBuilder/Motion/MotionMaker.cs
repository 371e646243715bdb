/*
 * Writes the models, templates and clips of people, the wolf and the player's pistol arms. Make
 * runs four independent jobs at once, and each builds its own rig, so they share little more than
 * the output. Within a job, a RigWriter collects bodies or clips and ToBytes turns them into one
 * file. Templates refer to models and clips by path, so a path changed in one place has to be
 * changed in the other.
 */
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;

namespace Emberwold.ContentBuilder;

/// <summary>
/// People, beasts and the player's arms: shapes on bones, their clips, and templates that put both together. All people share
/// one set of bones and clips.
/// </summary>
public sealed class MotionMaker : IContentMaker
{
    /// <summary>
    /// Each entry yields a model and a template named after it, so names must differ. Looks change
    /// only the body, never the rig, which is why one set of clips fits everybody.
    /// </summary>
    private static readonly PersonLook[] s_people =
    [
        new("Hunter") { Headgear = Headgear.Hat, Beard = Beard.Full, HasPack = true, HasScarf = true, HasLongCoat = true },
        new("Farmer") { Headgear = Headgear.Cap, Beard = Beard.Moustache, Width = 1.1f, Coat = 0x7A6A4C, Trousers = 0x4A4236, Hat = 0x5C5A48, Hair = 0x8A8578 },
        new("Guard")
        {
            Headgear = Headgear.Helmet, HasVest = true, HasLongCoat = false, Coat = 0x4C5248, Trousers = 0x3E4238, Pack = 0x5E6048, Hair = 0x2E2822,
        },
        new("Stranger") { Headgear = Headgear.Hood, HasLongCoat = true, HasPack = true, Width = 0.96f, Coat = 0x4A4E58, Trousers = 0x34302C, Pack = 0x6B5038 },
        new("Woman") { Headgear = Headgear.KnittedCap, HasScarf = true, HasLongCoat = true, Width = 0.94f, Coat = 0x6E4A40, Hat = 0x4E6470, Scarf = 0xC9A45B, Hair = 0x7A4A2C },
    ];

    public string Name => "Motion";

    public IEnumerable<string> Sources => ["src/ContentBuilder/Motion", "src/ContentBuilder/Shapes"];

    public void Make(ContentOutput output)
    {
        // Returns when all four are done; an exception in any of them comes out wrapped in an
        // AggregateException. The jobs call output.Write from several threads, in no fixed order,
        // so none may depend on a file of another.
        Parallel.Invoke(() => MakePeople(output), () => MakePersonClips(output), () => MakeBeast(output), () => MakeArms(output));
    }

    private static void MakePeople(ContentOutput output)
    {
        Rig rig = PersonRig.Make();
        foreach (PersonLook look in s_people)
        {
            byte[] model = new RigWriter(rig)
                .Add("Body_LOD0", PersonBody.Make(rig, look), look.GetPalette())
                .Add("Body_LOD1", PersonFarBody.Make(rig, look), look.GetPalette())
                .ToBytes();
            output.Write($"People/{look.Name}.glb", model);
            output.Write($"People/{look.Name}.object", BoneTemplate.Write(look.Name, $"People/{look.Name}", "Motion/Person", rig));
        }
    }

    private static void MakePersonClips(ContentOutput output)
    {
        // A second rig from the same PersonRig.Make as in MakePeople; the clips fit the models
        // only as long as both are made alike.
        Rig rig = PersonRig.Make();
        var file = new RigWriter(rig);
        // The name is ten times the speed, so 1.5 m/s at 45 degrees becomes "walk-15-45". Five
        // speeds in eight directions make 40 clips; 360 is left out because it would repeat 0.
        foreach ((string name, float speed) in new[] { ("15", 1.5f), ("30", 3f), ("40", 4f), ("50", 5f), ("60", 6f) })
        {
            for (int direction = 0; direction < 360; direction += 45)
            {
                var gait = new Gait(rig, speed, direction);
                file.Add($"walk-{name}-{direction}", gait.Length, 24, true, gait.Apply, gait.Stride);
            }
        }

        // The factor after share has to equal the clip's length, or the act would be cut off or
        // overrun; TurnAbout takes the bare share instead. "turn-not" and the aims below hold one
        // posture, so a count of 2 is enough. The kick of "fire" rises to 1 in the first fifth and
        // then fades: share 0.1 gives 0.5, 0.2 gives 1, 0.6 gives 0.5 and 1 gives 0.
        file.Add("stand", 4f, 48, true, (pose, share) => PersonActs.Idle(share * 4f).Apply(pose))
            .Add("sit", 4f, 32, true, (pose, share) => PersonActs.Sit(share * 4f).Apply(pose))
            .Add("talk", 4f, 60, true, (pose, share) => PersonActs.Talk(share * 4f).Apply(pose))
            .Add("crouch", 4f, 32, true, (pose, share) => PersonActs.Crouch(share * 4f).Apply(pose))
            .Add("turn-left", 0.6f, 18, true, (pose, share) => PersonActs.TurnAbout(share, -45f).Apply(pose), default, -45f)
            .Add("turn-not", 0.6f, 2, true, (pose, _) => PersonActs.TurnAbout(0f, 0f).Apply(pose))
            .Add("turn-right", 0.6f, 18, true, (pose, share) => PersonActs.TurnAbout(share, 45f).Apply(pose), default, 45f)
            .Add("fall", 0.9f, 27, false, (pose, share) => PersonActs.Fall(share * 0.9f).Apply(pose))
            .Add("fire", 0.3f, 12, false, (pose, share) => PersonActs.Aim(pose, 0f, 0f, share < 0.2f ? share * 5f : (1f - share) * 1.25f));
        // The order must match the indices below, which become -1, 0 and 1: up 0 and across 2 give
        // x = 1, y = -1 and the name "aim-down-right".
        string[] heights = ["down", "level", "up"], sides = ["left", "ahead", "right"];
        for (int up = 0; up < 3; up++)
        {
            for (int across = 0; across < 3; across++)
            {
                (float x, float y) = (across - 1f, up - 1f);
                file.Add($"aim-{heights[up]}-{sides[across]}", 1f, 2, true, (pose, _) => PersonActs.Aim(pose, x, y));
            }
        }

        output.Write("Motion/Person.glb", file.ToBytes());
    }

    private static void MakeBeast(ContentOutput output)
    {
        Rig rig = Beast.MakeRig();
        output.Write("Beasts/Wolf.glb", new RigWriter(rig).Add("Body", Beast.MakeBody(rig), Beast.Palette).ToBytes());
        output.Write("Beasts/Wolf.object", BoneTemplate.Write("Wolf", "Beasts/Wolf", "Motion/Beast", rig));
        var file = new RigWriter(rig);
        foreach ((string name, float speed) in new[] { ("walk", 1.2f), ("trot", 3f), ("gallop", 7f) })
        {
            float length = BeastActs.GetCycle(speed);
            // Go takes the share of the cycle, not seconds. The vector is the way covered in one
            // cycle, speed times length, so that the paws keep pace with the ground: a cycle of
            // 0.5 s at 3 m/s would give 1.5 m.
            file.Add($"go-{name}", length, 24, true, (pose, cycle) => BeastActs.Go(pose, cycle, speed), new Vector3(0f, 0f, speed * length));
        }

        file.Add("stand", 6f, 48, true, (pose, share) => BeastActs.Stand(pose, share * 6f))
            .Add("strike", 0.8f, 32, false, (pose, share) => BeastActs.Strike(pose, share * 0.8f), default, 0f, new ClipEventNote(0.36f, "DamageFinal"))
            .Add("die", 1.1f, 33, false, (pose, share) => BeastActs.Die(pose, share * 1.1f));
        output.Write("Motion/Beast.glb", file.ToBytes());
    }

    private static void MakeArms(ContentOutput output)
    {
        Rig rig = Arms.MakeRig();
        output.Write("Weapons/PistolArms.glb", new RigWriter(rig).Add("Arms", Arms.MakeBody(rig), Arms.Palette).ToBytes());
        output.Write("Weapons/PistolArms.object", BoneTemplate.Write("PistolArms", "Weapons/PistolArms", "Motion/Pistol", rig));
        // Walk gets the share of a cycle and a speed, the other moves get seconds, so their factor
        // must match the length given before. Quick moves are sampled more densely: "fire" has 26
        // for 0.26 s, "hold" only 36 for 6 s. The notes "Shoot" and "AutoReload" are tied to
        // moments within the moves and have to be shifted along with them.
        byte[] clips = new RigWriter(rig)
            .Add("hold", 6f, 36, true, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Hold(share * 6f)))
            .Add("walk", 0.74f, 24, true, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Walk(share, 3f)))
            .Add("run", 0.58f, 24, true, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Walk(share, 5.5f)))
            .Add("aim", 3f, 12, true, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Aim(share * 3f)))
            .Add("draw", 0.45f, 18, false, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Draw(share * 0.45f)))
            .Add("put-away", 0.38f, 16, false, (pose, share) => ArmsActs.Apply(pose, ArmsActs.PutAway(share * 0.38f)))
            .Add("fire", 0.26f, 26, false, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Fire(share * 0.26f, false)), default, 0f, new ClipEventNote(0.02f, "Shoot"))
            .Add("fire-aimed", 0.26f, 26, false, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Fire(share * 0.26f, true)), default, 0f, new ClipEventNote(0.02f, "Shoot"))
            .Add("reload", 1.5f, 75, false, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Reload(share * 1.5f)), default, 0f, new ClipEventNote(0.96f, "AutoReload"))
            .ToBytes();
        output.Write("Motion/Pistol.glb", clips);
    }
}
