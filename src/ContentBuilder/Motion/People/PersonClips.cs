/*
 * Samples the movements of Gait and PersonActs on one shared rig and writes them as a single file
 * of named clips. Each clip gets a function that poses the rig for a share of its length, and
 * ToBytes comes last, once all clips are added.
 */
namespace Emberwold.ContentBuilder;

/// <summary>How people move: steps in eight directions at several speeds, and what they do standing.</summary>
internal sealed class PersonClips : IContentMaker
{
    public void Make(ContentOutput output)
    {
        Rig rig = PersonRig.Make();
        var file = new RigWriter(rig);
        // Names carry ten times the speed: 1.5 becomes "15". With eight directions this makes 40
        // clips, from walk-15-0 to walk-60-315.
        foreach ((string name, float speed) in new[] { ("15", 1.5f), ("30", 3f), ("40", 4f), ("50", 5f), ("60", 6f) })
        {
            for (int direction = 0; direction < 360; direction += 45)
            {
                var gait = new Gait(rig, speed, direction);
                file.Add($"walk-{name}-{direction}", gait.Length, 24, true, gait.Apply, gait.Stride);
            }
        }

        // Share runs from 0 to 1, so its factor must equal the clip's length. In "fire" the kick
        // climbs to 1 at share 0.2, or 0.06 s, and falls evenly to 0 at the end.
        file.Add("stand", 4f, 48, true, (pose, share) => PersonActs.Idle(share * 4f).Apply(pose))
            .Add("sit", 4f, 32, true, (pose, share) => PersonActs.Sit(share * 4f).Apply(pose))
            .Add("talk", 4f, 60, true, (pose, share) => PersonActs.Talk(share * 4f).Apply(pose))
            .Add("crouch", 4f, 32, true, (pose, share) => PersonActs.Crouch(share * 4f).Apply(pose))
            .Add("turn-left", 0.6f, 18, true, (pose, share) => PersonActs.TurnAbout(share, -45f).Apply(pose), default, -45f)
            .Add("turn-not", 0.6f, 2, true, (pose, _) => PersonActs.TurnAbout(0f, 0f).Apply(pose))
            .Add("turn-right", 0.6f, 18, true, (pose, share) => PersonActs.TurnAbout(share, 45f).Apply(pose), default, 45f)
            .Add("fall", 0.9f, 27, false, (pose, share) => PersonActs.Fall(share * 0.9f).Apply(pose))
            .Add("fire", 0.3f, 12, false, (pose, share) => PersonActs.Aim(pose, 0f, 0f,
                share < 0.2f ? share * 5f : (1f - share) * 1.25f));
        string[] heights = ["down", "level", "up"], sides = ["left", "ahead", "right"];
        for (int up = 0; up < 3; up++)
        {
            for (int across = 0; across < 3; across++)
            {
                (float x, float y) = (across - 1f, up - 1f);
                // The pose ignores share, so two frames do. Indices 0 to 2 become −1 to 1:
                // aim-down-left is (−1, −1).
                file.Add($"aim-{heights[up]}-{sides[across]}", 1f, 2, true, (pose, _) => PersonActs.Aim(pose, x, y));
            }
        }

        output.Write("Motion/Person.glb", file.ToBytes());
    }
}
