using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A routine that ends with the first value of a type that it yields. It may yield waits before.</summary>
public sealed class ResultRoutine<T>
{
    internal ResultRoutine(Component host, IEnumerator<object?> routine)
    {
        Routine = host.StartRoutine(Drive(routine));
    }

    /// <summary>The default until the routine has given one.</summary>
    public T? Value { get; private set; }

    public Routine Routine { get; }

    private IEnumerator<Wait> Drive(IEnumerator<object?> routine)
    {
        using (routine)
        {
            while (routine.MoveNext())
            {
                if (routine.Current is T value)
                {
                    Value = value;
                    yield break;
                }

                yield return routine.Current is Wait wait ? wait : Wait.NextFrame;
            }
        }
    }
}
