/*
 * Turns the Progress and Grip of a MineMiniGame into movement, glow and sound. While the game is
 * played, OnFrame steers plug and glow; the game clears IsPlaying before it raises its outcome, so
 * the routines started by that outcome then move them without OnFrame writing over them. Pins and
 * flame go on moving after the end.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.MiniGames;

/// <summary>
/// What eyes, ears and hands learn of a lock that is picked: its worn place glows and ticks while it gives way, the plug turns,
/// and pin after pin snaps up.
/// </summary>
public sealed class PickedLock : Component
{
    private const float PinSet = 16f;
    private const float PinTrembles = 8f;

    /// <summary>Seconds between two ticks at rest.</summary>
    private const float TickPause = 0.55f;

    /// <summary>Seconds until the open plug lies across, or the broken handle has fallen.</summary>
    private const float Ending = 0.35f;

    [Authored] private MineMiniGame game = null!;
    [Authored] private RectTransform plate = null!;
    [Authored] private RectTransform plug = null!;
    [Authored] private RectTransform flame = null!;
    [Authored] private RectTransform handle = null!;
    [Authored] private Graphic glow = null!;
    [Authored] private List<RectTransform> pins = new();
    [Authored] private AudioSource sound = null!;
    [Authored] private AudioClip? scrape;
    [Authored] private AudioClip? setPin;
    [Authored] private AudioClip? opened;
    [Authored] private AudioClip? broken;

    /// <summary>
    /// The plate's place at rest. The shaking is added to this and not to the current place, so it
    /// can't drift.
    /// </summary>
    private Vector2 platePlace;
    private float turn;
    private float shake;
    private float untilTick;
    private int pinsSet;

    protected override void OnStarted()
    {
        platePlace = plate.AnchoredPosition;
        game.onSuccess.Add(() => StartRoutine(ShowOpen()));
        game.onFailure.Add(() => StartRoutine(ShowBroken()));
    }

    protected override void OnFrame()
    {
        float now = (float)Time.Now;
        flame.LocalScale = new Vector3(1f + (0.08f * MathF.Sin(now * 19f)), 1f + (0.12f * MathF.Sin((now * 13f) + 1f)), 1f);
        // Comes before the check of IsPlaying, so that the last pin can still snap up once the
        // lock is open.
        LiftPins();
        if (!game.IsPlaying)
        {
            return;
        }

        float grip = game.Grip;
        // In degrees: a grip of 1 at half progress aims at 5 + 6 = 11.
        turn = Approach(turn, (grip * 5f) + (game.Progress * 12f), 10f);
        shake = Approach(shake, 0f, 12f);
        plug.LocalEulerAngles = new Vector3(0f, 0f, -turn + (shake * MathF.Sin(now * 70f)));
        glow.Color = glow.Color.WithAlpha(Approach(glow.Color.A, grip * 0.45f, 14f));

        // A grip of 1 runs the pause down five times as fast, so ticks come about every 0.11
        // seconds. Near the centre the count goes on below 0, and the first tick sounds as soon as
        // the pick leans out.
        untilTick -= Time.Frame * (1f + (grip * 4f));
        if (untilTick < 0f && game.Knob.AnchoredPosition.Length() > 10f)
        {
            untilTick = TickPause;
            sound.PlayOnce(scrape, 0.25f + (grip * 0.2f));
        }
    }

    /// <summary>
    /// Goes a share of the remaining way, such as a fifth at quickness 10 in a frame of 0.02
    /// seconds. The cap at 1 keeps a long frame from overshooting.
    /// </summary>
    private static float Approach(float from, float to, float quickness) =>
        from + ((to - from) * MathF.Min(1f, Time.Frame * quickness));

    /// <summary>A pin trembles while it is worked on, and snaps up when it is set.</summary>
    private void LiftPins()
    {
        float part = game.Progress * pins.Count;
        // The small addition makes up for rounding just below a whole number. One pin at most is
        // set in a frame, so after a jump in progress the others follow in later frames, each with
        // its own sound.
        if ((int)(part + 0.001f) > pinsSet)
        {
            pinsSet++;
            shake = 3f;
            sound.PlayOnce(setPin, 0.8f);
        }

        for (int i = 0; i < pins.Count; i++)
        {
            Vector2 place = pins[i].AnchoredPosition;
            // With five pins at half progress, part is 2.5: the first two go to 16, the third to
            // 4, and the rest stay at 0.
            float height = i < pinsSet ? PinSet : Math.Clamp(part - i, 0f, 1f) * PinTrembles;
            pins[i].AnchoredPosition = place with { Y = Approach(place.Y, height, 24f) };
        }
    }

    private IEnumerator<Wait> ShowOpen()
    {
        sound.PlayOnce(opened);
        for (float time = 0f; time < Ending; time += Time.Frame)
        {
            float rest = 1f - (time / Ending);
            // Starts at the angle where play left the plug and slows towards 90 degrees; after
            // half the time, 87.5% of the way is done.
            plug.LocalEulerAngles = new Vector3(0f, 0f, -turn - ((90f - turn) * (1f - (rest * rest * rest))));
            glow.Color = glow.Color.WithAlpha(0.9f * rest);
            yield return Wait.NextFrame;
        }

        // The loop stops before it draws the full time, so the end pose is set here.
        plug.LocalEulerAngles = new Vector3(0f, 0f, -90f);
        glow.Color = glow.Color.WithAlpha(0f);
    }

    /// <summary>The handle falls and the shaft stays in the lock.</summary>
    private IEnumerator<Wait> ShowBroken()
    {
        sound.PlayOnce(broken);
        for (float time = 0f; time < 2f * Ending; time += Time.Frame)
        {
            // Runs on to nearly 2, so the handle keeps falling past 70 degrees and 420 units, to
            // almost 140 and 1680.
            float share = time / Ending;
            handle.LocalEulerAngles = new Vector3(0f, 0f, -70f * share);
            handle.AnchoredPosition = new Vector2(handle.AnchoredPosition.X, -420f * share * share);
            // The shaking fades to nothing after 0.25 seconds, which leaves the plate at its
            // place.
            plate.AnchoredPosition = platePlace
                + new Vector2(5f * MathF.Sin(time * 60f) * MathF.Max(0f, 1f - (time * 4f)), 0f);
            yield return Wait.NextFrame;
        }
    }
}
