/*
 * Calls one method on one target when an event is raised, through a delegate that is kept in
 * _bound after its first use. Invoke<T> passes the event's value on only if the method has a
 * parameter and content gave no argument; otherwise it falls back to the plain Invoke, for which
 * Bind builds in content's argument, if any. A missing or destroyed target is skipped, and a
 * failure to bind or run is logged.
 */
using System;
using System.Reflection;

namespace Emberwold.Engine;

/// <summary>A method of a scene object that content wired to an event. The delegate is made at the first call.</summary>
internal sealed class WiredCall(EngineObject? target, MethodInfo method, bool hasOwnArgument, object? argument)
{
    private readonly bool _takesValue = !hasOwnArgument && method.GetParameters().Length > 0;
    private Delegate? _bound;

    public void Invoke()
    {
        if (!target.Exists())
        {
            return;
        }

        try
        {
            ((Action)(_bound ??= Bind())).Invoke();
        }
        catch (Exception error)
        {
            Log.Exception(error, target);
        }
    }

    public void Invoke<T>(T value)
    {
        if (!_takesValue)
        {
            Invoke();
            return;
        }

        if (!target.Exists())
        {
            return;
        }

        try
        {
            ((Action<T>)(_bound ??= method.CreateDelegate<Action<T>>(target))).Invoke(value);
        }
        catch (Exception error)
        {
            Log.Exception(error, target);
        }
    }

    /// <summary>
    /// The copy starts without a delegate, because the one in _bound is tied to the old target.
    /// </summary>
    public WiredCall Copy()
    {
        object? copied = argument is EngineObject reference ? Copier.Redirect(reference) : argument;
        return new WiredCall(Copier.Redirect(target), method, hasOwnArgument, copied);
    }

    private static Action With<T>(MethodInfo method, object target, T value)
    {
        var call = method.CreateDelegate<Action<T>>(target);
        return () => call(value);
    }

    private Action Bind()
    {
        if (!hasOwnArgument)
        {
            return method.CreateDelegate<Action>(target);
        }

        // The parameter's type is known only at run time, so reflection closes With over it once;
        // later calls use the typed delegate it returns.
        return (Action)typeof(WiredCall).GetMethod(nameof(With), BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(method.GetParameters()[0].ParameterType)
            .Invoke(null, [method, target, argument])!;
    }
}
