using System;

namespace Emberwold.Engine;

/// <summary>
/// What the shader "Gauge" does to an image: it is as wide as "_FillAmount" less 0.05, and has the material's "_Color", below
/// the share "_Low" its "_LowColor", below "_Danger" its "_DangerColor".
/// </summary>
internal static class GaugeFill
{
    public const string Shader = "Gauge";
    private const float Margin = 0.05f;

    public static float GetAmount(Material material) => Math.Clamp(material.GetFloat("_FillAmount") - Margin, 0f, 1f);

    public static Color GetColor(Material material)
    {
        float amount = GetAmount(material);
        return material.GetColor(
            amount < material.GetFloat("_Danger") ? "_DangerColor" : amount < material.GetFloat("_Low") ? "_LowColor" : Material.MainColor);
    }
}
