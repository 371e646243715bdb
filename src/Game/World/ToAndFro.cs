using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Somebody who walks between the place where he began and another one: in yards, to see how people make way.</summary>
public sealed class ToAndFro : Component, IRootMotion
{
    private static readonly int s_forward = AnimatorController.Hash("Forward");

    [Authored] private Vector3 goal;

    private NavigationAgent agent = null!;
    private Animator animator = null!;
    private Vector3 home;
    private bool isLeaving;

    /// <summary>The agent moves the body, and the steps only follow.</summary>
    public void OnRootMotion(Vector3 velocity, Quaternion turn, float seconds)
    {
    }

    protected override void OnStarted()
    {
        agent = Entity.Get<NavigationAgent>()!;
        animator = Entity.Get<Animator>()!;
        home = Transform.Position;
    }

    protected override void OnFrame()
    {
        if (!agent.HasPath || agent.IsResting)
        {
            isLeaving = !isLeaving;
            agent.SetDestination(isLeaving ? goal : home);
        }

        animator.SetFloat(s_forward, agent.Velocity.Length(), 0.15f, Time.Frame);
    }
}
