using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Air that hurts, most in its middle: what burns, poisons, irradiates or presses on the mind round an ember. A larger volume
/// round it warns the player's <see cref="ZonesEffectController"/>, and detectors read its kind and power.
/// </summary>
public sealed class DamageZone : PlayerVolume
{
    [Authored] private GameEvent onHasPlayers = new();
    [Authored] private GameEvent onNoPlayers = new();
    [Authored] private GameEvent onDamage = new();

    /// <summary>The strength in a ball, from its middle (0) to its surface (1).</summary>
    [Authored] private Curve scalerOverRadius = Curve.EaseInOut(0f, 1f, 1f, 0f);

    /// <summary>The strength in a box along its own axes, from side to side (−1 to 1). Its height doesn't count.</summary>
    [Authored] private Curve scalerOverForward = new(new(-1f, 0f, 0f, 0f), new(0f, 1f, 0f, 0f), new(1f, 0f, 0f, 0f));
    [Authored] private Curve scalerOverRight = new(new(-1f, 0f, 0f, 0f), new(0f, 1f, 0f, 0f), new(1f, 0f, 0f, 0f));

    /// <summary>The strength by the seconds that one has stayed. As long as it is below 0 nothing hurts yet.</summary>
    [Authored] private Curve scalerOverStay = Curve.Constant(1f);
    [Authored] private bool hasArtefact;

    /// <summary>Dose or poison a second in the middle, and what a detector shows.</summary>
    [Authored] private float power = 1f;

    /// <summary>Metres by which the volume that warns is larger.</summary>
    [Authored] private float extents = 1.5f;

    /// <summary>Seconds between two blows.</summary>
    [Authored] private float injuryTime = 1f;

    /// <summary>Health a second in the middle.</summary>
    [Authored] private float damage = 1f;

    /// <summary>Heard at a blow, but never over itself.</summary>
    [Authored] private AudioSource? damageAudioSource;
    [Authored] private DamageInfo.DamageType damageType;

    private float stay;
    private double nextAudioPlayTime;
    private Collider? zoneCollider;

    public bool HasArtefact => hasArtefact;

    public float Value => power;

    public DamageInfo.DamageType DamageType => damageType;

    public Collider? ZoneCollider => zoneCollider == null ? zoneCollider = Entity.Get<Collider>() : zoneCollider;

    /// <summary>While a level loads nobody is hurt.</summary>
    protected override bool IsReady => !SceneLoadManager.Instance.LevelLoading;

    protected override Wait Pause => Wait.Seconds(injuryTime);

    /// <summary>How strong the zone is at a place, usually from 0 to 1.</summary>
    public float GetScaler(Vector3 position)
    {
        Vector3 way = Transform.Position - position, scale = Transform.LocalScale;
        switch (ZoneCollider.IfExists())
        {
            case SphereCollider ball:
                return scalerOverRadius.Evaluate(way.Length() / (ball.Radius * scale.X));
            case BoxCollider box:
                float right = 2f * Vector3.Dot(way, Transform.Right) / (box.Size.X * scale.X);
                float forward = 2f * Vector3.Dot(way, Transform.Forward) / (box.Size.Z * scale.Z);
                return scalerOverRight.Evaluate(right) * scalerOverForward.Evaluate(forward);
            default:
                return 0f;
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        var surroundings = new Entity("Effect zone", Entity) { Layer = Entity.Layer };
        surroundings.Add<RigidBody>().IsKinematic = true;
        surroundings.Add<DamageZoneEffectVolume>().Init(this);
        Vector3 scale = Transform.LocalScale;
        switch (ZoneCollider.IfExists())
        {
            case SphereCollider ball:
                var wider = surroundings.Add<SphereCollider>();
                (wider.Center, wider.Radius, wider.IsTrigger) = (ball.Center, ball.Radius + (extents / scale.X), true);
                break;
            case BoxCollider box:
                var larger = surroundings.Add<BoxCollider>();
                (larger.Center, larger.Size, larger.IsTrigger) = (box.Center, box.Size + (new Vector3(extents) / scale), true);
                break;
        }
    }

    protected override void OnEntered(Player player)
    {
        stay = 0f;
        if (damageType == DamageInfo.DamageType.Radiation)
        {
            player.RadiationHandler.OnEnterRadiationField();
        }

        onHasPlayers.Raise();
    }

    protected override void OnLeft(Player player)
    {
        if (PlayerList.Count == 0)
        {
            onNoPlayers.Raise();
        }

        base.OnLeft(player);
    }

    protected override void OnLost(Player player)
    {
        if (damageType == DamageInfo.DamageType.Radiation)
        {
            player.RadiationHandler.OnExitRadiationField();
        }
    }

    protected override void Affect(Player player)
    {
        stay += injuryTime;
        float strength = GetScaler(player.Transform.Position), share = scalerOverStay.Evaluate(stay);
        if (strength < 0f || share < 0f)
        {
            return;
        }

        strength *= share;
        float dose = strength * power * injuryTime;
        if (damageType == DamageInfo.DamageType.Chemical)
        {
            player.ToxicityHandler.AddToxicity(dose);
        }
        else if (damageType == DamageInfo.DamageType.Radiation)
        {
            player.RadiationHandler.Irradiate(dose);
        }

        player.DamageHandler.Damage(new DamageInfo(strength * damage * injuryTime, null, damageType));
        if (damageAudioSource != null && damageAudioSource.Clip.IfExists() is { } clip && Time.Now >= nextAudioPlayTime)
        {
            nextAudioPlayTime = Time.Now + clip.Length;
            damageAudioSource.PlayOnce(clip);
        }

        onDamage.Raise();
    }
}
