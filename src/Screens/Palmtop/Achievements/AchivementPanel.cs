/*
 * Fills one row of the achievements list from an AchivementData. The page calls Init, which keeps
 * the data and goes on to InitWithData; there the type of the database variable decides between
 * the bars and the tick, and the texts follow. Values are read once per call, so the row follows a
 * later change only when InitWithData runs again.
 */
using System;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>
/// One row of the <see cref="AchivementsPage"/>. A number is a bar, which grows to the other side below zero; a yes or no is a
/// tick.
/// </summary>
public sealed class AchivementPanel : Component
{
    [Authored] private Slider positiveSlider = null!;
    [Authored] private Image? positiveGraphics;
    [Authored] private Slider negativeSlider = null!;
    [Authored] private Toggle toggle = null!;
    [Authored] private Image? negativeGraphics;
    [Authored] private Image? icon;
    [Authored] private AchivementData? data;
    [Authored] private TextLocalizator? achivementName;
    [Authored] private TextLocalizator? description;

    /// <summary>All that is shown, which is dim until it is achieved.</summary>
    [Authored] private CanvasGroup? view;
    [Authored] private float dimAlpha = 0.5f;

    public void Init(AchivementData data)
    {
        this.data = data;
        InitWithData();
    }

    public void InitWithData()
    {
        if (data == null)
        {
            return;
        }

        if (icon != null && data.Icon != null)
        {
            icon.Sprite = data.Icon;
        }

        // Only a bool that is false hides the row: with no variable, or one of another type, it
        // stays. Nothing here turns the row on again, so whoever fills it anew must do that first.
        if (data.IsVisible?.Variable is BoolDatabaseVariable { value: false })
        {
            Entity.SetActive(false);
            return;
        }

        WorldMachineDatabaseVariable? value = data.Value?.Variable;
        // With a variable of neither type, or none, all three controls are hidden and the
        // brightness stays as it was.
        positiveSlider.Entity.SetActive(value is IntegerDatabaseVariable);
        negativeSlider.Entity.SetActive(value is IntegerDatabaseVariable && data.Min < 0);
        toggle.Entity.SetActive(value is BoolDatabaseVariable);
        if (value is IntegerDatabaseVariable number)
        {
            ShowNumber(number.value, data.Min, data.Max);
            Dim(number.value < data.Max);
        }
        else if (value is BoolDatabaseVariable flag)
        {
            toggle.IsOn = flag.value;
            Dim(!flag.value);
        }

        Write(achivementName, data.AchivementName);
        Write(description, data.AchivementDescription);
    }

    private static void Write(TextLocalizator? text, LocalizedStringBundle content)
    {
        if (text != null)
        {
            text.LocalizedString = content;
        }
    }

    private static void Show(Slider slider, int from, int to, int value)
    {
        slider.Min = from;
        slider.Max = to;
        slider.Value = value;
    }

    private void Dim(bool isDim)
    {
        if (view != null)
        {
            view.Alpha = isDim ? dimAlpha : 1f;
        }
    }

    private void ShowNumber(int value, int min, int max)
    {
        // With min -50, max 100 and value -20, the positive bar runs from 0 to 100, and the
        // negative one from 0 to 50, standing at 20.
        Show(positiveSlider, Math.Max(0, min), max, value);
        Show(negativeSlider, 0, Math.Abs(min), Math.Max(0, -value));
        // The same numbers take the colour at (-20 + 50) / 150 = 0.2. Where max isn't above min, 1
        // is used, which avoids a division by zero.
        Color color = data!.ColorOverValue.Evaluate(max > min ? (value - min) / (float)(max - min) : 1f);
        if (positiveGraphics != null)
        {
            positiveGraphics.Color = color;
        }

        if (negativeGraphics != null)
        {
            negativeGraphics.Color = color;
        }
    }
}
