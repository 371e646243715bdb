/*
 * Times the sleeps of a RoutineController. While asleep, its Drive loop tests AlarmOn and, if that
 * is unset, calls Count and waits for Pause, so Pause decides how often a timer counts. Nothing
 * here clears AlarmOn, so a timer serves for one sleep.
 */
using Emberwold.Engine;

namespace Emberwold;

public sealed partial class RoutineController
{
    /// <summary>Counts a sleep down, once for each of its pauses.</summary>
    public abstract class Timer
    {
        public bool AlarmOn { get; protected set; }

        internal virtual Wait Pause => Wait.EndOfFrame;

        public abstract void Count();
    }

    public sealed class TimeTimer(float lifeTime) : Timer
    {
        private float lifeTime = lifeTime;

        public override void Count()
        {
            if (lifeTime > 0f)
            {
                lifeTime -= Time.Frame;
            }
            else
            {
                AlarmOn = true;
            }
        }
    }

    public class FrameTimer(int frameCount) : Timer
    {
        private int frameCount = frameCount;

        /// <summary>
        /// Rings in the call after the count has reached 0: FrameTimer(2) goes to 1, to 0, then
        /// rings, which makes three pauses.
        /// </summary>
        public override void Count()
        {
            if (frameCount > 0)
            {
                frameCount--;
            }
            else
            {
                AlarmOn = true;
            }
        }
    }

    public sealed class PhysicsStepTimer(int frameCount) : FrameTimer(frameCount)
    {
        internal override Wait Pause => Wait.PhysicsStep;
    }
}
