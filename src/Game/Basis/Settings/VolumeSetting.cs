using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Moves faders of the mix with a slider, whose value somebody else has to keep.</summary>
public sealed class VolumeSetting : Component
{
    /// <summary>Under these names the sliders are kept. Nobody else follows them.</summary>
    [GivesName("option")] public const string EffectsSetting = "effects volume";
    [GivesName("option")] public const string MusicSetting = "music volume";
    [GivesName("option")] public const string InterfaceSetting = "interface volume";

    private const float Silence = -144f;

    [Authored] private AudioMixer? mixer;

    /// <summary>The names by which the mixer exposes the faders.</summary>
    [Authored, UsesName("fader")] private List<string> parametersToUpdate = new();
    [Authored] private Slider? slider;

    public static float LinearToDecibel(float linear) => linear == 0f ? Silence : 20f * MathF.Log10(linear);

    public void UpdateValue(float value)
    {
        foreach (string parameter in parametersToUpdate)
        {
            mixer.IfExists()?.SetParameter(parameter, LinearToDecibel(value));
        }
    }

    protected override void OnStarted()
    {
        if (slider != null)
        {
            UpdateValue(slider.Value);
            slider.onChanged.Add(UpdateValue);
        }
    }
}
