namespace Emberwold.Engine;

/// <summary>What can be known of a state that plays.</summary>
/// <param name="Layer">The number of its layer.</param>
/// <param name="Name">The name; compare hashes where it happens often.</param>
/// <param name="NameHash">See <see cref="AnimatorController.Hash"/>.</param>
/// <param name="TagHash">The same for the tag.</param>
/// <param name="Time">Passes since it began: the whole part counts loops.</param>
/// <param name="Length">Seconds of a pass.</param>
/// <param name="Loops">Whether it begins anew after a pass.</param>
public readonly record struct StateInfo(int Layer, string Name, int NameHash, int TagHash, float Time, float Length, bool Loops)
{
    public static readonly StateInfo None = new(0, "", 0, 0, 0f, 0f, false);

    public bool Is(string name) => NameHash == AnimatorController.Hash(name);
}
