/*
 * Runs one state machine for each layer: a current state, at times a next one that it fades to,
 * and the transitions between them. Advance steps the playing states, moves the fade on, looks for
 * a transition, moves the body, and only then runs the queued calls and updates the behaviours.
 * Entering, leaving and clip events just add to the queue, so layers don't change under the loop
 * that advances them. CrossFade takes the same path through FadeTo and drains the queue at once,
 * unless a drain is already running. The clip mix is shared scratch space, filled anew for each
 * state.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

public sealed partial class Animator
{
    /// <summary>States that switch one another in a circle would go on for ever.</summary>
    private const int MostCallsInFrame = 500;

    /// <summary>What happened while the layers advanced. Callbacks run only afterwards, so they may switch states themselves.</summary>
    private readonly Queue<StateCall> _calls = new();
    /// <summary>
    /// True while the queue is being drained. A CrossFade made by a callback then only adds its
    /// calls, and the drain already running picks them up.
    /// </summary>
    private bool _isBusy;

    private enum CallKind
    {
        Enter,
        Exit,
        Event,
    }

    /// <summary>The present state of a layer. While the entity is switched off there is none.</summary>
    public StateInfo GetState(int layer) => layer < _layers.Length ? GetInfo(_layers[layer], _layers[layer].Current) : StateInfo.None;

    /// <summary>The state that a layer fades to, or the present one.</summary>
    public StateInfo GetNextState(int layer)
    {
        return layer < _layers.Length && _layers[layer].Next.IsOn ? GetInfo(_layers[layer], _layers[layer].Next) : GetState(layer);
    }

    public bool IsInTransition(int layer) => layer < _layers.Length && _layers[layer].IsFading;

    public bool HasState(int layer, int hash) => layer < _layers.Length && _layers[layer].Layer.Find(hash) >= 0;

    public float GetLayerWeight(int layer) => layer < _layers.Length ? _layers[layer].Weight : 0f;

    /// <summary>
    /// Layer 0 is posed at full strength whatever is set here. Another layer at 0.001 or less is
    /// left out of the pose, but its states, events and transitions go on.
    /// </summary>
    public void SetLayerWeight(int layer, float weight)
    {
        if (layer < _layers.Length)
        {
            _layers[layer].Weight = Math.Clamp(weight, 0f, 1f);
        }
    }

    /// <summary>Goes to a state at once, to its beginning or to a moment of it: 0.5 is the middle of a pass.</summary>
    public void Play(string state, int layer = 0, float from = 0f) => CrossFade(AnimatorController.Hash(state), 0f, layer, from);

    public void CrossFade(string state, float seconds, int layer = 0, float from = 0f)
    {
        CrossFade(AnimatorController.Hash(state), seconds, layer, from);
    }

    /// <summary>
    /// Lets the present state give way to another one, or to its own beginning. Names that the layer doesn't have are passed over.
    /// </summary>
    public void CrossFade(int state, float seconds, int layer = 0, float from = 0f)
    {
        int target = layer < _layers.Length ? _layers[layer].Layer.Find(state) : -1;
        if (target < 0)
        {
            Log.Warning($"'{_controller?.Name}' has no such state in layer {layer}.", this);
            return;
        }

        FadeTo(_layers[layer], target, seconds, from);
        RunCalls();
    }

    /// <summary>Times, transitions, events and root motion of one frame.</summary>
    internal void Advance(float seconds)
    {
        if (_layers.Length == 0)
        {
            return;
        }

        RootStep step = default;
        foreach (LayerPlay play in _layers)
        {
            // Read before GoOnFading, which lengthens the fade and may clear the next state. The
            // two root steps are thus blended by the share that held when the frame began.
            float share = play.FadeShare;
            RootStep present = Step(play, ref play.Current, seconds);
            RootStep next = play.Next.IsOn ? Step(play, ref play.Next, seconds) : present;
            // Only the lowest layer moves the body; the steps of the others are dropped.
            if (play.Number == 0)
            {
                step = play.Next.IsOn ? RootStep.Lerp(present, next, share) : present;
            }

            GoOnFading(play, seconds);
            // No transition is looked for during a fade, but one may be taken in the very frame in
            // which the fade ends. CrossFade doesn't wait for this.
            if (!play.IsFading)
            {
                TakeTransition(play);
            }
        }

        MoveRoot(step, seconds);
        RunCalls();
        UpdateBehaviours();
    }

    private static StateInfo GetInfo(LayerPlay play, in StatePlay played)
    {
        AnimatorState state = play.Layer.StateList[played.State];
        return new StateInfo(play.Number, state.Name, state.Hash, state.TagHash, (float)played.Passes, state.Length, state.Loops);
    }

    private void GoOnFading(LayerPlay play, float seconds)
    {
        if (!play.IsFading)
        {
            return;
        }

        play.Fade += seconds;
        if (play.Fade < play.FadeLength)
        {
            return;
        }

        // With a fade length of 0.25 and frames of 0.125, the second frame gets here. The next
        // state moves over with the passes it has already played, so it goes on without a jump.
        // After a frozen fade there is no next state, and only the frozen pose is let go.
        if (play.Next.IsOn)
        {
            Exit(play, ref play.Current);
            play.Current = play.Next;
            play.Next = default;
        }

        play.IsFrozen = false;
    }

    /// <summary>
    /// Transitions from any state come before the state's own, and the first that can be taken
    /// wins, so their order in the lists is their priority. One from any state doesn't restart the
    /// state already playing unless its again flag is set.
    /// </summary>
    private void TakeTransition(LayerPlay play)
    {
        foreach (AnimatorTransition transition in play.Layer.fromAny)
        {
            if ((transition.again || transition.Target != play.Current.State) && transition.TryTake(play.Current.Passes, _parameters))
            {
                FadeTo(play, transition.Target, transition.fade);
                return;
            }
        }

        foreach (AnimatorTransition transition in play.Layer.StateList[play.Current.State].transitions)
        {
            if (transition.TryTake(play.Current.Passes, _parameters))
            {
                FadeTo(play, transition.Target, transition.fade);
                return;
            }
        }
    }

    private void FadeTo(LayerPlay play, int state, float seconds, float from = 0f)
    {
        play.Fade = 0f;
        play.FadeLength = seconds;

        // A state has one set of behaviours: it is left before it is entered again.
        if (seconds > 0f && !play.IsFading && state != play.Current.State)
        {
            Enter(play, ref play.Next, state, from);
            return;
        }

        // Reached without a fade, during another fade, or when a state restarts itself. If A is
        // fading to B and C is asked for with a fade, the last blended pose is frozen, A and B are
        // both left, and C becomes current and fades in over that still pose. Without a fade
        // nothing is frozen and C shows at once.
        play.IsFrozen = seconds > 0f;
        if (play.IsFrozen)
        {
            play.Pose.CopyTo(play.FrozenPose);
            play.FrozenPresence = play.Presence;
        }

        Exit(play, ref play.Current);
        Exit(play, ref play.Next);
        Enter(play, ref play.Current, state, from);
    }

    private void Enter(LayerPlay play, ref StatePlay played, int state, float from = 0f)
    {
        // Passes count runs of the clip, so a start of 0.5 is its middle. IsFresh lets an event
        // lying exactly on the starting moment fire.
        played = new StatePlay { State = state, Passes = from, IsOn = true, IsFresh = true };
        _calls.Enqueue(new StateCall(CallKind.Enter, play.Behaviours[state], GetInfo(play, played), null));
    }

    private void Exit(LayerPlay play, ref StatePlay played)
    {
        // FadeTo leaves both states without asking whether a next one exists; this check keeps
        // OnLeft from being queued for a state that isn't on.
        if (played.IsOn)
        {
            _calls.Enqueue(new StateCall(CallKind.Exit, play.Behaviours[played.State], GetInfo(play, played), null));
            played.IsOn = false;
        }
    }

    /// <summary>Advances a state and gives what its steps do to the body's place.</summary>
    private RootStep Step(LayerPlay play, ref StatePlay played, float seconds)
    {
        AnimatorState state = play.Layer.StateList[played.State];
        Gather(state);
        // Without a clip there is no length to divide by, so passes count seconds times the
        // state's speed, and the body doesn't move.
        if (_mix.Count == 0)
        {
            played.Passes += seconds * state.speed;
            return default;
        }

        // The rate is in passes a second: a clip of 2 seconds gives 0.5, and a state speed of 1.5
        // makes it 0.75. The lower bound keeps a clip without length from dividing by zero.
        float rate = state.strides is { } strides ? strides.GetRate(_parameters, _mix) : 1f / MathF.Max(_mix.Length, 0.001f);
        rate *= state.speed * (state.SpeedPlace < 0 ? 1f : _parameters[state.SpeedPlace]);
        double before = played.Passes;
        played.Passes += seconds * rate;
        // Only the main clip of a blend fires its events, so clips mixed together don't each send
        // theirs.
        Fire(_mix.Main, before, played.Passes, played.IsFresh);
        played.IsFresh = false;
        float passes = (float)(played.Passes - before);
        return new RootStep(_mix.Stride * passes, _mix.Turn * passes);
    }

    /// <summary>
    /// Replaces what the mix held, so a caller must finish with it before the next state is
    /// gathered. A state with no clip, strides or grid leaves it empty.
    /// </summary>
    private void Gather(AnimatorState state)
    {
        _mix.Clear();
        if (state.Clip is { } clip)
        {
            _mix.Add(clip, 1f);
        }
        else if (state.strides is { } strides)
        {
            strides.Gather(_parameters, _mix);
        }
        else
        {
            state.grid?.Gather(_parameters, _mix);
        }
    }

    /// <summary>Each event once in each pass, in order, however long the frame was.</summary>
    private void Fire(AnimationClip clip, double before, double after, bool isFresh)
    {
        if (clip.Events.Length == 0 || after <= before)
        {
            return;
        }

        // From 0.9 to 2.1 a looping clip covers passes 0 to 2. An event at 0.5 has the moments
        // 0.5, 1.5 and 2.5, and only 1.5 lies in the span. The start is left out and the end
        // included, so the next frame doesn't repeat an event on the border. A clip that doesn't
        // loop has only pass 0.
        int first = clip.Loops ? (int)Math.Floor(before) : 0;
        int last = clip.Loops ? (int)Math.Floor(after) : 0;
        for (int pass = first; pass <= last; pass++)
        {
            foreach (ClipEvent entry in clip.Events)
            {
                double moment = pass + entry.Moment;
                if (moment <= after && (moment > before || (isFresh && moment == before)))
                {
                    _calls.Enqueue(new StateCall(CallKind.Event, [], default, entry));
                }
            }
        }
    }

    /// <summary>A call may make others, which then wait for their turn.</summary>
    private void RunCalls()
    {
        if (_isBusy)
        {
            return;
        }

        _isBusy = true;
        try
        {
            RunWaitingCalls();
        }
        finally
        {
            _isBusy = false;
        }
    }

    private void RunWaitingCalls()
    {
        int count = 0;
        while (_calls.TryDequeue(out StateCall call))
        {
            // Counted anew for each drain. The 501st call is dropped with all that still wait, and
            // the layers stay in the states they have reached.
            if (++count > MostCallsInFrame)
            {
                _calls.Clear();
                Log.Error($"The states of '{_controller?.Name}' switch one another without end.", this);
                return;
            }

            if (call.Event is { } entry)
            {
                Entity.SendMessage(entry.Method, entry.Argument);
                continue;
            }

            foreach (StateBehaviour behaviour in call.Behaviours)
            {
                Tell(behaviour, call);
            }
        }
    }

    /// <summary>
    /// Catches for each behaviour, so that one that throws doesn't keep the others from hearing of
    /// the change. Events never come here, so what isn't Enter is Exit.
    /// </summary>
    private void Tell(StateBehaviour behaviour, in StateCall call)
    {
        try
        {
            if (call.Kind == CallKind.Enter)
            {
                behaviour.OnEntered(this, call.Info);
            }
            else
            {
                behaviour.OnLeft(this, call.Info);
            }
        }
        catch (Exception error)
        {
            Log.Exception(error, this);
        }
    }

    private void UpdateBehaviours()
    {
        foreach (LayerPlay play in _layers)
        {
            Update(play, play.Current);
            Update(play, play.Next);
        }
    }

    private void Update(LayerPlay play, in StatePlay played)
    {
        if (!played.IsOn || play.Behaviours[played.State].Length == 0)
        {
            return;
        }

        // Taken once before the loop: a behaviour that switches the state doesn't alter what those
        // after it are given.
        StateInfo info = GetInfo(play, played);
        foreach (StateBehaviour behaviour in play.Behaviours[played.State])
        {
            try
            {
                behaviour.OnUpdated(this, info);
            }
            catch (Exception error)
            {
                Log.Exception(error, this);
            }
        }
    }

    private void MoveRoot(in RootStep step, float seconds)
    {
        // The step is in the body's own space, so it is scaled and turned into the world first. A
        // way of 0.05 in 0.02 seconds is 2.5 metres a second at scale 1. A frame without time
        // gives zero and tells no mover.
        RootVelocity = seconds <= 0f ? Vector3.Zero : Vector3.Transform(step.Way * Transform.Scale, Transform.Rotation) / seconds;
        if (seconds <= 0f)
        {
            return;
        }

        Quaternion turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, step.Turn);
        bool hasMover = false;
        List<Component> components = Entity.ComponentList;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is IRootMotion mover)
            {
                // Set even for a mover that is switched off: its presence alone keeps the animator
                // from moving the entity itself.
                hasMover = true;
                if (components[i].IsLive)
                {
                    mover.OnRootMotion(RootVelocity, turn, seconds);
                }
            }
        }

        if (_appliesRootMotion && !hasMover)
        {
            Transform.Position += RootVelocity * seconds;
            Transform.Rotation = turn * Transform.Rotation;
        }
    }

    private readonly record struct StateCall(CallKind Kind, StateBehaviour[] Behaviours, StateInfo Info, ClipEvent? Event);
}
