using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Two walk up to each other, talk in turns for a while, and part together. One of them leads.</summary>
public sealed class TalkWithSomeone : CustomAIBehaviour
{
    /// <summary>Metres within which they may begin, and to which they come if nobody is in the way.</summary>
    private const float Range = 3.5f;
    private const float Near = 1.35f;

    /// <summary>Seconds in which they must have met.</summary>
    private const float Patience = 12f;

    private readonly Progress progress = new();
    private BaseScript? other;
    private Routine? talking;
    private bool leads;
    private float length;
    private float time;
    private float timeToTurn;

    /// <summary>Both stand before each other, and only the end of the talk is awaited.</summary>
    private bool isWaitingForFinish;

    /// <summary>Whether something keeps him from coming nearer, such as other people or a bench.</summary>
    private bool IsStopped => progress.IsStuck(myTransform.Position);

    public static void Begin(BaseScript mind, BaseScript other, float time, bool leads)
    {
        TalkWithSomeone talk = mind.GetBehaviour<TalkWithSomeone>();
        mind.SetOverrideBehaviour(talk, cantOverride: false);
        talk.Init(other, time, leads);
    }

    /// <summary>After a load nobody knows with whom he talked.</summary>
    public override void OnBehaviourStart() => other = null;

    public override void EachFrame()
    {
        if (other == null && !FindPartnerAgain())
        {
            KillBehaviour();
            return;
        }

        float distance = Vector3.Distance(myTransform.Position, other!.Transform.Position);
        TargetVector = other.Transform.Position;
        baseScript.navmeshInterfaceClass.SetStoppingDistance(Near);
        time -= Time.Frame;
        if (isWaitingForFinish)
        {
            TakeTurns();
        }
        else if (distance < Near + 0.3f || (distance < Range && IsStopped))
        {
            isWaitingForFinish = true;
            time = leads ? length : float.PositiveInfinity;
            timeToTurn = Chance.Between(3f, 5f);
            talking = StartRoutine(baseScript.animationScript.WaitForDialogue(other.Transform, leads ? "Talk" : "Listen"));
            baseScript.animationScript.SetIsTalking(leads);
        }

        if (time < 0f || (!isWaitingForFinish && IsStopped))
        {
            KillBehaviour();
        }
    }

    /// <summary>Whoever ends it ends it for both.</summary>
    public override void OnEndBehaviour()
    {
        BaseScript? partner = other;
        other = null;
        if (talking is not null)
        {
            StopRoutine(talking);
            talking = null;
            baseScript.animationScript.StopFacing();
            baseScript.animationScript.StopTalking();
        }

        baseScript.animationScript.SetIsTalking(false);
        baseScript.SetOrigStoppingDistance();
        if (partner != null && partner.currentBehaviour.IfExists() is TalkWithSomeone theirs && theirs.other == baseScript)
        {
            theirs.KillBehaviour();
        }
    }

    private void Init(BaseScript partner, float seconds, bool isLeader)
    {
        other = partner;
        length = seconds;
        leads = isLeader;
        time = Patience;
        isWaitingForFinish = false;
        progress.Begin(myTransform.Position);
    }

    /// <summary>Two who gesture at once look like a puppet show.</summary>
    private void TakeTurns()
    {
        timeToTurn -= Time.Frame;
        if (leads && timeToTurn < 0f)
        {
            timeToTurn = Chance.Between(2.5f, 5.5f);
            bool isMine = !baseScript.animationScript.IsTalking;
            baseScript.animationScript.SetIsTalking(isMine);
            other!.animationScript.SetIsTalking(!isMine);
        }
    }

    /// <summary>Two who stand together and have lost whom they talked with mean each other.</summary>
    private bool FindPartnerAgain()
    {
        ControllerScript? register = ControllerScript.CurrentController;
        for (int i = 0; register != null && i < register.currentTargets.Count; i++)
        {
            if (register.currentTargets[i].targetScript.myAIBaseScript.IfExists() is BaseScript mind && mind != baseScript
                && mind.currentBehaviour.IfExists() is TalkWithSomeone theirs && theirs.other == null
                && Vector3.Distance(mind.Transform.Position, myTransform.Position) < Range)
            {
                float seconds = Chance.Between(5f, 12f);
                Init(mind, seconds, isLeader: true);
                theirs.Init(baseScript, seconds, isLeader: false);
                return true;
            }
        }

        return false;
    }
}
