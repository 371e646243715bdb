/*
 * Runs one endless routine that waits for company, pauses, picks a joke and a teller, plays the
 * clip and then an answer, and puts the sitters back to what their markers say. Calls to
 * OnPersonSit and OnPersonGo keep the count, and a published message sets whether jokes are
 * allowed. The routine reads both through IsMerry between its steps and during a clip, so either
 * can cut it short.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Who sit round a fire tell jokes, and the others laugh. Nobody gets up before the end. While the player talks to somebody it is
/// quiet.
/// </summary>
public sealed class CampfireController : Component
{
    /// <summary>The seats. Their events tell when somebody sits down or goes.</summary>
    [Authored] private DynamicObjectMarker[] markers = [];
    [Authored] private AudioClip[] jokes = [];
    [Authored] private AudioClip[] responses = [];
    [Authored] private AudioSource source = null!;

    /// <summary>What the body of who tells and of who laughs does.</summary>
    [Authored] private string tellingAnimation = "SitTell";
    [Authored] private string laughingAnimation = "SitLaugh";

    private readonly List<DynamicObjectMarker> taken = new();
    private int personsCount;
    private bool canSayJokes = true;
    private bool playingJoke;

    private bool IsMerry => personsCount >= 2 && canSayJokes;

    public void OnPersonSit() => personsCount++;

    public void OnPersonGo() => personsCount--;

    protected override void OnStarted()
    {
        ConversationStateChanged.Published.Add(OnConversation);
        foreach (DynamicObjectMarker marker in markers)
        {
            // Read anew at each call, so setting it once covers all later jokes.
            marker.ForceContinueToUse = () => playingJoke;
        }

        StartRoutine(TellJokes());
    }

    protected override void OnRemoved() => ConversationStateChanged.Published.Remove(OnConversation);

    private void OnConversation(ConversationStateChanged message) => canSayJokes = !message.State;

    private IEnumerator<Wait> TellJokes()
    {
        // No index is -1, so the first draw can't count as a repeat.
        int last = -1;
        while (true)
        {
            yield return Wait.Until(() => IsMerry);
            yield return Wait.Seconds(Chance.Between(1.5f, 8f));
            int next = Chance.Below(jokes.Length);
            // The company may have broken up during the pause, so it is asked again. With three
            // jokes, drawing 2 after 2 means a new pause and a new draw; a single joke may repeat,
            // or it would be told only once.
            if (!IsMerry || jokes.Length == 0 || (next == last && jokes.Length > 1))
            {
                continue;
            }

            last = next;
            playingJoke = true;
            DynamicObjectMarker? teller = ChooseTeller();
            Show(teller, tellingAnimation, others: false);
            yield return Wait.For(Play(jokes[next]));
            if (IsMerry && responses.Length > 0)
            {
                Show(teller, laughingAnimation, others: true);
                yield return Wait.For(Play(responses[Chance.Below(responses.Length)]));
            }

            playingJoke = false;
            // Reached after a broken-off joke too, so nobody is left in the pose of telling or
            // laughing.
            foreach (DynamicObjectMarker marker in markers)
            {
                Show(marker, marker.Animation, others: false);
            }
        }
    }

    private IEnumerator<Wait> Play(AudioClip clip)
    {
        source.Clip = clip;
        source.Play();
        while (source.IsPlaying && IsMerry)
        {
            yield return Wait.NextFrame;
        }

        source.Stop();
    }

    /// <summary>The sound comes from him.</summary>
    private DynamicObjectMarker? ChooseTeller()
    {
        taken.Clear();
        foreach (DynamicObjectMarker marker in markers)
        {
            if (IsSeated(marker))
            {
                taken.Add(marker);
            }
        }

        // People may be counted while none is at his place yet. The joke then sounds from where
        // the source last stood, and nobody acts it.
        if (taken.Count == 0)
        {
            return null;
        }

        DynamicObjectMarker teller = taken[Chance.Below(taken.Count)];
        source.Transform.Position = teller.Transform.Position + new System.Numerics.Vector3(0f, 1.1f, 0f);
        return teller;
    }

    private void Show(DynamicObjectMarker? who, string animation, bool others)
    {
        const float Fade = 0.5f;
        foreach (DynamicObjectMarker marker in markers)
        {
            // Reads as (marker == who) != others: with false only he matches, with true everybody
            // but him.
            if (marker == who != others && IsSeated(marker))
            {
                marker.User!.animationScript.Act(animation, Fade);
            }
        }
    }

    private static bool IsSeated(DynamicObjectMarker marker)
    {
        // A marker has its User while he is still walking there, so that alone doesn't prove he
        // sits.
        return marker != null && marker.User != null && marker.User.animationScript.IsAtPlace;
    }
}
