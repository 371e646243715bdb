using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// What a worn detector lets one hear and see: a sound that is louder the stronger the zones are and higher the nearer the one
/// ahead is, and a shimmer where the view meets it. Near an ember the sound is another one.
/// </summary>
public sealed class DetectorController : Component
{
    /// <summary>A wall shields a zone unless it stands behind this share of the way to its middle.</summary>
    private const float ShieldedShare = 0.8f;

    /// <summary>Stands in the world; its material has "_Refraction" and "_TintColor".</summary>
    [Authored] private Entity? marker;
    [Authored] private Curve distortionOverDistance = Curve.Linear(0f, 1f, 15f, 0f);
    [Authored] private Curve alphaOverDistance = Curve.Linear(0f, 1f, 15f, 0f);
    [Authored] private Curve pitchOverDistance = Curve.Linear(0f, 2f, 15f, 1f);
    [Authored] private AudioSource? source;
    [Authored] private AudioClip? defaultClip;
    [Authored] private AudioClip? artefactClip;

    /// <summary>Metres from the eye to the marker at least.</summary>
    [Authored] private float minDistance = 2f;
    [Authored] private float resetSpeed = 5f;

    private ZoneDetector[] detectors = [];
    private Material? look;

    /// <summary>The value that means that nothing is in reach.</summary>
    private float disabledPosition;
    private float targetDistance;
    private bool mute;

    /// <summary>
    /// Looks for the nearest zone ahead, and remembers of each that it meets whether a wall shields it.
    /// </summary>
    public bool UpdateDetector(ZoneDetector detector, out float distance)
    {
        FPCamera eyes = Player.Instance!.FPCamera;
        Vector3 from = eyes.Transform.Position, way = eyes.Forward;
        float reach = detector.CastDistance;
        bool isFound = false;
        int count = detector.CollidersCount;
        for (int i = 0; i < count; i++)
        {
            Collider collider = detector.GetCollider(i);
            DamageZone? zone = collider.Entity.Get<DamageZone>();
            if (zone == null)
            {
                continue;
            }

            if (zone.PlayerList.Count > 0)
            {
                detector.SetActive(collider); // no look meets it from within, and nothing shields who stands there
                continue;
            }

            if (!collider.RayCast(from, way, reach, out CastHit hit))
            {
                continue;
            }

            if (IsShielded(collider, from, detector.BlockingMask))
            {
                detector.SetInactive(collider);
                continue;
            }

            detector.SetActive(collider);
            reach = hit.Distance;
            isFound = true;
        }

        distance = isFound ? reach : 0f;
        return isFound;
    }

    protected override void OnEnabled() => UpdateManager.RegisterLateUpdateHandler(UpdateHandler);

    protected override void OnStarted()
    {
        EventManager.Instance.OnBeforeSceneChanged += Hide;
        EventManager.Instance.OnSceneChanged += ShowAgain;
        EventManager.Instance.OnPlayerDie += Silence;
        disabledPosition = targetDistance = MathF.Max(distortionOverDistance.Keys[^1].Time, alphaOverDistance.Keys[^1].Time);
        detectors = [.. Entity.GetAllInChildren<ZoneDetector>()];
        look = marker.IfExists()?.Get<Renderer>().IfExists()?.GetOwnMaterial();
        if (GlobalMapController.IsGlobalMapLevel)
        {
            Entity.SetActive(false);
        }
    }

    /// <summary>Hidden it goes on: others may switch it off and on between levels.</summary>
    protected override void OnRemoved()
    {
        UpdateManager.UnregisterLateUpdateHandler(UpdateHandler);
        EventManager.Instance.OnBeforeSceneChanged -= Hide;
        EventManager.Instance.OnSceneChanged -= ShowAgain;
        EventManager.Instance.OnPlayerDie -= Silence;
    }

    /// <summary>Whether a wall shields the zone from the detector. The ground at the player's feet doesn't.</summary>
    private static bool IsShielded(Collider zone, Vector3 eyes, LayerMask walls)
    {
        Bounds reach = zone.Bounds;
        Vector3 middle = zone.Transform.Position with { Y = Math.Clamp(eyes.Y, reach.Min.Y, reach.Max.Y) };
        float distance = Vector3.Distance(eyes, middle);
        return distance > 0f && Physics.RayCast(eyes, (middle - eyes) / distance, ShieldedShare * distance, out _, walls);
    }

    private void Hide(Transfer transfer) => Entity.SetActive(false);

    private void ShowAgain(Transfer transfer) => Entity.SetActive(!GlobalMapController.IsGlobalMapLevel);

    private void Silence(Player player) => mute = true;

    private void UpdateHandler()
    {
        if (look != null)
        {
            look.SetFloat("_Refraction", distortionOverDistance.Evaluate(targetDistance));
            Color tint = look.GetColor("_TintColor");
            look.SetColor("_TintColor", tint with { A = Math.Clamp(alphaOverDistance.Evaluate(targetDistance), 0f, 1f) });
        }

        ZoneDetector? chosen = ChooseDetector();
        if (chosen == null)
        {
            SetVolume(0f);
            Ease(disabledPosition);
            return;
        }

        ChooseClip(chosen);
        foreach (ZoneDetector detector in detectors)
        {
            if (detector == null)
            {
                continue;
            }

            bool isFound = UpdateDetector(detector, out float distance);
            if (detector == chosen)
            {
                Follow(isFound ? distance : null);
            }
        }

        SetVolume(mute ? 0f : Math.Clamp(chosen.Level, 0f, 1f));
    }

    /// <summary>The one with the highest level of those that have anything in reach.</summary>
    private ZoneDetector? ChooseDetector()
    {
        ZoneDetector? chosen = null;
        foreach (ZoneDetector detector in detectors)
        {
            if (detector != null && detector.CollidersCount > 0 && (chosen == null || detector.Level > chosen.Level))
            {
                chosen = detector;
            }
        }

        return chosen;
    }

    private void ChooseClip(ZoneDetector chosen)
    {
        AudioClip? clip = chosen.HasArtefactZones && artefactClip != null ? artefactClip : defaultClip;
        if (source != null && source.Clip != clip)
        {
            source.Clip = clip;
            source.Play();
        }
    }

    private void Follow(float? distance)
    {
        Ease(distance ?? disabledPosition);
        if (distance is not { } metres)
        {
            return;
        }

        if (source != null)
        {
            source.Pitch = pitchOverDistance.Evaluate(metres);
        }

        if (marker != null)
        {
            FPCamera eyes = Player.Instance!.FPCamera;
            marker.Transform.Position = eyes.Transform.Position + (eyes.Forward * MathF.Max(minDistance, metres));
            marker.Transform.LookAt(eyes.Transform.Position);
        }
    }

    private void Ease(float distance)
    {
        targetDistance = float.Lerp(targetDistance, distance, Math.Clamp(Time.Frame * resetSpeed, 0f, 1f));
    }

    private void SetVolume(float volume)
    {
        if (source != null)
        {
            source.Volume = volume;
        }
    }
}
