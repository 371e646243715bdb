/*
 * Makes the player's arms and pistol as one skinned model, with a template and the clips that move
 * them. The arms' shape is built on a rig, the pistol is added to that same shape, and then
 * everything is written from the one rig, so bones agree throughout.
 */
namespace Emberwold.ContentBuilder;

/// <summary>The player's arms with a pistol, and all that they do with it.</summary>
internal sealed class PistolArms : IContentMaker
{
    public void Make(ContentOutput output)
    {
        Rig rig = Arms.MakeRig();
        Shape arms = Arms.MakeBody(rig);
        Pistol.Add(arms, rig);
        output.Write("Weapons/PistolArms.glb", new RigWriter(rig).Add("Arms", arms).ToBytes());
        // The last path must match the one under which the clips are written below, without its
        // ending.
        output.Write("Weapons/PistolArms.object", BoneTemplate.Write("PistolArms", "Weapons/PistolArms", "Motion/Pistol", rig));
        // Most poses take seconds, so a clip's length stands twice and both must change together:
        // halfway through "draw", 0.5 * 0.45 gives 0.225 s. The walking poses take the share
        // itself.
        byte[] clips = new RigWriter(rig)
            .Add("hold", 6f, 36, true, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Hold(share * 6f)))
            .Add("walk", 0.74f, 24, true, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Walk(share, 3f)))
            .Add("run", 0.58f, 24, true, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Walk(share, 5.5f)))
            .Add("aim", 3f, 12, true, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Aim(share * 3f)))
            .Add("draw", 0.45f, 18, false, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Draw(share * 0.45f)))
            .Add("put-away", 0.38f, 16, false, (pose, share) => ArmsActs.Apply(pose, ArmsActs.PutAway(share * 0.38f)))
            .Add("fire", 0.26f, 26, false, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Fire(share * 0.26f, false)), default,
                0f, new ClipEventNote(0.02f, "Shoot"))
            .Add("fire-aimed", 0.26f, 26, false, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Fire(share * 0.26f, true)),
                default, 0f, new ClipEventNote(0.02f, "Shoot"))
            .Add("reload", 1.5f, 75, false, (pose, share) => ArmsActs.Apply(pose, ArmsActs.Reload(share * 1.5f)))
            .ToBytes();
        output.Write("Motion/Pistol.glb", clips);
    }
}
