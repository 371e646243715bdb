/*
 * Lets a component start a routine by a call on itself, passing itself on as the owner argument of
 * the new controller or result routine.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

public static class ComponentExtension
{
    public static RoutineController CreateRoutineController(this Component component, IEnumerator<Wait> routine)
    {
        return new RoutineController(component, routine);
    }

    public static ResultRoutine<T> StartResultRoutine<T>(this Component component, IEnumerator<object?> routine)
    {
        return new ResultRoutine<T>(component, routine);
    }
}
