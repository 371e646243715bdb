using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A clip of arms and weapon: each thing goes from spot to spot, which may be on the weapon, in a hand or before the eye. The
/// weapon leads, the hands follow it, loose parts come last. Where nothing is said, things are as the weapon is held.
/// </summary>
internal sealed class Act
{
    /// <summary>From shoulder to wrist.</summary>
    private const float Reach = 0.525f;

    private readonly HeldWeapon _weapon;
    private readonly Dictionary<string, List<(float Time, Spot Spot, Pace Pace)>> _ways = new();
    private readonly List<(float Time, float Size)> _kicks = new();
    private readonly List<ClipEventNote> _events = new();

    public Act(HeldWeapon weapon, float seconds, Spot? start = null, bool loops = false)
    {
        _weapon = weapon;
        Seconds = seconds;
        Loops = loops;
        Put("weapon", start ?? weapon.Ready);
        Put("handR", weapon.Right);
        Put("handL", weapon.Left);
        foreach (WeaponPart part in weapon.Parts)
        {
            Put(part.Name, weapon.At(part.Name));
        }
    }

    public float Seconds { get; }

    public bool Loops { get; }

    /// <summary>Breath and the like: added to the weapon's place and angles at each moment.</summary>
    public Func<float, (Vector3 At, Vector3 Turned)>? Drift { get; init; }

    /// <summary>Is there from the beginning.</summary>
    public Act Put(string bone, Spot spot)
    {
        _ways[bone] = [(0f, spot, Pace.Soft)];
        return this;
    }

    /// <summary>Goes from where it is then to a new place.</summary>
    public Act Move(string bone, float from, float to, Spot spot, Pace pace = Pace.Soft)
    {
        List<(float Time, Spot Spot, Pace Pace)> way = _ways[bone];
        if (way[^1].Time < from - 1e-4f)
        {
            way.Add((from, way[^1].Spot, Pace.Soft));
        }

        way.Add((MathF.Max(to, from + 1e-4f), spot, pace));
        return this;
    }

    /// <summary>Is somewhere else from one moment to the next.</summary>
    public Act Jump(string bone, float time, Spot spot) => Move(bone, time, time, spot);

    /// <summary>Calls a method of the weapon.</summary>
    public Act Call(float time, string method)
    {
        _events.Add(new ClipEventNote(time, method));
        return this;
    }

    /// <summary>Makes a sound of this asset: a clip says best when a magazine clicks in.</summary>
    public Act Sound(float time, string sound)
    {
        _events.Add(new ClipEventNote(time, "PlaySound", new System.Text.Json.Nodes.JsonObject { ["AudioClip"] = "Sounds/" + sound }));
        return this;
    }

    /// <summary>The blow of a shot: see <see cref="Recoil"/>.</summary>
    public Act Kick(float time, float size = 1f)
    {
        _kicks.Add((time, size));
        return this;
    }

    public void Write(RigWriter file, string name)
    {
        // What moves fast needs all frames, or a slide that is back after 0.03 s would never move.
        float rate = !Loops || Seconds < 0.9f ? 60f : 15f;
        int frames = Math.Max(2, (int)MathF.Round(Seconds * rate));
        file.Add(name, Seconds, frames, Loops, (pose, share) => Apply(pose, share * Seconds), default, 0f, _events.ToArray());
    }

    private void Apply(RigPose pose, float time)
    {
        (Vector3 at, Quaternion turned, _) = Find("weapon", pose, time);
        if (Drift?.Invoke(time) is var (drift, angles))
        {
            at += drift;
            turned = Quaternion.Normalize(turned * Turn.Of(angles));
        }

        foreach ((float start, float size) in _kicks)
        {
            (Vector3 blow, Vector3 lift) = _weapon.Recoil.At(time - start);
            Vector3 pivot = _weapon.Recoil.Pivot;
            Quaternion thrown = Quaternion.Normalize(turned * Turn.Of(lift * size));
            at += Vector3.Transform((blow * size) + pivot, turned) - Vector3.Transform(pivot, thrown);
            turned = thrown;
        }

        pose.Turn("weapon", turned);
        pose.Place("weapon", at);

        // A part may lie in a hand, and a hand may go with a part: what the hands follow has to be there first.
        foreach (WeaponPart part in _weapon.Parts)
        {
            PutPart(pose, time, part.Name);
        }

        PutHand(pose, time, 1f, "R");
        PutHand(pose, time, -1f, "L");
        foreach (WeaponPart part in _weapon.Parts)
        {
            PutPart(pose, time, part.Name);
        }
    }

    private void PutPart(RigPose pose, float time, string part)
    {
        (Vector3 at, Quaternion turned, _) = Find(part, pose, time);
        pose.Turn(part, turned);
        pose.Place(part, at);
    }

    private (Vector3 At, Quaternion Turned, HandShape? Shape) Find(string bone, RigPose pose, float time)
    {
        List<(float Time, Spot Spot, Pace Pace)> way = _ways[bone];
        int next = way.FindIndex(key => key.Time > time);
        if (next <= 0)
        {
            Spot last = next == 0 ? way[0].Spot : way[^1].Spot;
            (Vector3 there, Quaternion turned) = last.Find(pose);
            return (there, turned, last.Shape);
        }

        (float from, Spot start, _) = way[next - 1];
        (float to, Spot end, Pace pace) = way[next];
        float share = pace.Ease((time - from) / (to - from));
        (Vector3 a, Quaternion turnedA) = start.Find(pose);
        (Vector3 b, Quaternion turnedB) = end.Find(pose);
        HandShape? shape = start.Shape is null || end.Shape is null
            ? end.Shape ?? start.Shape
            : HandShape.Blend(start.Shape, end.Shape, Math.Clamp(share, 0f, 1f));
        return (Vector3.Lerp(a, b, share), Quaternion.Slerp(turnedA, turnedB, share), shape);
    }

    private void PutHand(RigPose pose, float time, float x, string side)
    {
        (Vector3 wrist, Quaternion turned, HandShape? shape) = Find("hand" + side, pose, time);
        string arm = "arm" + side, forearm = "forearm" + side, hand = "hand" + side;

        // Nobody sees the shoulder: it goes along as far as the arm is too short.
        Vector3 shoulder = pose.GetPosition(arm), way = wrist - shoulder;
        float excess = way.Length() - Reach;
        if (excess > 0f)
        {
            pose.Place(arm, shoulder + (Turn.Normal(way) * excess));
        }

        pose.Reach(arm, forearm, hand, wrist, new Vector3(x * 0.55f, -1f, -0.05f), -Vector3.UnitY);
        pose.Turn(hand, turned);

        // The forearm rolls along with the hand, or the wrist would be wrung.
        Quaternion lower = pose.GetRotation(forearm), difference = Quaternion.Conjugate(lower) * turned;
        float roll = 2f * MathF.Atan2(difference.Z, difference.W) / Turn.Radians;
        roll = roll > 180f ? roll - 360f : roll < -180f ? roll + 360f : roll;
        pose.Turn(forearm, lower * Turn.Z(roll * 0.65f));
        pose.Turn(hand, turned);
        shape?.Apply(pose, side);
    }
}
