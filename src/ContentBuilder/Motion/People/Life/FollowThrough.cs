using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Makes a movement of a few key postures. Every part of the body follows them through a spring of its own: hips lead, trunk and
/// head come after, hands swing past their goal, fingers come last. So nothing moves like a machine, and no further keys are needed.
/// </summary>
internal sealed class FollowThrough
{
    private const int Rate = 120;

    private static readonly Spring s_hips = new(1.9f, 0.95f, 0f);
    private static readonly Spring s_trunk = new(1.9f, 0.78f, 0f);
    private static readonly Spring s_head = new(2.1f, 0.72f, 0.3f);
    private static readonly Spring s_palm = new(2.3f, 0.66f, 0.2f);
    private static readonly Spring s_pointing = new(1.9f, 0.5f, 0f);

    private readonly Stance[] _moments;

    /// <param name="pace">1 is somebody in no hurry; 2.5 strikes with a hammer.</param>
    public FollowThrough(float seconds, bool loops, float pace, params ReadOnlySpan<(float Time, Stance Stance)> keys)
    {
        _moments = new Stance[(int)(seconds * Rate) + 1];
        Stance now = keys[0].Stance, speed = Scale(now, 0f), former = now;

        // The second round of a loop begins as the first one has ended.
        for (int round = loops ? 0 : 1; round < 2; round++)
        {
            for (int i = 0; i < _moments.Length; i++)
            {
                Stance goal = Stance.At((float)i / Rate, keys);
                (now, speed) = Step(now, speed, goal, former, pace);
                _moments[i] = now with { LeftFoot = Lift(goal.LeftFoot, former.LeftFoot), RightFoot = Lift(goal.RightFoot, former.RightFoot) };
                former = goal;
            }
        }
    }

    public Stance this[float share] => _moments[(int)MathF.Round(Math.Clamp(share, 0f, 1f) * (_moments.Length - 1))];

    /// <summary>A foot that moves leaves the ground.</summary>
    private static StanceFoot Lift(StanceFoot goal, StanceFoot former)
    {
        float speed = ((goal.Place - former.Place) with { Y = 0f }).Length() * Rate;
        return goal with { Place = goal.Place + new Vector3(0f, 0.075f * Turn.Ramp(0f, 0.7f, speed), 0f) };
    }

    private static (Stance Now, Stance Speed) Step(Stance now, Stance speed, Stance goal, Stance former, float pace)
    {
        (Vector3 hips, Vector3 hipsSpeed) = s_hips.Step(now.Hips, speed.Hips, goal.Hips, former.Hips, pace);
        (Vector3 turn, Vector3 turnSpeed) = s_hips.Step(now.HipsTurn, speed.HipsTurn, goal.HipsTurn, former.HipsTurn, pace);
        (Vector3 trunk, Vector3 trunkSpeed) = s_trunk.Step(now.Trunk, speed.Trunk, goal.Trunk, former.Trunk, pace);
        (Vector3 head, Vector3 headSpeed) = s_head.Step(now.Head, speed.Head, goal.Head, former.Head, pace);
        (StanceHand left, StanceHand leftSpeed) = Step(now.LeftHand, speed.LeftHand, goal.LeftHand, former.LeftHand, pace);
        (StanceHand right, StanceHand rightSpeed) = Step(now.RightHand, speed.RightHand, goal.RightHand, former.RightHand, pace);
        return (
            goal with { Hips = hips, HipsTurn = turn, Trunk = trunk, Head = head, LeftHand = left, RightHand = right },
            new Stance
            {
                Hips = hipsSpeed, HipsTurn = turnSpeed, Trunk = trunkSpeed, Head = headSpeed, LeftHand = leftSpeed, RightHand = rightSpeed,
            });
    }

    private static (StanceHand Now, StanceHand Speed) Step(
        StanceHand now, StanceHand speed, StanceHand goal, StanceHand former, float pace)
    {
        (Vector3 palm, Vector3 palmSpeed) = s_palm.Step(now.Palm, speed.Palm, goal.Palm, former.Palm, pace);
        (Vector3 fingers, Vector3 fingersSpeed) = s_pointing.Step(now.Fingers, speed.Fingers, goal.Fingers, former.Fingers, pace);
        (Vector3 thumb, Vector3 thumbSpeed) = s_pointing.Step(now.Thumb, speed.Thumb, goal.Thumb, former.Thumb, pace);
        (Vector3 elbow, Vector3 elbowSpeed) = s_palm.Step(now.Elbow, speed.Elbow, goal.Elbow, former.Elbow, pace);
        return (new StanceHand(palm, fingers, thumb, elbow) { Grip = goal.Grip },
            new StanceHand(palmSpeed, fingersSpeed, thumbSpeed, elbowSpeed));
    }

    private static Stance Scale(Stance stance, float share)
    {
        StanceHand still = new(default, default, default, default);
        return stance with
        {
            Hips = stance.Hips * share, HipsTurn = stance.HipsTurn * share, Trunk = stance.Trunk * share, Head = stance.Head * share,
            LeftHand = still, RightHand = still,
        };
    }

    /// <param name="Hertz">How fast it follows.</param>
    /// <param name="Damping">At 1 it stops without swinging past its goal.</param>
    /// <param name="Response">Above 0 it begins at once.</param>
    private readonly record struct Spring(float Hertz, float Damping, float Response)
    {
        public (Vector3 Now, Vector3 Speed) Step(Vector3 now, Vector3 speed, Vector3 goal, Vector3 former, float pace)
        {
            float around = 2f * MathF.PI * Hertz * pace;
            Vector3 lead = (goal - former) * (Rate * Response * Damping / around);
            now += speed / Rate;
            speed += (((goal + lead - now) * around * around) - (speed * (2f * Damping * around))) / Rate;
            return (now, speed);
        }
    }
}
