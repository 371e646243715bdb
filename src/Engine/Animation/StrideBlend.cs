using System;
using System.Linq;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Walking at any speed in any direction, blended from clips for some speeds and directions. The clips say themselves, by
/// their stride, what they are for. The steps then match the wanted speed over the ground.
/// </summary>
public sealed class StrideBlend
{
    /// <summary>Cycles a second: nobody steps slower, and no rat quicker.</summary>
    private const float SlowestRate = 0.3f;
    private const float QuickestRate = 6f;

    /// <summary>A file with the first letters of the clips: "Motion/Person#walk".</summary>
    public string clips = "";
    public AnimationClip? idle;

    /// <summary>The parameter for metres a second ahead.</summary>
    [UsesName("parameter of an animation")] public string forward = "";

    /// <summary>The parameter for metres a second to the right; none for those who only go ahead.</summary>
    [UsesName("parameter of an animation")] public string sideways = "";

    /// <summary>
    /// The clips are different gaits, as animals have them. Mixed, their paws would slide; so one soon gives way to the next,
    /// and speeds between them come from quicker or slower steps.
    /// </summary>
    public bool areGaits;

    private int _forwardPlace;
    private int _sidewaysPlace;
    private float[] _speeds = [];
    private AnimationClip? _idle;

    /// <summary>For each speed, the clips all round, the one straight ahead first.</summary>
    private AnimationClip[][] _rings = [];

    internal void Prepare(AnimatorController controller)
    {
        _forwardPlace = controller.FindParameter(forward);
        _sidewaysPlace = controller.FindParameter(sideways);
        _rings = ClipReader.ReadGroup(clips)
            .Where(clip => clip.Speed > 0.1f)
            .GroupBy(clip => MathF.Round(clip.Speed * 4f))
            .OrderBy(ring => ring.Key)
            .Select(ring => ring.OrderBy(GetDirection).ToArray())
            .ToArray();
        _speeds = _rings.Select(ring => ring[0].Speed).ToArray();
        _idle = idle;
        if (_rings.Length == 0 || idle is null || _rings.Any(ring => ring.Length != _rings[0].Length))
        {
            throw new InvalidOperationException($"'{controller.Name}': '{clips}' must have the same directions for each speed, and an idle clip.");
        }
    }

    internal void Replace(Func<AnimationClip, AnimationClip> choose)
    {
        _idle = choose(_idle!);
        _rings = Array.ConvertAll(_rings, ring => Array.ConvertAll(ring, clip => choose(clip)));
    }

    private Vector2 GetWish(float[] parameters)
    {
        return new Vector2(_sidewaysPlace < 0 ? 0f : parameters[_sidewaysPlace], parameters[_forwardPlace]);
    }

    internal void Gather(float[] parameters, ClipMix mix)
    {
        Vector2 wish = GetWish(parameters);
        float speed = wish.Length();
        int directions = _rings[0].Length;
        float turn = directions == 1 ? 0f : ((MathF.Atan2(wish.X, wish.Y) / (2f * MathF.PI)) + 1f) * directions;
        int first = (int)turn % directions;
        int second = (first + 1) % directions;
        float between = turn - MathF.Floor(turn);
        if (speed < _speeds[0])
        {
            float share = MathF.Min(speed / _speeds[0] * (areGaits ? 3f : 1f), 1f);
            mix.Add(_idle!, 1f - share);
            Add(0, share);
            return;
        }

        int ring = 0;
        while (ring < _speeds.Length - 2 && speed > _speeds[ring + 1])
        {
            ring++;
        }

        float faster = _speeds.Length == 1 ? 0f : GetShare(speed, _speeds[ring], _speeds[ring + 1]);
        Add(ring, 1f - faster);
        if (faster > 0f)
        {
            Add(ring + 1, faster);
        }

        void Add(int ofRing, float weight)
        {
            mix.Add(_rings[ofRing][first], weight * (1f - between));
            mix.Add(_rings[ofRing][second], weight * between);
        }
    }

    private float GetShare(float speed, float slow, float fast)
    {
        float share = areGaits ? (((MathF.Log(speed / slow) / MathF.Log(fast / slow)) - 0.5f) * 10f) + 0.5f : (speed - slow) / (fast - slow);
        return Math.Clamp(share, 0f, 1f);
    }

    /// <summary>Passes a second at which the feet keep up with the ground; below 0 for one who backs but has clips for ahead only.</summary>
    internal float GetRate(float[] parameters, ClipMix mix)
    {
        float speed = GetWish(parameters).Length();
        float stride = mix.Stride.Length();
        if (speed < 0.02f || stride < 0.05f)
        {
            return 1f / mix.Length;
        }

        float rate = Math.Clamp(speed / stride, SlowestRate, QuickestRate);
        return _rings[0].Length == 1 && GetWish(parameters).Y < 0f ? -rate : rate;
    }

    /// <summary>Clockwise from straight ahead, rounded, so that clips of the same direction sort alike at each speed.</summary>
    private static float GetDirection(AnimationClip clip)
    {
        float turn = MathF.Atan2(clip.Stride.X, clip.Stride.Z) / (2f * MathF.PI);
        return MathF.Round((turn < -0.03f ? turn + 1f : turn) * 32f);
    }
}
