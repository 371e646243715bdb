using System;
using Emberwold.Engine;

namespace Emberwold;

public static partial class zt_TargetEventHandler
{
    /// <summary>
    /// The callbacks that a send tries one after the other: those under its name, then those under the name with one more "_".
    /// Those of another type are passed over. Whoever takes an element and succeeds with it stops; the end is reported.
    /// </summary>
    internal struct Chains<TCallback>(object? target, string eventName, bool upwards, int table, TargetEventOptions options)
        where TCallback : Delegate
    {
        private string _name = eventName;
        private bool _hasBegun;

        public TCallback Current { get; private set; } = null!;

        public readonly Chains<TCallback> GetEnumerator() => this;

        public bool MoveNext()
        {
            while (true)
            {
                if (_hasBegun)
                {
                    _name += "_";
                }

                _hasBegun = true;
                Delegate? callback = GetCallback(target, _name, upwards, table, options);
                if (callback is null)
                {
                    OnNoReceiver(_name, options);
                    return false;
                }

                if (callback is TCallback fitting)
                {
                    Current = fitting;
                    return true;
                }
            }
        }
    }
}
