using System;

namespace Emberwold.Engine;

/// <summary>A value on its way from one number to another.</summary>
internal struct Change(float from, float to, float seconds)
{
    private float _time;

    public readonly bool IsOver => _time >= seconds;

    public readonly float Share => IsOver ? 1f : _time / seconds;

    public readonly float Value => float.Lerp(from, to, Share);

    public void Advance(float time) => _time = MathF.Min(_time + time, MathF.Max(seconds, 0f));
}
