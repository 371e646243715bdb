using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Starts, finishes and stops changes over time.</summary>
public static class Tweens
{
    private static TweenSystem System => World.Current.GetSystem<TweenSystem>();

    /// <summary>Changes a number from what it is when the tween begins.</summary>
    public static Tween Change(object target, Func<float> get, Action<float> set, float to, float seconds)
    {
        float from = 0f;
        return Start(new Tween(target, seconds, () => from = get(), share => set(from + ((to - from) * share))));
    }

    public static Tween Change(object target, Func<Color> get, Action<Color> set, Color to, float seconds)
    {
        Color from = default;
        return Start(new Tween(target, seconds, () => from = get(), share => set(Color.Lerp(from, to, share))));
    }

    public static Tween Change(object target, Func<Vector3> get, Action<Vector3> set, Vector3 to, float seconds)
    {
        Vector3 from = default;
        return Start(new Tween(target, seconds, () => from = get(), share => set(from + ((to - from) * share))));
    }

    public static Tween Move(Transform target, Vector3 to, float seconds)
    {
        return Change(target, () => target.Position, place => target.Position = place, to, seconds);
    }

    public static Tween MoveLocal(Transform target, Vector3 to, float seconds)
    {
        return Change(target, () => target.LocalPosition, place => target.LocalPosition = place, to, seconds);
    }

    public static Tween Scale(Transform target, Vector3 to, float seconds)
    {
        return Change(target, () => target.LocalScale, scale => target.LocalScale = scale, to, seconds);
    }

    public static Tween RotateLocal(Transform target, Quaternion to, float seconds)
    {
        Quaternion from = default;
        return Start(new Tween(
            target, seconds, () => from = target.LocalRotation, share => target.LocalRotation = Quaternion.Slerp(from, to, share)));
    }

    /// <summary>Shakes the scale round what it is: so many jolts a second, fading out, back at the end.</summary>
    public static Tween ShakeScale(Transform target, float seconds, float strength, int jolts = 10)
    {
        return Shake(target, seconds, strength, jolts, () => target.LocalScale, scale => target.LocalScale = scale);
    }

    /// <summary>Shakes the rotation by degrees.</summary>
    public static Tween ShakeRotation(Transform target, float seconds, float strength, int jolts = 10)
    {
        return Shake(target, seconds, strength, jolts, () => target.LocalEulerAngles, angles => target.LocalEulerAngles = angles);
    }

    /// <summary>Calls back after a time; completed and killed with the target's tweens.</summary>
    public static Tween Call(object target, float seconds, Action action)
    {
        return Start(new Tween(target, seconds, null, static _ => { })).Then(action);
    }

    public static TweenSequence Sequence(object target) => new(target);

    /// <summary>Brings all tweens of a target to their end and runs what follows from them.</summary>
    public static void Complete(object target) => ForEach(target, static tween => tween.Complete());

    /// <summary>Stops all tweens of a target where they are.</summary>
    public static void Kill(object target) => ForEach(target, static tween => tween.Kill());

    internal static Tween Start(Tween tween)
    {
        System.Add(tween);
        return tween;
    }

    /// <summary>From now on a sequence advances it.</summary>
    internal static void TakeOver(Tween tween) => System.Remove(tween);

    private static Tween Shake(Transform target, float seconds, float strength, int jolts, Func<Vector3> get, Action<Vector3> set)
    {
        Vector3 rest = default;
        float seed = target.InstanceId;
        return Start(new Tween(target, seconds, () => rest = get(), share =>
        {
            float time = share * seconds * jolts;
            var swing = new Vector3(MathF.Sin((time * 5.1f) + seed), MathF.Sin((time * 6.3f) + (seed * 2f)), MathF.Sin((time * 7.7f) + (seed * 3f)));
            set(rest + (swing * (strength * (1f - share))));
        })).With(Ease.Linear);
    }

    private static void ForEach(object target, Action<Tween> call)
    {
        TweenSystem system = System;
        int count = system.Running.Count;
        for (int i = 0; i < count && i < system.Running.Count; i++)
        {
            Tween tween = system.Running[i];
            if (ReferenceEquals(tween.Target, target))
            {
                call(tween);
            }
        }
    }
}
