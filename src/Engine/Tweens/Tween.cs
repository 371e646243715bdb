using System;

namespace Emberwold.Engine;

/// <summary>
/// A change over time that runs by itself. It belongs to an object and ends with it. The start value is taken when the change
/// begins, after its delay, so a tween that follows another goes on from where that one stopped.
/// </summary>
public class Tween
{
    private readonly Action? _begin;
    private readonly Action<float> _apply;
    private readonly float _length;
    private Action? _completed;
    private Ease _ease;
    private float _delay;
    private int _loops = 1;
    private bool _swings;
    private bool _isRealTime;
    private float _passed;
    private bool _isBegun;

    internal Tween(object target, float seconds, Action? begin, Action<float> apply)
    {
        Target = target;
        _length = MathF.Max(seconds, 0f);
        _begin = begin;
        _apply = apply;
    }

    /// <summary>What the tween belongs to: <see cref="Tweens.Complete"/> and <see cref="Tweens.Kill"/> find it by this.</summary>
    public object Target { get; }

    public bool IsDone { get; private set; }

    internal float TotalLength => _delay + (_length * Math.Max(_loops, 1));

    public Tween After(float seconds)
    {
        _delay = seconds;
        return this;
    }

    public Tween With(Ease ease)
    {
        _ease = ease;
        return this;
    }

    /// <summary>Repeats; −1 for ever. A swinging one goes back and forth.</summary>
    public Tween Repeat(int times, bool swings = false)
    {
        _loops = times;
        _swings = swings;
        return this;
    }

    /// <summary>Goes on while the game stands still.</summary>
    public Tween OnRealTime()
    {
        _isRealTime = true;
        return this;
    }

    /// <summary>Runs once at the end; also when the tween is completed early, but not when it is killed.</summary>
    public Tween Then(Action completed)
    {
        _completed += completed;
        return this;
    }

    /// <summary>Jumps to the end and runs what follows from it. An endless one stops where its next round would end.</summary>
    public void Complete()
    {
        if (IsDone)
        {
            return;
        }

        Begin();
        IsDone = true;
        _apply(_swings && _loops % 2 == 0 ? 0f : 1f);
        _completed?.Invoke();
    }

    /// <summary>Stops where it is.</summary>
    public void Kill() => IsDone = true;

    internal void Advance(float gameSeconds, float realSeconds)
    {
        _passed += _isRealTime ? realSeconds : gameSeconds;
        SetTime(_passed);
    }

    internal void SetTime(float time)
    {
        if (IsDone || time < _delay)
        {
            return;
        }

        Begin();
        float rounds = _length <= 0f ? float.MaxValue : (time - _delay) / _length;
        if (_loops >= 0 && rounds >= _loops)
        {
            Complete();
            return;
        }

        float share = rounds - MathF.Floor(rounds);
        if (_swings && ((int)rounds & 1) == 1)
        {
            share = 1f - share;
        }

        _apply(_ease == Ease.Linear ? share : 1f - ((1f - share) * (1f - share)));
    }

    /// <summary>Goes back to the start of a tween that has begun, to run again from the same value.</summary>
    internal void Rewind()
    {
        if (_isBegun)
        {
            IsDone = false;
            _apply(0f);
        }
    }

    private void Begin()
    {
        if (!_isBegun)
        {
            _isBegun = true;
            _begin?.Invoke();
        }
    }
}
