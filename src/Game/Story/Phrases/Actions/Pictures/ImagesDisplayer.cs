using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Tells a story in pictures, each with a caption, before the whole screen. Machines drive it step by step; it runs on game time,
/// so it stands still with the game.
/// </summary>
public sealed class ImagesDisplayer : Component, IViewCover
{
    private const float SilentVolume = 0.05f;

    private static ImagesDisplayer? displayer;

    /// <summary>What covers one picture while it gives way to the next, over the length of the change.</summary>
    [Authored] private ColorGradient transitionColor = new((0f, Color.White), (1f, Color.White));

    /// <summary>How much of a caption is seen while it gives way to the next.</summary>
    [Authored] private Curve textTransition = Curve.Linear(0f, 0f, 1f, 1f);
    [Authored] private float transitionTime = 0.5f;
    [Authored] private float textTransitionTime = 0.5f;
    [Authored] private Image? image;
    [Authored] private Image? fader;
    [Authored] private Text? text;
    [Authored] private AudioSource? source;

    /// <summary>How fast one sound fades before the next begins.</summary>
    [Authored] private float sourceVolumeFallSpeed = 2f;

    private Canvas? canvas;
    private Rect? positionToBeSet;
    private Routine? _sound;

    /// <summary>The player wants no more of it.</summary>
    public event System.Action? OnSkipPushed;

    /// <summary>The one of the running level, or none.</summary>
    public static ImagesDisplayer? Displayer
    {
        get
        {
            if (displayer == null)
            {
                displayer = Objects.FindFirst<ImagesDisplayer>();
            }

            return displayer;
        }
    }

    /// <summary>
    /// Shows the pictures and locks the player's input. The lock is their own, so it ends with the level at the latest.
    /// </summary>
    public void Enable()
    {
        if (!canvas!.ComponentEnabled)
        {
            canvas.ComponentEnabled = true;
            EventManager.Instance.LockInput(this);
        }
    }

    public void Disable()
    {
        if (canvas!.ComponentEnabled)
        {
            canvas.ComponentEnabled = false;
            EventManager.Instance.UnlockInput(this);
        }

        Put(null);
        text!.Content = "";
        Memory.Reclaim();
    }

    /// <summary>The first picture is there at once.</summary>
    public void ShowImage(Sprite? picture)
    {
        if (image!.Sprite == null)
        {
            Put(picture);
            fader!.Color = transitionColor.Evaluate(1f);
        }
        else
        {
            ShowTransitionSequence(() => Put(picture));
        }
    }

    /// <summary>Covers the picture, calls back and uncovers it.</summary>
    public void ShowTransitionSequence(System.Action atMiddle)
    {
        StartRoutine(Change(transitionTime, time => fader!.Color = transitionColor.Evaluate(time), atMiddle));
    }

    public void SetText(string caption)
    {
        StartRoutine(Change(
            textTransitionTime,
            time => text!.Color = text.Color with { A = textTransition.Evaluate(time) },
            () =>
            {
                PlaceText();
                text!.Content = caption;
            }));
    }

    /// <summary>Where all later captions stand, relative to their anchors.</summary>
    public void SetPosition(Rect position) => positionToBeSet = position;

    /// <summary>How much of the caption is seen stays as it is.</summary>
    public void SetTextColor(Color color) => text!.Color = color with { A = text.Color.A };

    public void StartPlaying(AudioClip clip)
    {
        StopRoutine(_sound);
        _sound = StartRoutine(ChangeSound(clip));
    }

    public void Skip() => OnSkipPushed?.Invoke();

    protected override void OnCreated()
    {
        canvas = Entity.Get<Canvas>();
        Disable();
    }

    /// <summary>A frame that is longer than what is left of the change must not swallow its middle.</summary>
    private static IEnumerator<Wait> Change(float duration, Action<float> show, System.Action atMiddle)
    {
        bool isChanged = false;
        for (float elapsed = 0f; elapsed < duration; elapsed += Time.Frame)
        {
            if (!isChanged && elapsed / duration > 0.5f)
            {
                isChanged = true;
                atMiddle();
            }

            show(elapsed / duration);
            yield return Wait.NextFrame;
        }

        if (!isChanged)
        {
            atMiddle();
        }

        show(1f);
    }

    private IEnumerator<Wait> ChangeSound(AudioClip clip)
    {
        while (source!.Clip != null && source.Volume > SilentVolume)
        {
            source.Volume -= source.Volume * Math.Min(1f, Time.Frame * sourceVolumeFallSpeed);
            yield return Wait.NextFrame;
        }

        source.Stop();
        source.Volume = 1f;
        source.Clip = clip;
        source.Play();
    }

    /// <summary>Without a picture the ground is seen, and not a white area.</summary>
    private void Put(Sprite? picture)
    {
        image!.Sprite = picture;
        image.ComponentEnabled = picture != null;
    }

    private void PlaceText()
    {
        if (positionToBeSet is { } place)
        {
            var rect = (RectTransform)text!.Transform;
            rect.Width = place.Width;
            rect.Height = place.Height;
            rect.AnchoredPosition = new System.Numerics.Vector2(place.X, place.Y);
        }
    }
}
