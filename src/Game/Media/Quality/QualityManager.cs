using System;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold.QualityManagment;

/// <summary>
/// How much the picture may cost. The quality is one of the renderer's own presets; the graphics level is the game's, which
/// scenes follow by <see cref="QualityChangeHandler"/>. Both are chosen by the machine's memory when they are first asked for,
/// and kept from then on.
/// </summary>
public sealed class QualityManager : Component
{
    private const string graphicsQualityPrefName = "ZT_EngineQualityGraphicsLevel";
    private const string graphicsLevelPrefName = "ZT_GraphicsQualityLevel";
    private const string graphicsRenderPrefName = "ZT_GraphicsRender";
    private const string resolutionRatio = "ZT_ResolutionRatio";
    private const string decorationDrawingDistance = "ZT_DecorationDrawingDistance";
    private const float defaultDecorationDrawingDistance = 50f;

    /// <summary>Up to so many megabytes.</summary>
    private static readonly (int Limit, int Level)[] defaultGraphicsLevelByRAM =
    [
        (512, 0), (1536, 1), (2048, 2), (4096, 3), (int.MaxValue, 4),
    ];

    /// <inheritdoc cref="defaultGraphicsLevelByRAM"/>
    private static readonly (int Limit, int Level)[] defaultQualityLevelByRAM =
    [
        (512, 0), (1536, 1), (2048, 2), (int.MaxValue, 3),
    ];

    /// <summary>Up to a width in pixels.</summary>
    private static readonly (int Limit, float Ratio)[] resolutions = [(900, 0.55f), (1080, 0.65f), (int.MaxValue, 0.65f)];

    private static float thisDeviceResolution = -1f;

    public static int DefaultGraphics => GetGraphicsLevelFor(SystemInfo.MemoryInMegabytes);

    public static int DefaultQuality => GetQualityFor(SystemInfo.MemoryInMegabytes);

    public static int GraphicsLevel
    {
        get
        {
            if (!Preferences.HasKey(graphicsLevelPrefName))
            {
                Preferences.SetInt(graphicsLevelPrefName, DefaultGraphics);
                ChangeGraphicsLevel(DefaultGraphics);
            }

            return Preferences.GetInt(graphicsLevelPrefName);
        }

        set
        {
            if (value != GraphicsLevel)
            {
                Preferences.SetInt(graphicsLevelPrefName, value);
                ChangeGraphicsLevel(value);
            }
        }
    }

    public static int GraphicsQuality
    {
        get
        {
            // A preset that another version had counts as none.
            if ((uint)Preferences.GetInt(graphicsQualityPrefName, -1) >= QualityTable.Count)
            {
                Preferences.SetInt(graphicsQualityPrefName, DefaultQuality);
                QualityTable.Apply(DefaultQuality);
            }

            return Preferences.GetInt(graphicsQualityPrefName);
        }

        set
        {
            if ((uint)value >= QualityTable.Count)
            {
                Log.Error($"Wrong quality index {value}");
                return;
            }

            QualityTable.Apply(value);
            Preferences.SetInt(graphicsQualityPrefName, value);
        }
    }

    /// <summary>The share of the window's resolution that suits this device.</summary>
    public static float ThisDeviceResolution
    {
        get
        {
            if (thisDeviceResolution < 0f)
            {
                int width = World.Current.Window.Width;
                thisDeviceResolution = GetResolutionFor(width);
                Log.Info(string.Create(CultureInfo.InvariantCulture, $"Resolution {width} {thisDeviceResolution}"));
            }

            return thisDeviceResolution;
        }
    }

    public static float ResolutionRatio
    {
        get => Preferences.GetFloat(resolutionRatio, ThisDeviceResolution);
        set => Preferences.SetFloat(resolutionRatio, Math.Clamp(value, MinResoultionScaler, MaxResoulutionScaler));
    }

    public static float MinResoultionScaler => 0.2f;

    public static float MaxResoulutionScaler => 1f;

    /// <summary>Always 1, forward. What is set is only kept.</summary>
    public static int RenderPath
    {
        get => 1;
        set => Preferences.SetInt(graphicsRenderPrefName, value);
    }

    /// <summary>Only kept: cameras follow the setting of the same purpose, see <see cref="CameraSetuper"/>.</summary>
    public static float DecorationDrawingDistance
    {
        get => Preferences.GetFloat(decorationDrawingDistance, defaultDecorationDrawingDistance);
        set => Preferences.SetFloat(decorationDrawingDistance, value);
    }

    public static void ChangeGraphicsLevel(int value)
    {
        foreach (QualityChangeHandler handler in Objects.FindAll<QualityChangeHandler>())
        {
            handler.ChangeQuality(value);
        }
    }

    /// <summary>From the allowed range to 0 to 1.</summary>
    public static float GetResolutionRatio(float ratio)
    {
        return (ratio - MinResoultionScaler) / (MaxResoulutionScaler - MinResoultionScaler);
    }

    /// <summary>From 0 to 1 back to the allowed range.</summary>
    public static float InverseGetResolutionRatio(float part)
    {
        return MinResoultionScaler + (part * (MaxResoulutionScaler - MinResoultionScaler));
    }

    internal static int GetGraphicsLevelFor(int megabytes) => Find(defaultGraphicsLevelByRAM, megabytes);

    internal static int GetQualityFor(int megabytes) => Find(defaultQualityLevelByRAM, megabytes);

    internal static float GetResolutionFor(int width) => Find(resolutions, width);

    protected override void OnEnabled() => QualityTable.Apply(GraphicsQuality);

    private static T Find<T>((int Limit, T Value)[] table, int measured) => Array.Find(table, row => row.Limit >= measured).Value;
}
