using System;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Shows the level of a worn detector as a number that never stands still.</summary>
public sealed class DetectorText : Component, IOnSpecialItemCreateHandler
{
    private const int MostTenths = 2000;

    /// <summary>It changes in nearly every frame, so each text is made once.</summary>
    private static readonly string?[] numbers = new string?[MostTenths];

    /// <summary>The number moves on when a share drawn in each frame is above this.</summary>
    [Authored] private float randomnessChance = 0.8f;

    /// <summary>How wide it strays.</summary>
    [Authored] private float fluctuation = 5f;

    /// <summary>The share of the remaining way to the level that it makes in a second.</summary>
    [Authored] private float valueChangeSpeed = 10f;
    [Authored] private DamageInfo.DamageType listeningType = DamageInfo.DamageType.Radiation;

    private ZoneDetector? currentDetector;
    private float currentValue;
    private float currentRandom;
    private float displayValue;
    private int shown = -1;
    private Text? text;

    public void OnItemCreated(SpecialItemHolder holder)
    {
        foreach (ZoneDetector detector in holder.CurrentItem!.GetAllInChildren<ZoneDetector>())
        {
            if (detector.SearchingType == listeningType)
            {
                currentDetector.IfExists()?.OnLevelChanged.Remove(OnValueChanged);
                currentDetector = detector;
                detector.OnLevelChanged.Add(OnValueChanged);
            }
        }
    }

    public void OnValueChanged(float value) => currentValue = value;

    protected override void OnCreated() => text = Entity.Get<Text>();

    protected override void OnEnabled() => currentValue = 0f;

    protected override void OnRemoved() => currentDetector.IfExists()?.OnLevelChanged.Remove(OnValueChanged);

    protected override void OnFrame()
    {
        if (Time.Frame <= 0f)
        {
            return;
        }

        displayValue = float.Lerp(displayValue, currentValue, Math.Clamp(valueChangeSpeed * Time.Frame, 0f, 1f));
        if (Chance.Effects.Share > randomnessChance)
        {
            currentRandom = Chance.Effects.Between(fluctuation * -0.5f, fluctuation * 0.5f);
        }

        displayValue = MathF.Max(displayValue + currentRandom, 0f);
        int tenths = Math.Min((int)MathF.Round(displayValue * 10f), MostTenths - 1);
        if (text != null && tenths != shown)
        {
            shown = tenths;
            text.Content = numbers[tenths] ??= (tenths / 10f).ToString("0.0", CultureInfo.InvariantCulture);
        }
    }
}
