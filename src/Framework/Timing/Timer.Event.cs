/*
 * Holds one scheduled call and carries it out. Timer.Schedule fills a record and puts it in the
 * active list, and Timer's frame walk calls Execute once it is due or cancelled. Execute makes the
 * call, then sets the next due time or lets Recycle move the record to the pool, where TakeRecord
 * finds it for a later schedule.
 */
using System;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

public sealed partial class Timer
{
    /// <summary>A scheduled call. Records are used again, under a new id.</summary>
    public sealed class Event
    {
        /// <summary>0 means cancelled: the next visit takes the record away.</summary>
        public int Id;
        public Callback? Function;
        public ArgCallback? ArgFunction;
        public object? Arguments;

        /// <summary>Calls still to make; 0 means for ever.</summary>
        public int Iterations = 1;
        public float Interval = -1f;

        /// <summary>Game time of the next call; 0 means cancelled.</summary>
        public float DueTime;
        public float StartTime;

        /// <summary>Frame time that went by while the event waited unpaused.</summary>
        public float LifeTime;
        public bool Paused;
        public bool CancelOnLoad = true;

        public string MethodName
        {
            get
            {
                string name = ((Delegate?)Function ?? ArgFunction)?.Method.Name ?? "";
                // Lambdas have method names that begin with '<', so they share the name
                // "delegate", also for CancelAll by name.
                return name.StartsWith('<') ? "delegate" : name;
            }
        }

        public string MethodInfo
        {
            get
            {
                if (MethodName.Length == 0)
                {
                    return "(function = null)";
                }

                string arguments = Arguments is Array list ? string.Join(", ", list.Cast<object?>()) : $"{Arguments}";
                return $"{MethodName}({arguments})";
            }
        }

        public void Execute()
        {
            if (Id == 0 || DueTime == 0f)
            {
                Recycle();
                return;
            }

            if (Function is null && ArgFunction is null)
            {
                Error("Aborted event because function is null.");
                Recycle();
                return;
            }

            try
            {
                if (Function is not null)
                {
                    Function();
                }
                else
                {
                    ArgFunction!(Arguments);
                }
            }
            catch (Exception error)
            {
                // The call counts as made; otherwise the record would stay due and hold up all others.
                Log.Exception(error, (Function ?? (Delegate?)ArgFunction)?.Target);
            }

            // With 3 iterations the count goes to 2 and 1, each time with a new due time, then to
            // 0, which recycles. A count that starts at 0 is never lowered and so repeats.
            if (Iterations >= 1 && --Iterations == 0)
            {
                Recycle();
            }
            else if (Id != 0 && DueTime != 0f)
            {
                // Counts from now and not from the old due time, so a late call shifts those after
                // it. The test above keeps an event cancelled by its own callback from being
                // revived.
                DueTime = GetDueTime(Interval);
            }
        }

        public void Recycle()
        {
            Id = 0;
            DueTime = 0f;
            StartTime = 0f;
            // Has to be restored here, as Schedule doesn't set it. Iterations, Interval, LifeTime
            // and Paused can stay, because Schedule overwrites them.
            CancelOnLoad = true;
            Function = null;
            ArgFunction = null;
            Arguments = null;

            // The walk mostly recycles the record it is visiting, so its index is tried before the
            // search through the list.
            bool isVisited = m_EventIterator >= 0 && m_EventIterator < m_Active.Count && m_Active[m_EventIterator] == this;
            int index = isVisited ? m_EventIterator : m_Active.IndexOf(this);
            // A record that isn't in the active list is not pooled, so recycling it twice can't
            // enter it twice.
            if (index >= 0)
            {
                m_Active.RemoveAt(index);
                m_Pool.Add(this);
            }
        }

        public void Destroy()
        {
            m_Active.Remove(this);
            m_Pool.Remove(this);
        }

        public void Error(string message) => Log.Error($"Error: (Timer.Event) {message}");
    }
}
