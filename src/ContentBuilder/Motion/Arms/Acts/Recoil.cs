using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What a shot does to the weapon: back along the barrel, up about the wrist or shoulder, a little to the side. It strikes at
/// once, comes back slowly and swings a little below its line before it rests.
/// </summary>
internal sealed record Recoil
{
    /// <summary>Metres.</summary>
    public float Back { get; init; }

    /// <summary>Degrees, as the next two.</summary>
    public float Lift { get; init; }

    public float Aside { get; init; }

    public float Roll { get; init; }

    /// <summary>Seconds to the highest point; the way back takes about six times as long.</summary>
    public float Attack { get; init; } = 0.035f;

    /// <summary>Round which the weapon turns.</summary>
    public Vector3 Pivot { get; init; } = new(0f, -0.03f, -0.09f);

    public (Vector3 Blow, Vector3 Turned) At(float time)
    {
        float back = Turn.Pulse(time / (Attack * 0.8f));
        float up = Turn.Pulse(time / Attack) - (0.13f * Turn.Pulse((time - (Attack * 4.5f)) / (Attack * 1.8f)));
        float roll = Turn.Pulse(time / (Attack * 1.3f)) - (0.3f * Turn.Pulse((time - (Attack * 4f)) / (Attack * 1.6f)));
        return (new Vector3(0f, 0f, -Back * back), new Vector3(-Lift * up, Aside * up, Roll * roll));
    }
}
