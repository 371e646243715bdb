using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>Tweens one after another or side by side, handled as one. Repeated, each round begins where the first one did.</summary>
public sealed class TweenSequence
{
    private readonly List<(float Start, Tween Tween)> _parts = new();
    private readonly object _target;
    private float _end;
    private float _lastStart;

    internal TweenSequence(object target)
    {
        _target = target;
    }

    public TweenSequence Append(Tween tween)
    {
        _lastStart = _end;
        return Insert(tween);
    }

    /// <summary>Begins together with the last one that was appended.</summary>
    public TweenSequence Join(Tween tween) => Insert(tween);

    public TweenSequence Wait(float seconds)
    {
        _end += seconds;
        return this;
    }

    public TweenSequence Call(Action action) => Append(new Tween(_target, 0f, null, static _ => { }).Then(action));

    /// <summary>Starts all of it; the tween that it gives stands for the whole.</summary>
    public Tween Start()
    {
        float last = 0f;
        return Tweens.Start(new Tween(_target, _end, null, share =>
        {
            if (share < last)
            {
                SetTime(float.MaxValue);
                for (int i = _parts.Count - 1; i >= 0; i--)
                {
                    _parts[i].Tween.Rewind();
                }
            }

            last = share;
            SetTime(share >= 1f ? float.MaxValue : share * _end);
        }).With(Ease.Linear));
    }

    private void SetTime(float time)
    {
        foreach ((float start, Tween tween) in _parts)
        {
            if (time >= start)
            {
                tween.SetTime(time - start);
            }
        }
    }

    private TweenSequence Insert(Tween tween)
    {
        Tweens.TakeOver(tween);
        _parts.Add((_lastStart, tween));
        _end = MathF.Max(_end, _lastStart + tween.TotalLength);
        return this;
    }
}
