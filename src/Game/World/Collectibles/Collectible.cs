/*
 * Moves a piece of writing from its place in the world onto the screen and back. OnStarted reads
 * the texts and records parent, size, scale and pose. Show then detaches the object, switches its
 * canvas to the screen, locks input and hides the HUD; Hide undoes this from the recorded values,
 * so OnStarted has to come first. The static s_shown lets HideShown close the open one without
 * knowing which it is.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold.Collectibles;

/// <summary>Something written that hangs in the world and can be brought before the eyes: a page, a poster, a sign.</summary>
public sealed class Collectible : Component, IInputLocker, ITopWindow
{
    /// <summary>JSON of a <see cref="CollectableText"/>.</summary>
    [Authored] private TextAsset? textFile;
    [Authored] private GameEvent onShow = new();
    [Authored] private GameEvent onHide = new();

    /// <summary>In the order of the texts.</summary>
    [Authored] private List<Text?> texts = new();

    /// <summary>The one before the player's eyes.</summary>
    private static Collectible? s_shown;

    /// <summary>
    /// Empty until OnStarted has read the file, so a change of language before that leaves the
    /// labels alone.
    /// </summary>
    private List<LocalizedStringBundle> localizedTexts = new();
    /// <summary>
    /// Set by Show, so that a Hide before any Show doesn't touch the input lock.
    /// </summary>
    private bool inputFreezed;
    private Vector2 initialSize;
    private Vector3 initialScale;
    private Vector3 initialPosition;
    private Quaternion initialRotation;
    private Transform? root;

    public GameEvent OnShow => onShow;

    public GameEvent OnHide => onHide;

    /// <summary>Puts back what the player looks at; false when that is nothing.</summary>
    public static bool HideShown()
    {
        // Hide empties s_shown itself, so a second call in a row returns false.
        if (s_shown == null)
        {
            return false;
        }

        s_shown.Hide();
        return true;
    }

    public void SetTexts()
    {
        // The shorter list sets the end: with three labels and two texts, the third label keeps
        // its content.
        for (int i = 0; i < Math.Min(texts.Count, localizedTexts.Count); i++)
        {
            Text? label = texts[i];
            if (label == null)
            {
                Log.Error("Null ui text " + Entity.Name, this);
                // Skips this label only; the later ones keep their index and so their own text.
                continue;
            }

            label.Content = localizedTexts[i];
        }
    }

    public void Show()
    {
        SetTexts();
        EventManager.Instance.LockInput(this);
        inputFreezed = true;
        Canvas? canvas = FindCanvas();
        if (canvas != null)
        {
            // Detached first, so that the scale of one set below isn't multiplied by a parent's.
            Transform.SetParent(null);
            Transform.SetPose(Vector3.Zero, Quaternion.Identity);
            Transform.LocalScale = Vector3.One;
            canvas.Mode = CanvasMode.Screen;
            s_shown = this;
            WindowStack.Add(this);
            Hud.Instance!.IsVisible = false;
            Hud.Instance.ClearText();
            onShow.Raise();
        }
    }

    /// <summary>Puts it back to where it was when the level began.</summary>
    public void Hide()
    {
        // Hiding another collectible than the shown one must not make HideShown forget the shown
        // one.
        s_shown = s_shown == this ? null : s_shown;
        WindowStack.Remove(this);
        if (inputFreezed)
        {
            EventManager.Instance.UnlockInput(this);
        }

        Canvas? canvas = FindCanvas();
        if (canvas != null)
        {
            // The parent comes back before the scale, because initialScale was read relative to
            // it.
            Transform.SetParent(root.IfExists());
            canvas.Mode = CanvasMode.World;
            var rectangle = (RectTransform)Transform;
            (rectangle.Width, rectangle.Height) = (initialSize.X, initialSize.Y);
            Transform.LocalScale = initialScale;
            Transform.SetPose(initialPosition, initialRotation);
            Hud.Instance!.IsVisible = true;
            onHide.Raise();
        }
    }

    public void GoBack() => Hide();

    protected override void OnEnabled() => LocalizationManager.OnLanguageChanged.Add(SetTexts);

    protected override void OnStarted()
    {
        if (textFile == null)
        {
            Log.Error("File is not set for collectible " + Entity.Name, this);
            return;
        }

        root = Transform.Parent;
        // Strings builds a new list at each reading, so the result is kept. If Read gives null,
        // the empty list stays and the labels keep their authored content.
        localizedTexts = RecordJson.Read<CollectableText>(textFile.Text)?.Strings ?? localizedTexts;
        SetTexts();
        // Needs a RectTransform on this object; with another kind the cast throws.
        initialSize = ((RectTransform)Transform).Size;
        initialScale = Transform.LocalScale;
        (initialPosition, initialRotation) = (Transform.Position, Transform.Rotation);
    }

    protected override void OnDisabled()
    {
        LocalizationManager.OnLanguageChanged.Remove(SetTexts);
        // Leaves no lock behind when the object is switched off while it is being read.
        EventManager.Instance.UnlockInput(this);
        if (s_shown == this && Hud.Instance.IfExists() is { } hud)
        {
            hud.IsVisible = true;
        }
    }

    /// <summary>
    /// Logs a missing canvas and returns null; Show and Hide then skip the change of view.
    /// </summary>
    private Canvas? FindCanvas()
    {
        Canvas? canvas = Entity.Get<Canvas>();
        if (canvas == null)
        {
            Log.Error("No canvas on collectible " + Entity.Name, this);
        }

        return canvas;
    }
}
