using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A bone of a <see cref="GenericIKChain"/>.</summary>
public sealed class GenerikIKNode
{
    public Transform bone = null!;

    /// <summary>Where the next bone begins, if that isn't its first child.</summary>
    public Transform? customIKPosition;

    private float mainVectorLength = -1f;

    public Transform IKPosition => customIKPosition != null ? customIKPosition : bone.ChildCount > 0 ? bone.GetChild(0) : bone;

    public Vector3 MainVector => IKPosition.Position - bone.Position;

    /// <summary>Measured once: bones don't stretch.</summary>
    public float MainVectorLength => mainVectorLength < 0f ? mainVectorLength = MainVector.Length() : mainVectorLength;
}
