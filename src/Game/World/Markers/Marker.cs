using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.Vantrel;
using R3;

namespace Emberwold;

/// <summary>
/// A sign for somebody or something, on the palmtop's map and on the compass. That of a person follows him, and hides while he is
/// an enemy who lives.
/// </summary>
public sealed class Marker : Component
{
    private const float Period = 0.1f;

    /// <summary>The map's size at which a sign is as large as authored.</summary>
    private const float UsualMapSize = 40f;

    private static readonly List<Marker> markers = new();

    /// <summary>A fixed one, which belongs to the level.</summary>
    [Authored] private bool isSceneMarker;
    [Authored] private Image? markerImage;
    [Authored] private Sprite? deadImage;
    [Authored] private MarkerType markerType;

    private TextLocalizator? localizator;
    private Canvas? markerCanvas;
    private EnablableObject? enablableObject;
    private NPC? npc;
    private Vector3 initialScale;
    private IDisposable? subscription;
    private bool isWanted = true;

    /// <summary>The kinds that are shown. It outlives the levels, but isn't saved.</summary>
    public static ReactiveProperty<MarkerType> VisibleTypes { get; } = new((MarkerType)(-1));

    /// <summary>Those that are shown at present.</summary>
    public static int MarkersCount => markers.Count;

    public bool Active => markerCanvas == null || (markerCanvas.ComponentEnabled && markerCanvas.Entity.IsActive);

    public string? LocalizedText => localizator == null ? null : (string)localizator.LocalizedString;

    public Sprite? CurrentSprite => markerImage == null ? null : markerImage.Sprite;

    private bool IsDead => npc != null && npc.Target.IfExists() is { IsAlive: false };

    public static Marker GetMarker(int index) => markers[index];

    /// <summary>Makes it the sign of a person.</summary>
    public void InitMarker(MarkerType type, NPC npc, Sprite? markerImage, Sprite? deadImage)
    {
        markerType = type;
        this.npc = npc;
        this.deadImage = deadImage;
        localizator = Entity.GetInChildren<TextLocalizator>(includeInactive: true);
        markerCanvas = Entity.GetInChildren<Canvas>(includeInactive: true);
        if (localizator != null)
        {
            localizator.LocalizedString = npc.LocalizedNameBundle;
        }

        if (this.markerImage != null)
        {
            this.markerImage.Sprite = markerImage;
        }

        UpdateState();
    }

    /// <summary>Shows or hides this mark. The player may have hidden its whole kind all the same.</summary>
    public void SetWanted(bool isWanted)
    {
        this.isWanted = isWanted;
        UpdateState();
    }

    /// <summary>For scenes that show signs only with the map.</summary>
    public void OnStateChanged(bool gpsPageState)
    {
        Entity.SetActive(gpsPageState && (enablableObject == null || enablableObject.IsVisible));
    }

    /// <summary>As large on every map, however much of the land that shows.</summary>
    internal static Vector3 ScaleForMap(Vector3 initialScale)
    {
        MapCamera? map = MapCamera.Instance;
        return map == null ? initialScale : initialScale * (map.Camera.FlatSize / UsualMapSize);
    }

    protected override void OnCreated()
    {
        initialScale = Transform.LocalScale;
        localizator = Entity.GetInChildren<TextLocalizator>(includeInactive: true);
        markerCanvas = Entity.GetInChildren<Canvas>(includeInactive: true);
        enablableObject = Entity.Get<EnablableObject>();
        subscription = VisibleTypes.Subscribe(_ => UpdateState());
    }

    protected override void OnEnabled()
    {
        markers.Add(this);
        UpdateCanvas();
        StartRoutine(KeepCanvas());
    }

    protected override void OnDisabled() => markers.Remove(this);

    protected override void OnRemoved() => subscription?.Dispose();

    protected override void OnLate()
    {
        Transform.LocalScale = ScaleForMap(initialScale);
        if (isSceneMarker)
        {
            return;
        }

        if (npc == null)
        {
            Objects.Destroy(Entity);
            return;
        }

        Transform.Position = npc.Transform.Position;
        if (IsDead && markerImage != null)
        {
            markerImage.Sprite = deadImage;
        }
    }

    private void UpdateState() => Entity.SetActive(isWanted && (VisibleTypes.Value & markerType) != 0);

    private IEnumerator<Wait> KeepCanvas()
    {
        // So that not all marks look in the same frame.
        yield return Wait.RealSeconds(Chance.Effects.Share);
        while (true)
        {
            UpdateCanvas();
            yield return Wait.Seconds(Period);
        }
    }

    private void UpdateCanvas()
    {
        TargetScript? player = Player.Instance.IfExists()?.TargetScript;
        if (isSceneMarker || markerCanvas == null || player == null)
        {
            return;
        }

        bool isFriend = npc != null && npc.Target.IfExists() is { } target && !TargetScript.IsEnemies(player, target);
        markerCanvas.ComponentEnabled = IsDead || (isFriend && npc!.Entity.IsActive);
    }
}
