using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Gets over the link at which he stands, by the move that belongs to it, and goes on with what he was about.</summary>
public sealed class Parkour : CustomAIBehaviour
{
    public override bool IsReaction => true;

    public override void OnBehaviourStart()
    {
        rotateToAimGunScript.Deactivate();
        NavigationAgent agent = baseScript.navmeshInterfaceClass.agent;
        Vector3 start = agent.NextPosition, middle = (start + agent.LinkEnd) * 0.5f;

        // A ladder has none: there he is at its other end at once.
        if (ControllerScript.CurrentController.IfExists() is { } register
            && register.GetClosestParkourLink(middle, out TacticalNavLink? link)
            && Vector3.Distance(link.Transform.Position, middle) < Vector3.Distance(start, middle))
        {
            MindLog.Note(this, "climbs", middle);
            baseScript.animationScript.StartLink(link.GetAnimationType, agent.LinkEnd);
        }
    }

    public override void EachFrame()
    {
        if (!baseScript.animationScript.onLink)
        {
            KillBehaviour();
        }
    }

    public override void OnEndBehaviour()
    {
        baseScript.animationScript.onLink = false;
        if (baseScript.inParkour)
        {
            baseScript.navmeshInterfaceClass.CompleteOffMeshLink();
            baseScript.inParkour = false;
            baseScript.Resume();
        }

        if (baseScript.engaging)
        {
            rotateToAimGunScript.Activate();
        }
    }
}
