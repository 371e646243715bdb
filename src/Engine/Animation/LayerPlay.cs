namespace Emberwold.Engine;

/// <summary>Where an animator is in one layer.</summary>
internal sealed class LayerPlay
{
    public LayerPlay(AnimatorLayer layer, int number, Skeleton skeleton)
    {
        Layer = layer;
        Number = number;
        Weight = layer.weight;
        Mask = MakeMask(layer, skeleton);
        RootKeyed = layer.keyedToRoot.Length == 0 ? -1 : skeleton.Find(layer.keyedToRoot);
        Pose = new BodyPose(skeleton.Count);
        FrozenPose = new BodyPose(skeleton.Count);
        Behaviours = CopyBehaviours(layer);

        // A fade may be cut short before the first pose was worked out.
        skeleton.RestRotations.CopyTo(Pose.Rotations, 0);
    }

    public AnimatorLayer Layer { get; }

    public int Number { get; }

    public float Weight { get; set; }

    /// <summary>For each bone, how much this layer moves it.</summary>
    public float[] Mask { get; }

    public int RootKeyed { get; }

    public StatePlay Current;
    public StatePlay Next;

    public float Fade { get; set; }

    public float FadeLength { get; set; }

    /// <summary>A new fade began during the last one: the pose of that moment is what fades out.</summary>
    public bool IsFrozen { get; set; }

    public BodyPose Pose { get; }

    /// <summary>How much of the layer moves the body at all: states without any clip leave it to the layers below.</summary>
    public float Presence { get; set; } = 1f;

    public float FrozenPresence { get; set; }

    public BodyPose FrozenPose { get; }

    public StateBehaviour[][] Behaviours { get; }

    public bool IsFading => Next.IsOn || IsFrozen;

    /// <summary>0 at the beginning of a fade, 1 at its end and outside of one.</summary>
    public float FadeShare => !IsFading ? 1f : float.Clamp(Fade / float.Max(FadeLength, 1e-4f), 0f, 1f);

    private static float[] MakeMask(AnimatorLayer layer, Skeleton skeleton)
    {
        float[] mask = new float[skeleton.Count];
        if (layer.mask.Count == 0)
        {
            System.Array.Fill(mask, 1f);
        }

        foreach (string bone in layer.mask)
        {
            skeleton.Mark(bone, 1f, mask);
        }

        return mask;
    }

    private static StateBehaviour[][] CopyBehaviours(AnimatorLayer layer)
    {
        var copies = new StateBehaviour[layer.StateList.Length][];
        for (int state = 0; state < copies.Length; state++)
        {
            copies[state] = layer.StateList[state].behaviours.ConvertAll(Copy).ToArray();
        }

        return copies;
    }

    private static StateBehaviour Copy(StateBehaviour original)
    {
        var copy = (StateBehaviour)ClassInfo.Of(original.GetType()).Make();
        Copier.CopyFields(original, copy);
        return copy;
    }
}
