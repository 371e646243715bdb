/*
 * Builds an animal's skeleton from its plan, from the root outwards. Trunk and tail come first on
 * the middle line, then the ears and legs of each side hang from them. The names are a contract:
 * BeastStance turns and places bones by these strings, so a name changed here must change there
 * too.
 */
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// The bones of four-legged animals. Shoulder blades swing along with their legs; paws stay flat while these roll on.
/// </summary>
internal static class BeastRig
{
    public static Rig Make(BeastPlan plan)
    {
        var rig = new Rig();
        Add("root", null, 0f, default);
        Add("hips", "root", 0f, plan.Hips);
        Add("spine", "hips", 0f, plan.Spine);
        Add("chest", "spine", 0f, plan.Chest);
        Add("neck", "chest", 0f, plan.Neck);
        Add("head", "neck", 0f, plan.Head);
        Add("jaw", "head", 0f, plan.Jaw);
        // The last tail point only marks the tip and gets no bone: four points make tail1 to
        // tail3.
        for (int i = 1; i < plan.Tail.Length; i++)
        {
            Add($"tail{i}", i == 1 ? "hips" : $"tail{i - 1}", 0f, plan.Tail[i - 1]);
        }

        for (int i = 0; plan.Heat is not null && i < Sparks.Count; i++)
        {
            Add($"spark{i}", "root", 0f, plan.Chest);
        }

        foreach ((string side, float x) in new[] { ("L", -1f), ("R", 1f) })
        {
            // Left is negative x. Elbows and knees stand a little wider than the feet: a track of
            // 0.125 puts the elbow at 0.1375.
            float front = x * plan.FrontTrack, hind = x * plan.HindTrack;
            // The second skull ring sets the ear's place, so a plan needs at least two.
            Add("ear" + side, "head", x * plan.Skull[1].Width * 0.7f, plan.Head + new Vector2(0f, plan.Skull[1].Height * 0.8f));
            Add("blade" + side, "chest", front * 0.8f, plan.Front[0]);
            Add("arm" + side, "blade" + side, front * 1.05f, plan.Front[1]);
            Add("forearm" + side, "arm" + side, front * 1.1f, plan.Front[2]);
            Add("wrist" + side, "forearm" + side, front, plan.Front[3]);
            Add("paw" + side, "wrist" + side, front, plan.Front[4]);
            Add("thigh" + side, "hips", hind, plan.Hind[0]);
            Add("shin" + side, "thigh" + side, hind * 1.12f, plan.Hind[1]);
            Add("hock" + side, "shin" + side, hind, plan.Hind[2]);
            Add("toes" + side, "hock" + side, hind, plan.Hind[3]);
        }

        return rig;

        void Add(string name, string? parent, float x, Vector2 at) => rig.Add(name, parent, x, at.Y, at.X);
    }
}
