using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// As long as this is on, all that glows by a material is colder. It cools slowly when the world switches this on, and is cold
/// from the start when the level begins like that.
/// </summary>
public sealed class SlowCooling : Component
{
    private const string Strength = "_Strength";

    [Authored] private Material what = null!;

    /// <summary>How strongly it glows at other times, and at last.</summary>
    [Authored] private float hot = 1f;

    /// <inheritdoc cref="hot"/>
    [Authored] private float cold;
    [Authored] private float seconds = 10f;

    private double begin = double.MinValue;

    protected override void OnEnabled()
    {
        bool isFirst = begin == double.MinValue;
        begin = isFirst ? Time.Now - seconds : Time.Now;
        Cool();
    }

    /// <summary>The material outlives the level.</summary>
    protected override void OnDisabled() => what.SetFloat(Strength, hot);

    protected override void OnFrame() => Cool();

    private void Cool()
    {
        float share = Math.Clamp((float)(Time.Now - begin) / seconds, 0f, 1f);
        what.SetFloat(Strength, float.Lerp(hot, cold, share));
    }
}
