using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Turns to the player who has come before him, and waits a little whether he wants to talk.</summary>
public sealed class WaitForDialogue : CustomAIBehaviour
{
    private const float Patience = 6f;

    /// <summary>Seconds until he does so again: who strolls through a village isn't greeted at every step.</summary>
    [Authored] private float timeBetweenDialogues = 30f;

    private Routine? facing;
    private double nextPossibleDialogue;
    private float timeLeft;

    public bool CanStartNewDialogue => Time.Now >= nextPossibleDialogue;

    public override void OnBehaviourStart()
    {
        timeLeft = Patience;
        TargetVector = myTransform.Position;
        Player? player = Player.Instance;
        if (player == null)
        {
            return;
        }

        StopRoutine(facing);
        facing = StartRoutine(baseScript.animationScript.WaitForDialogue(player.Transform));
        if (rotateToAimGunScript != null)
        {
            rotateToAimGunScript.LookTarget = player.FPCamera.Transform;
        }

        soundScript.IfExists()?.PlayWaitForDialogueAudio();
    }

    public override void EachFrame()
    {
        timeLeft -= Time.Frame;
        if (timeLeft <= 0f || !baseScript.HasPlayerInViewField || baseScript.IsEnemyOfPlayer)
        {
            KillBehaviour();
        }
    }

    public override void OnEndBehaviour()
    {
        nextPossibleDialogue = Time.Now + timeBetweenDialogues;
        StopRoutine(facing);
        facing = null;
        baseScript.animationScript.StopFacing();
        if (rotateToAimGunScript != null)
        {
            rotateToAimGunScript.LookTarget = null;
        }
    }
}
