/*
 * Samples the acts of FighterActs, FighterMoves and PersonActs into named clips on the person's
 * rig and writes them as one file, Motion/Fighter.glb. The acts count in seconds but the writer
 * hands out a share of the clip, so each clip multiplies the share by its length. Most armed clips
 * go through AddArmed, the nine shots through AddFire.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>
/// How people fight, beside the <see cref="PersonClips"/>. Drawing a weapon and putting it away tell the body when it is in the
/// hand.
/// </summary>
internal sealed class FighterClips : IContentMaker
{
    private const string Shown = "OnWeaponVisibilityChanged";

    public void Make(ContentOutput output)
    {
        var file = new RigWriter(PersonRig.Make());
        file.Add("stand", 4f, 24, true, (pose, share) => FighterActs.Stand(pose, share * 4f));
        foreach ((string name, float side) in new[] { ("left", -1f), ("right", 1f) })
        {
            // The length repeats the last key in FighterActs.Duck; a shorter one would cut off the
            // return to the ready stance.
            AddArmed("duck-" + name, 0.62f, false, time => FighterActs.Duck(side, time));
            file.Add("lean-" + name, 4f, 24, true, (pose, share) => FighterActs.Lean(side, share * 4f).Apply(pose));
        }

        AddArmed("carry", 4f, true, FighterActs.Carry);
        AddArmed("low", 2.8f, true, FighterActs.Low);
        AddArmed("reload", 2f, false, FighterActs.Reload);
        // The event falls between 0.26 and 0.32, while the hand rests at the shoulder blade.
        AddArmed("draw", FighterActs.DrawTime, false, FighterActs.Draw, new ClipEventNote(0.28f, Shown, 1));
        // Drawing run backwards: 0 s gives the ready stance, 0.75 s the empty hands.
        AddArmed(
            "put-away", FighterActs.DrawTime, false, time => FighterActs.Draw(FighterActs.DrawTime - time),
            new ClipEventNote(0.12f, Shown, 0));
        // Goes to the back and returns the same way: 0.1 and 0.5 s both show Draw(0.1), and the
        // event comes at the turning point.
        AddArmed(
            "change", 0.6f, false, time => FighterActs.Draw(0.3f - MathF.Abs(time - 0.3f)),
            new ClipEventNote(0.3f, "UpdateWeaponState", 0));
        AddArmed("strike", 0.8f, false, FighterActs.Strike);
        AddArmed("throw", 0.7f, false, FighterActs.Throw);
        file.Add("stagger", 1.2f, 30, false, (pose, share) => FighterActs.Stagger(share * 1.2f).Apply(pose));
        file.Add("vault", FighterMoves.VaultTime, 36, false, FighterMoves.Vault);
        file.Add("leap", FighterMoves.LeapTime, 30, false, FighterMoves.Leap);
        AddFire();
        output.Write("Motion/Fighter.glb", file.ToBytes());

        void AddArmed(string name, float seconds, bool loops, Func<float, ArmedStance> act, params ClipEventNote[] events)
        {
            // Loops make do with 8 frames a second, other clips get 30, rounded up: 0.62 s gives
            // 19.
            file.Add(
                name, seconds, (int)MathF.Ceiling(seconds * (loops ? 8f : 30f)), loops,
                (pose, share) => act(share * seconds).Apply(pose), events: events);
        }

        void AddFire()
        {
            string[] heights = ["down", "level", "up"], sides = ["left", "ahead", "right"];
            for (int i = 0; i < 9; i++)
            {
                (int up, int across) = (i / 3, i % 3);
                // The kick rises to 1 within 0.05 s, then fades to 0 at the end. Here up and
                // across belong to one pass of the loop, whereas a captured i would be shared by
                // all nine clips.
                file.Add($"fire-{heights[up]}-{sides[across]}", 0.25f, 8, false, (pose, share) => PersonActs.Aim(
                    pose, across - 1f, up - 1f, share < 0.2f ? share * 5f : (1f - share) * 1.25f));
            }
        }
    }
}
