using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// What somebody does who has no mind and stays where he is: he sits, works at a <see cref="Workplace"/>, or talks with those
/// round him. From shots and beasts he doesn't run: he ducks, and looks there.
/// </summary>
public sealed partial class Pastime : Component
{
    /// <summary>Seconds until the word passes to somebody else, or back.</summary>
    private const float ShortestTurn = 2.5f;
    private const float LongestTurn = 7f;

    /// <summary>Seconds in which he takes up his work.</summary>
    private const float Fade = 0.7f;

    [Authored] private bool sits;

    /// <summary>How much of the time he has the word, 0 to 1.</summary>
    [Authored] private float talks;

    private Animator animator = null!;
    private PersonFace? face;
    private int talkLayer;
    private float untilNext;
    private float gestures;
    private bool hasWord;
    private Workplace? workplace;
    private Vector3 home;
    private float homeYaw;
    private Vector3 place;
    private float placeYaw;

    /// <summary>From 0 at his own place to 1 at that of his work.</summary>
    private float away;

    /// <summary>Whether he sits or works, and so turns only his head to somebody who speaks to him.</summary>
    public bool HasPlace => sits || away > 0f;

    /// <summary>Sends him to a workplace, where he works as long as it is switched on.</summary>
    public void WorkAt(Workplace place)
    {
        if (workplace != place)
        {
            workplace = place;
            (home, homeYaw) = away > 0f ? (home, homeYaw) : (Transform.Position, Transform.EulerAngles.Y);
            animator.CrossFade(place.Animation, Fade);
        }
    }

    public void Leave(Workplace place)
    {
        if (workplace == place)
        {
            workplace = null;
            if (animator != null && animator.IsLive)
            {
                animator.CrossFade("Move", Fade);
            }
        }
    }

    protected override void OnCreated()
    {
        animator = Entity.Get<Animator>()!;
        face = Entity.Get<PersonFace>();
        talkLayer = animator.Controller!.layers.FindIndex(static layer => layer.name == "Talk");
    }

    /// <summary>After a time switched off he begins anew.</summary>
    protected override void OnEnabled()
    {
        animator.SetBool("Sit", sits);

        // Starts at a random point of the clip, so that neighbours don't move alike.
        animator.Play(sits ? "Sit" : "Move", 0, Chance.Effects.Share);
        WatchOut();
    }

    protected override void OnDisabled() => CalmDown();

    protected override void OnFrame()
    {
        // Nobody else has the word in a talk with the player, for which the game stands still.
        if (Time.Frame <= 0f)
        {
            return;
        }

        Go();
        LookRound();
        if (talks > 0f && !isFrightened)
        {
            Converse();
        }
    }

    private void Converse()
    {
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
            gestures += ((hasWord ? 1f : 0f) - gestures) * MathF.Min(1f, Time.Frame * 3f);
            animator.SetLayerWeight(talkLayer, gestures);
        }
    }

    private void Go()
    {
        if (workplace == null && away <= 0f)
        {
            return;
        }

        Transform? goal = workplace == null ? null : workplace.Transform;
        away = Math.Clamp(away + (goal == null ? -Time.Frame : Time.Frame) / Fade, 0f, 1f);
        if (goal != null)
        {
            (place, placeYaw) = (goal.Position, goal.EulerAngles.Y);
        }

        float share = away * away * (3f - (2f * away));
        Transform.Position = Vector3.Lerp(home, place, share);
        Transform.EulerAngles = new Vector3(0f, Angles.Lerp(homeYaw, placeYaw, share), 0f);
    }
}
