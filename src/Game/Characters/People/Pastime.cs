using Emberwold.Engine;

namespace Emberwold;

/// <summary>What somebody does who stays where he is: he sits, or talks with those round him.</summary>
public sealed class Pastime : Component
{
    /// <summary>Seconds until the word passes to somebody else, or back.</summary>
    private const float ShortestTurn = 2.5f;
    private const float LongestTurn = 7f;

    [Authored] private bool sits;

    /// <summary>How much of the time he has the word, 0 to 1.</summary>
    [Authored] private float talks;

    private Animator animator = null!;
    private PersonFace? face;
    private int talkLayer;
    private float untilNext;
    private float gestures;
    private bool hasWord;

    protected override void OnCreated()
    {
        animator = Entity.Get<Animator>()!;
        face = Entity.Get<PersonFace>();
        talkLayer = animator.Controller!.layers.FindIndex(static layer => layer.name == "Talk");
    }

    /// <summary>Who was switched off has forgotten what he did.</summary>
    protected override void OnEnabled()
    {
        animator.SetBool("Sit", sits);

        // Those who do the same don't breathe together.
        animator.Play(sits ? "Sit" : "Move", 0, Chance.Effects.Share);
    }

    protected override void OnFrame()
    {
        // Nobody else has the word in a talk with the player, for which the game stands still.
        if (talks <= 0f || Time.Frame <= 0f)
        {
            return;
        }

        untilNext -= Time.Frame;
        if (untilNext <= 0f)
        {
            hasWord = Chance.Effects.Share < talks;
            untilNext = Chance.Effects.Between(ShortestTurn, LongestTurn);
        }

        if (face != null)
        {
            face.IsTalking = hasWord;
        }

        // Who sits has his hands on his knees.
        if (!sits)
        {
            gestures += ((hasWord ? 1f : 0f) - gestures) * System.MathF.Min(1f, Time.Frame * 3f);
            animator.SetLayerWeight(talkLayer, gestures);
        }
    }
}
