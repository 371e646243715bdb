/*
 * Pairs a record with the id it had when the handle was bound, and trusts the record only while
 * both ids agree. Timer.Schedule binds a handle by setting Id, and Timer.Cancel releases it by
 * setting Id to 0. The times are worked out on request from the record's current state, apart from
 * the start iterations and first due time, which Bind copies because the record changes with each
 * call.
 */
using System;
using Emberwold.Engine;

namespace Emberwold;

public sealed partial class Timer
{
    /// <summary>
    /// What a caller keeps to cancel, pause or ask for its event. It never outlives the event: as ids aren't used again, a
    /// handle to a record that now serves somebody else is simply inactive.
    /// </summary>
    public sealed class Handle
    {
        private Event? m_Event;
        private int m_Id;
        private int m_StartIterations = 1;
        private float m_FirstDueTime;

        /// <summary>
        /// Turns false as soon as the record's id is cleared or replaced, without the handle being
        /// told.
        /// </summary>
        public bool Active => m_Event is not null && m_Id != 0 && m_Event.Id == m_Id;

        public bool Paused
        {
            get => Active && m_Event!.Paused;
            set
            {
                if (Active)
                {
                    m_Event!.Paused = value;
                }
            }
        }

        /// <summary>Setting binds the handle to the event of that id; 0 cancels the event.</summary>
        public int Id
        {
            get => m_Id;
            set => Bind(value);
        }

        public float TimeOfInitiation => Active ? m_Event!.StartTime : 0f;

        public float TimeOfFirstIteration => Active ? m_FirstDueTime : 0f;

        public float TimeOfNextIteration => Active ? m_Event!.DueTime : 0f;

        /// <summary>
        /// Holds for a limited number of calls, as it rests on DurationLeft.
        /// </summary>
        public float TimeOfLastIteration => Active ? (float)Time.Now + DurationLeft : 0f;

        public float TimeUntilNextIteration => Active ? m_Event!.DueTime - (float)Time.Now : 0f;

        /// <summary>From the scheduling to the first call.</summary>
        public float Delay => MathF.Round(m_FirstDueTime - TimeOfInitiation, 3);

        public float Interval => Active ? m_Event!.Interval : 0f;

        public float Duration => Active ? m_Event!.LifeTime : 0f;

        public float DurationTotal => Active ? Delay + (m_StartIterations > 1 ? Interval * m_StartIterations : 0f) : 0f;

        /// <summary>
        /// With 3 calls left, an interval of 1 second and the next call in 0.5 seconds, this gives
        /// 0.5 + 2 = 2.5 seconds.
        /// </summary>
        public float DurationLeft => Active ? TimeUntilNextIteration + (Interval * (m_Event!.Iterations - 1)) : 0f;

        public int IterationsTotal => m_StartIterations;

        public int IterationsLeft => Active ? m_Event!.Iterations : 0;

        public string MethodName => Active ? m_Event!.MethodName : "";

        public string MethodInfo => Active ? m_Event!.MethodInfo : "";

        public bool CancelOnLoad
        {
            get => !Active || m_Event!.CancelOnLoad;
            set
            {
                if (Active)
                {
                    m_Event!.CancelOnLoad = value;
                }
                else
                {
                    Log.Warning("Warning: (Timer.Handle) Tried to set CancelOnLoad on inactive timer handle.");
                }
            }
        }

        public void Cancel() => Timer.Cancel(this);

        /// <summary>Lets the event run at its next visit.</summary>
        public void Execute()
        {
            if (Active)
            {
                // Calls nothing itself: the event becomes due now, and the frame walk runs it. The
                // walk tests the due time before the pause, so a paused event runs too.
                m_Event!.DueTime = GetDueTime(0f);
            }
        }

        private void Bind(int id)
        {
            m_Id = id;
            if (id == 0)
            {
                if (m_Event is not null)
                {
                    // The record stays in the active list. A due time of 0 makes the next visit
                    // call Event.Execute, which recycles it without calling the function.
                    m_Event.DueTime = 0f;
                }

                return;
            }

            // Searches from the newest end, where Schedule has just added the event.
            int index = m_Active.Count - 1;
            while (index >= 0 && m_Active[index].Id != id)
            {
                index--;
            }

            m_Event = index < 0 ? null : m_Active[index];
            if (m_Event is null)
            {
                // Without a match the handle ends up inactive instead of keeping an id that
                // belongs to no record.
                m_Id = 0;
                Log.Error($"Error: (Timer.Handle) Failed to assign event with Id '{id}'.");
                return;
            }

            m_StartIterations = m_Event.Iterations;
            m_FirstDueTime = m_Event.DueTime;
        }
    }
}
