/*
 * Holds the running tweens and moves each on once per frame in OnMotion. Tweens adds them here and
 * removes those that a sequence takes over. Completing or killing a tween only marks it; the next
 * pass drops it from the list.
 */
using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>Advances all tweens once a frame, before the per-frame hooks.</summary>
internal sealed class TweenSystem : WorldSystem
{
    private readonly List<Tween> _tweens = new();

    public IReadOnlyList<Tween> Running => _tweens;

    protected internal override int Order => 20;

    public void Add(Tween tween) => _tweens.Add(tween);

    public void Remove(Tween tween) => _tweens.Remove(tween);

    protected internal override void OnMotion()
    {
        int count = _tweens.Count;
        bool hasEnded = false;
        // Tweens added by a callback wait for the next frame; the second test is there because a
        // callback may also remove some.
        for (int i = 0; i < count && i < _tweens.Count; i++)
        {
            Tween tween = _tweens[i];
            if (!tween.Target.Exists())
            {
                // Killed before it advances, so nothing is set on a target that is gone and its
                // completion callbacks don't run.
                tween.Kill();
            }

            if (!tween.IsDone)
            {
                Advance(tween);
            }

            hasEnded |= tween.IsDone;
        }

        if (hasEnded)
        {
            _tweens.RemoveAll(static tween => tween.IsDone);
        }
    }

    private void Advance(Tween tween)
    {
        try
        {
            tween.Advance(World.Clock.Frame, World.Clock.RealFrame);
        }
        catch (Exception error)
        {
            // Otherwise the same error would come back each frame.
            tween.Kill();
            Log.Exception(error, tween.Target);
        }
    }
}
