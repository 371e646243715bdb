using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The events of a character that is seen through his own eyes: also those of his camera, his input and the HUD.
/// </summary>
public class FPPlayerEventHandler : PlayerEventHandler
{
    public Action<DamageInfo>? HUDFlashDamage;
    public Action<float>? HUDUpdateHpPercent;
    public Func<float>? GetPlayerHpPercent;

    /// <summary>What the look moves in this frame.</summary>
    public zt_Value<Vector2> InputSmoothLook = null!;
    public zt_Value<Vector2> InputRawLook = null!;
    public zt_Message<string, bool> InputGetButton = null!;
    public zt_Message<string, bool> InputGetButtonUp = null!;
    public zt_Message<string, bool> InputGetButtonDown = null!;
    public zt_Value<bool> InputAllowGameplay = null!;
    public zt_Value<bool> Pause = null!;

    public zt_Value<Vector3> CameraLookDirection = null!;
    public zt_Message CameraToggle3rdPerson = null!;
    public zt_Message<float> CameraGroundStomp = null!;
    public zt_Message<float> CameraBombShake = null!;
    public zt_Value<Vector3> CameraEarthQuakeForce = null!;
    public zt_Activity<Vector3> CameraEarthQuake = null!;

    // Nobody answers or raises these, either.
    public zt_Message<DamageInfo> HUDDamageFlash = null!;
    public zt_Message<string> HUDText = null!;
    public zt_Value<Texture> Crosshair = null!;
    public zt_Value<Texture> CurrentAmmoIcon = null!;
    public zt_Value<string> CurrentWeaponClipType = null!;
    public zt_Attempt<object> AddAmmo = null!;
    public zt_Attempt RemoveClip = null!;
}
