/*
 * Repeats one cycle in a single routine for as long as it runs: walk forward, fall, lie, rise, and
 * return to the start. The animator and the rigid bodies take turns at the limbs: the bodies are
 * kinematic while it animates, and it is off while they fall and are blended back. Poses are kept
 * by index, so the list of bodies is gathered once and keeps its order.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lets an animated body fall again and again, to look at: play --scene FallYard.</summary>
public sealed class Tumbler : Component
{
    private const float LyingSeconds = 5f;
    private const float RisingSeconds = 0.8f;

    /// <summary>The parameter for its speed, which differs between people and beasts.</summary>
    public string speedKey = "Forward";

    /// <summary>Metres a second, for so many seconds before it falls.</summary>
    public float speed;
    public float seconds = 1f;

    /// <summary>What hits the chest, in newton seconds.</summary>
    public Vector3 push;

    /// <summary>Metres a second by which a blast at its feet throws it.</summary>
    public float blast;

    protected override void OnStarted() => StartRoutine(FallAgainAndAgain());

    private IEnumerator<Wait> FallAgainAndAgain()
    {
        Animator animator = Entity.GetInChildren<Animator>()!;
        List<RigidBody> bodies = Entity.GetAllInChildren<RigidBody>();
        Vector3 start = Transform.Position;
        while (true)
        {
            animator.SetFloat(speedKey, speed);
            // With zero seconds this is skipped, and the body falls at once from where it stands.
            for (float time = 0f; time < seconds; time += Time.Frame)
            {
                yield return Wait.NextFrame;
                Transform.Position += Transform.Forward * (speed * Time.Frame);
            }

            (Vector3, Quaternion)[] stance = GetPoses(bodies);
            // Stays off until the rise is over, so that animation doesn't compete with physics or
            // with the poses set by Place.
            animator.ComponentEnabled = false;
            bodies.ForEach(body => body.IsKinematic = false);
            Hit(bodies);
            yield return Wait.Seconds(LyingSeconds);

            // Made kinematic before the lying poses are read, so that physics doesn't pull the
            // bodies away from the blend.
            bodies.ForEach(body => body.IsKinematic = true);
            (Vector3, Quaternion)[] lying = GetPoses(bodies);
            for (float time = 0f; time < RisingSeconds; time += Time.Frame)
            {
                // The share starts at 0 and stays below 1; after 0.4 of the 0.8 seconds it is 0.5,
                // halfway between lying and standing.
                Place(bodies, lying, stance, time / RisingSeconds);
                yield return Wait.NextFrame;
            }

            animator.ComponentEnabled = true;
            Transform.Position = start;
        }
    }

    private static (Vector3, Quaternion)[] GetPoses(List<RigidBody> bodies)
    {
        // World poses, copied at once by ToArray; a lazy query would read the bodies later, after
        // they had moved.
        return bodies.Select(body => (body.Transform.Position, body.Transform.Rotation)).ToArray();
    }

    private static void Place(List<RigidBody> bodies, (Vector3, Quaternion)[] lying, (Vector3, Quaternion)[] stance, float share)
    {
        for (int i = 0; i < bodies.Count; i++)
        {
            (Vector3 from, Quaternion fromTurn) = lying[i];
            (Vector3 to, Quaternion toTurn) = stance[i];
            bodies[i].Transform.SetPose(Vector3.Lerp(from, to, share), Quaternion.Slerp(fromTurn, toTurn, share));
        }
    }

    private void Hit(List<RigidBody> bodies)
    {
        foreach (RigidBody body in bodies)
        {
            // Scaled by each body's mass, so that light and heavy limbs gain like speed from the
            // blast.
            body.AddExplosion(body.Mass * blast, Transform.Position + new Vector3(0.8f, 0.1f, 0.3f), 4f, 0.4f);
            if (body.Entity.Name == "chest")
            {
                body.AddImpulse(push);
            }
        }
    }
}
