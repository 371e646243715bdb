/*
 * Holds the animators that are switched on and passes them through one guarded loop, once to
 * advance their states and once to pose their bones, so an exception from one is logged and the
 * others still run.
 */
using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>Advances all animators after the navigation agents, and poses their bones before the late hooks.</summary>
public sealed class AnimationSystem : WorldSystem
{
    private readonly List<Animator> _animators = new();

    protected internal override int Order => 10;

    internal void Add(Animator animator) => _animators.Add(animator);

    internal void Remove(Animator animator) => _animators.Remove(animator);

    protected internal override void OnMotion()
    {
        Each(static animator => animator.Advance(animator.Frame));
    }

    protected internal override void OnPose() => Each(static animator => animator.Evaluate());

    /// <summary>Callbacks may switch animators off and destroy them.</summary>
    private void Each(Action<Animator> call)
    {
        for (int i = 0; i < _animators.Count; i++)
        {
            Animator animator = _animators[i];
            try
            {
                call(animator);
            }
            catch (Exception error)
            {
                Log.Exception(error, animator);
            }

            // The call may have shortened the list. If A of A, B, C removes itself at 0, B moves
            // to 0, so i drops to -1 and the loop returns to 0 for B.
            if (i < _animators.Count && !ReferenceEquals(_animators[i], animator))
            {
                i--;
            }
        }
    }
}
