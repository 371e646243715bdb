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
    private bool _isBusy;

    private enum CallKind
    {
        Enter,
        Exit,
        Event,
    }

    public StateInfo GetState(int layer) => GetInfo(layer, _layers[layer].Current);

    /// <summary>The state that a layer fades to, or the present one.</summary>
    public StateInfo GetNextState(int layer)
    {
        return GetInfo(layer, _layers[layer].Next.IsOn ? _layers[layer].Next : _layers[layer].Current);
    }

    public bool IsInTransition(int layer) => _layers[layer].IsFading;

    public bool HasState(int layer, int hash) => layer < _layers.Length && _layers[layer].Layer.Find(hash) >= 0;

    public void SetLayerWeight(int layer, float weight) => _layers[layer].Weight = Math.Clamp(weight, 0f, 1f);

    public float GetLayerWeight(int layer) => _layers[layer].Weight;

    public int FindLayer(string name) => Array.FindIndex(_layers, play => play.Layer.name == name);

    /// <summary>Goes to a state at once.</summary>
    public void Play(string state, int layer = 0) => CrossFade(AnimatorController.Hash(state), 0f, layer);

    public void CrossFade(string state, float seconds, int layer = 0) => CrossFade(AnimatorController.Hash(state), seconds, layer);

    /// <summary>Lets the present state give way to another one. Names that the layer doesn't have are passed over.</summary>
    public void CrossFade(int state, float seconds, int layer = 0)
    {
        int target = layer < _layers.Length ? _layers[layer].Layer.Find(state) : -1;
        if (target < 0)
        {
            Log.Warning($"'{_controller?.Name}' has no such state in layer {layer}.", this);
            return;
        }

        FadeTo(layer, target, seconds);
        RunCalls();
    }

    /// <summary>Times, transitions, events and root motion of one frame.</summary>
    internal void Advance(float seconds)
    {
        if (_layers.Length == 0)
        {
            return;
        }

        _isBusy = true;
        Vector3 way = Vector3.Zero;
        for (int layer = 0; layer < _layers.Length; layer++)
        {
            LayerPlay play = _layers[layer];
            float share = play.FadeShare;
            Vector3 present = Step(layer, ref play.Current, seconds);
            Vector3 next = play.Next.IsOn ? Step(layer, ref play.Next, seconds) : present;
            if (layer == 0)
            {
                way = play.Next.IsOn ? Vector3.Lerp(present, next, share) : present;
            }

            GoOnFading(layer, seconds);
            if (!play.IsFading)
            {
                TakeTransition(layer);
            }
        }

        _isBusy = false;
        MoveRoot(way, seconds);
        RunCalls();
        UpdateBehaviours();
    }

    private StateInfo GetInfo(int layer, in StatePlay play)
    {
        AnimatorState state = _layers[layer].Layer.StateList[play.State];
        return new StateInfo(layer, state.Name, state.Hash, state.TagHash, (float)play.Passes, state.Length, state.Loops);
    }

    private void GoOnFading(int layer, float seconds)
    {
        LayerPlay play = _layers[layer];
        if (!play.IsFading)
        {
            return;
        }

        play.Fade += seconds;
        if (play.Fade < play.FadeLength)
        {
            return;
        }

        if (play.Next.IsOn)
        {
            Exit(layer, ref play.Current);
            play.Current = play.Next;
            play.Next = default;
        }

        play.IsFrozen = false;
    }

    private void TakeTransition(int layer)
    {
        LayerPlay play = _layers[layer];
        foreach (AnimatorTransition transition in play.Layer.fromAny)
        {
            if (transition.Target != play.Current.State && transition.TryTake(play.Current.Passes, _parameters))
            {
                FadeTo(layer, transition.Target, transition.fade);
                return;
            }
        }

        foreach (AnimatorTransition transition in play.Layer.StateList[play.Current.State].transitions)
        {
            if (transition.TryTake(play.Current.Passes, _parameters))
            {
                FadeTo(layer, transition.Target, transition.fade);
                return;
            }
        }
    }

    private void FadeTo(int layer, int state, float seconds)
    {
        LayerPlay play = _layers[layer];
        play.Fade = 0f;
        play.FadeLength = seconds;
        if (play.IsFading)
        {
            play.Pose.CopyTo(play.FrozenPose);
            Exit(layer, ref play.Current);
            Exit(layer, ref play.Next);
            play.IsFrozen = true;
            Enter(layer, ref play.Current, state);
        }
        else if (seconds <= 0f)
        {
            Exit(layer, ref play.Current);
            Enter(layer, ref play.Current, state);
        }
        else
        {
            Enter(layer, ref play.Next, state);
        }
    }

    private void Enter(int layer, ref StatePlay play, int state)
    {
        play = new StatePlay { State = state, IsOn = true, IsFresh = true };
        _calls.Enqueue(new StateCall(CallKind.Enter, layer, GetInfo(layer, play), state, null));
    }

    private void Exit(int layer, ref StatePlay play)
    {
        if (play.IsOn)
        {
            _calls.Enqueue(new StateCall(CallKind.Exit, layer, GetInfo(layer, play), play.State, null));
            play.IsOn = false;
        }
    }

    /// <summary>Advances a state and gives the way that its steps cover.</summary>
    private Vector3 Step(int layer, ref StatePlay play, float seconds)
    {
        AnimatorState state = _layers[layer].Layer.StateList[play.State];
        Gather(state);
        if (_mix.Count == 0)
        {
            play.Passes += seconds * state.speed;
            return Vector3.Zero;
        }

        float rate = state.strides is { } strides ? strides.GetRate(_parameters, _mix) : 1f / MathF.Max(_mix.Length, 0.001f);
        rate *= state.speed * (state.SpeedPlace < 0 ? 1f : _parameters[state.SpeedPlace]);
        double before = play.Passes;
        play.Passes += seconds * rate;
        Fire(layer, _mix.Main, before, play.Passes, play.IsFresh);
        play.IsFresh = false;
        return _mix.Stride * (float)(play.Passes - before);
    }

    private void Gather(AnimatorState state)
    {
        _mix.Clear();
        if (state.clip is { } clip)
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
    private void Fire(int layer, AnimationClip clip, double before, double after, bool isFresh)
    {
        if (clip.Events.Count == 0 || after <= before)
        {
            return;
        }

        int first = clip.Loops ? (int)Math.Floor(before) : 0;
        int last = clip.Loops ? (int)Math.Floor(after) : 0;
        for (int pass = first; pass <= last; pass++)
        {
            foreach (ClipEvent entry in clip.Events)
            {
                double moment = pass + entry.Moment;
                if (moment <= after && (moment > before || (isFresh && moment == before)))
                {
                    _calls.Enqueue(new StateCall(CallKind.Event, layer, default, 0, entry));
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

            foreach (StateBehaviour behaviour in _layers[call.Layer].Behaviours[call.State])
            {
                Tell(behaviour, call);
            }
        }
    }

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
        for (int layer = 0; layer < _layers.Length; layer++)
        {
            Update(layer, _layers[layer].Current);
            Update(layer, _layers[layer].Next);
        }
    }

    private void Update(int layer, in StatePlay play)
    {
        if (!play.IsOn || _layers[layer].Behaviours[play.State].Length == 0)
        {
            return;
        }

        StateInfo info = GetInfo(layer, play);
        foreach (StateBehaviour behaviour in _layers[layer].Behaviours[play.State])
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

    private void MoveRoot(Vector3 way, float seconds)
    {
        RootVelocity = seconds <= 0f ? Vector3.Zero : Vector3.Transform(way * Transform.Scale, Transform.Rotation) / seconds;
        if (seconds <= 0f || (!_appliesRootMotion && _movers.Count == 0))
        {
            return;
        }

        if (_movers.Count == 0)
        {
            Transform.Position += RootVelocity * seconds;
        }

        foreach (IRootMotion mover in _movers)
        {
            if (mover.Exists())
            {
                mover.OnRootMotion(RootVelocity, Quaternion.Identity, seconds);
            }
        }
    }

    private readonly record struct StateCall(CallKind Kind, int Layer, StateInfo Info, int State, ClipEvent? Event);
}
