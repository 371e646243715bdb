/*
 * Blends clips in running sums, with one slot for each bone and two for the feet. After Clear,
 * each Add puts a clip or another pose on top with its weight, and Normalize then turns the summed
 * rotations and offsets into a pose. Until then the rotations need not have unit length, and the
 * offsets are scaled by the total weight.
 */
using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Sums up weighted clips: rotations, what bones moved away from their rest place, and where the feet are.</summary>
internal sealed class BodyPose(int bones)
{
    public Quaternion[] Rotations { get; } = new Quaternion[bones];

    public Vector3[] Offsets { get; } = new Vector3[bones];

    public Vector3[] Feet { get; } = new Vector3[2];

    public void Clear()
    {
        Array.Clear(Rotations);
        Array.Clear(Offsets);
        Array.Clear(Feet);
    }

    public void Add(AnimationClip clip, double passes, float weight, int[] feet)
    {
        // A looping clip keeps only the fraction, so 2.25 passes of 24 frames give place 6; one
        // that ends stays at 1.
        double pass = clip.Loops ? passes - Math.Floor(passes) : Math.Min(passes, 1.0);
        float place = (float)pass * clip.FrameCount;
        // Key frame + 1 is read below, so at the very end of 24 frames this is 23, with a share of
        // 1.
        int frame = Math.Min((int)place, clip.FrameCount - 1);
        float share = place - frame;
        ReadOnlySpan<Quaternion> from = clip.Rotations.AsSpan(frame * bones, bones);
        ReadOnlySpan<Quaternion> to = clip.Rotations.AsSpan((frame + 1) * bones, bones);
        float fromWeight = weight * (1f - share);
        float toWeight = weight * share;
        for (int bone = 0; bone < bones; bone++)
        {
            Quaternion rotation = (from[bone] * fromWeight) + (to[bone] * toWeight);
            ref Quaternion sum = ref Rotations[bone];
            // q and −q are the same rotation, so one that points away from the sum is subtracted;
            // added, it would cancel the others out.
            sum = Quaternion.Dot(rotation, sum) < 0f ? sum - rotation : sum + rotation;
        }

        int[] moving = clip.Moving;
        for (int i = 0; i < moving.Length; i++)
        {
            Vector3 position = Vector3.Lerp(clip.Positions[(frame * moving.Length) + i], clip.Positions[((frame + 1) * moving.Length) + i], share);
            // Counted from the rest place, so that a clip that doesn't move this bone simply adds
            // nothing.
            Offsets[moving[i]] += (position - clip.Skeleton.RestPositions[moving[i]]) * weight;
        }

        for (int i = 0; i < feet.Length; i++)
        {
            Vector3[] path = clip.GetPath(feet[i]);
            Feet[i] += Vector3.Lerp(path[frame], path[frame + 1], share) * weight;
        }
    }

    public void Add(BodyPose other, float weight)
    {
        for (int bone = 0; bone < bones; bone++)
        {
            Quaternion rotation = other.Rotations[bone] * weight;
            ref Quaternion sum = ref Rotations[bone];
            sum = Quaternion.Dot(rotation, sum) < 0f ? sum - rotation : sum + rotation;
            Offsets[bone] += other.Offsets[bone] * weight;
        }

        Feet[0] += other.Feet[0] * weight;
        Feet[1] += other.Feet[1] * weight;
    }

    /// <summary>Makes a whole pose of what was added with this weight in all.</summary>
    public void Normalize(float weight)
    {
        for (int bone = 0; bone < bones; bone++)
        {
            // Only the direction of the sum matters here, so the weight isn't needed.
            Rotations[bone] = Quaternion.Normalize(Rotations[bone]);
            // Offsets summed with weights 0.5 and 0.25 are divided by 0.75; the weight must not be
            // 0.
            Offsets[bone] /= weight;
        }
    }

    public void CopyTo(BodyPose other)
    {
        Rotations.CopyTo(other.Rotations, 0);
        Offsets.CopyTo(other.Offsets, 0);
        Feet.CopyTo(other.Feet, 0);
    }
}
