/*
 * Redraws the strip in OnLate, but only when the player's eyes have moved or turned. It shifts the
 * image by the heading, sets the four directions with Place, then lets UpdateMarks pair each
 * Marker with the mark of the same index. Marks are copies of a template, made by FindMark in
 * batches and kept for reuse. Place reads the heading from lastUpdateForward, so that field must
 * be set first.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>A strip with the four directions, and with each <see cref="Marker"/> that lies ahead.</summary>
public sealed class Compass : Component
{
    private const int MarksAtOnce = 10;

    [Authored] private Curve alphaOverRatio = Curve.Linear(0f, 1f, 1f, 0f);

    /// <summary>How many degrees it shows.</summary>
    [Authored] private float totalAngle = 90f;
    [Authored] private RawImage image = null!;
    [Authored] private Entity north = null!;
    [Authored] private Entity east = null!;
    [Authored] private Entity south = null!;
    [Authored] private Entity west = null!;

    /// <summary>An image with a text and a canvas group.</summary>
    [Authored] private Entity markTemplate = null!;
    [Authored] private Curve scaleOverDistance = Curve.Linear(0f, 1f, 150f, 0f);
    [Authored] private Curve alphaOverDistance = Curve.Linear(0f, 1f, 150f, 0f);

    private readonly List<Mark> marks = new();
    private bool updateText;
    private Vector3 lastUpdatePosition;
    private Vector3 lastUpdateForward;

    public Image GetMark(int index) => FindMark(index).Image;

    protected override void OnStarted()
    {
        // Makes the first batch of marks now instead of during play.
        FindMark(0);
        markTemplate.SetActive(false);
        LocalizationManager.OnLanguageChanged.Add(NoteLanguage);
    }

    protected override void OnRemoved() => LocalizationManager.OnLanguageChanged.Remove(NoteLanguage);

    protected override void OnLate()
    {
        if (Player.Instance == null)
        {
            return;
        }

        Transform eyes = Player.Instance.FPCamera.Transform;
        Vector3 forward = eyes.Forward;
        bool hasMoved = eyes.Position != lastUpdatePosition || forward != lastUpdateForward;
        // Looking straight up or down gives no heading, so the strip stays as it was. The stored
        // view stays too, and the next frame compares with the last one that was drawn.
        if (MathF.Abs(forward.X) + MathF.Abs(forward.Z) == 0f || !hasMoved)
        {
            return;
        }

        lastUpdatePosition = eyes.Position;
        lastUpdateForward = forward;
        Rect strip = image.UvRect;
        // Shifts by one width of the cut-out for each totalAngle: at 90 degrees shown, a heading
        // of 45 moves it by half its width.
        image.UvRect = strip with { X = eyes.EulerAngles.Y / totalAngle * strip.Width };
        Place(north, Vector3.UnitZ, out _);
        Place(east, Vector3.UnitX, out _);
        Place(south, -Vector3.UnitZ, out _);
        Place(west, -Vector3.UnitX, out _);
        UpdateMarks(eyes.Position);
        // Cleared only after UpdateMarks has read it. A change of language thus shows at the next
        // redraw, not at once.
        updateText = false;
    }

    private void NoteLanguage() => updateText = true;

    /// <summary>Only what lies most ahead is named, or names would cover each other.</summary>
    private void UpdateMarks(Vector3 eyes)
    {
        Mark? named = null;
        // A shown ratio lies between −0.5 and 0.5, so the first visible marker beats this.
        float closest = 1f;
        for (int i = 0; i < Marker.MarkersCount; i++)
        {
            Marker marker = Marker.GetMarker(i);
            Mark mark = FindMark(i);
            mark.Image.Sprite = marker.CurrentSprite;
            // An index may belong to another marker than last time; otherwise the text is written
            // anew only for a new language.
            if (mark.Shown != marker || updateText)
            {
                mark.Shown = marker;
                mark.Text.Content = marker.LocalizedText ?? "";
            }

            Vector3 way = marker.Transform.Position - eyes;
            bool isAhead = Place(mark.Image.Entity, way, out float ratio);
            // Place has already switched the mark by its direction; this also hides markers that
            // aren't active.
            mark.Image.Entity.SetActive(isAhead && marker.Active);
            if (isAhead && marker.Active && MathF.Abs(ratio) < closest)
            {
                closest = MathF.Abs(ratio);
                named = mark;
            }

            // With the default curves, a ratio of 0.25 gives 0.75 and a distance of 75 gives 0.5,
            // so alpha is 0.375. The distance counts height, the direction doesn't.
            mark.Group.Alpha = alphaOverRatio.Evaluate(MathF.Abs(ratio)) * alphaOverDistance.Evaluate(way.Length());
            mark.Image.Transform.LocalScale = new Vector3(scaleOverDistance.Evaluate(way.Length()));
        }

        foreach (Mark mark in marks)
        {
            mark.Text.ComponentEnabled = mark == named;
        }

        // Marks left over from a time with more markers are hidden, not destroyed.
        for (int i = Marker.MarkersCount; i < marks.Count; i++)
        {
            marks[i].Image.Entity.SetActive(false);
        }
    }

    private Mark FindMark(int index)
    {
        while (marks.Count <= index)
        {
            for (int i = 0; i < MarksAtOnce; i++)
            {
                Entity copy = markTemplate.Copy(markTemplate.Parent);
                copy.SetActive(false);
                marks.Add(new Mark(
                    copy.Get<Image>()!, copy.GetInChildren<Text>(includeInactive: true)!, copy.Get<CanvasGroup>()!));
            }
        }

        return marks[index];
    }

    /// <summary>Puts something where its direction is on the strip, or hides it. In the middle the ratio is 0.</summary>
    private bool Place(Entity thing, Vector3 direction, out float ratio)
    {
        ratio = 0f;
        var way = new Vector2(direction.X, direction.Z);
        bool isShown = false;
        // Something exactly above or below has no direction on the strip and is hidden.
        if (way.LengthSquared() > 0f)
        {
            float yaw = MathF.Atan2(lastUpdateForward.X, lastUpdateForward.Z);
            // Both angles are measured from +Z, which is north here, towards +X, east.
            float angle = Angles.Difference(yaw * Angles.ToDegrees, MathF.Atan2(way.X, way.Y) * Angles.ToDegrees);
            isShown = MathF.Abs(angle) <= totalAngle * 0.5f;
            // Also 0 when hidden, so callers must look at the returned value first. At 90 degrees
            // shown, 30 gives a third, and on a strip 600 wide that is 200 from the anchor.
            ratio = isShown ? angle / totalAngle : 0f;
        }

        thing.SetActive(isShown);
        if (isShown && thing.Transform is RectTransform mark)
        {
            mark.AnchoredPosition = mark.AnchoredPosition with { X = ((RectTransform)image.Transform).Size.X * ratio };
        }

        return isShown;
    }

    /// <summary>
    /// Holds the parts of one copy, so that they are looked up only when it is made.
    /// </summary>
    private sealed class Mark(Image image, Text text, CanvasGroup group)
    {
        public Image Image { get; } = image;

        public Text Text { get; } = text;

        public CanvasGroup Group { get; } = group;

        /// <summary>
        /// The marker whose name was last written; null at first, so that the first one gets its
        /// text.
        /// </summary>
        public Marker? Shown { get; set; }
    }
}
