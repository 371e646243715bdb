/*
 * Carries the player's state across saves, level changes and death. Save writes flag, money,
 * health and breath under fixed keys and hands his place to SceneLoadManager as a spawn point;
 * Load reads back the values only, since the place arrives through UpdateTransform when the scene
 * has changed. Load runs once at the start and again at the end of Reborn, which first clears what
 * death left behind. FollowSettings ties the look speeds to the stored options.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class Player
{
    [GivesName("option")] private const string LookSetting = "sensetivity";
    [GivesName("option")] private const string ZoomSetting = "zoomsensivity";
    [GivesName("option")] private const string GyroscopeSetting = "gyroscopesensivity";

    /// <summary>
    /// Save and Load meet only through these strings, so a changed spelling no longer finds what an
    /// existing save holds.
    /// </summary>
    private const string FailedKey = "the game has been failed";
    private const string MoneyKey = "playermoney";
    private const string HealthKey = "hp";
    private const string EnergyKey = "energy";
    private const string ConsumingKey = "energyratio";

    public void FailGame() => isGameFailed = true;

    public void Save()
    {
        PlayerSaveManager.AddSave(FailedKey, isGameFailed);
        PlayerSaveManager.AddSave(MoneyKey, money);
        PlayerSaveManager.AddSave(HealthKey, DamageHandler.CurrentHealth);
        PlayerSaveManager.AddSave(EnergyKey, energyHandler.Energy);
        PlayerSaveManager.AddSave(ConsumingKey, energyHandler.ConsumingRatio);

        // On the world map the walker stands for the player.
        GlobalMapCharacter? walker = GlobalMapController.IsGlobalMapLevel ? Objects.FindFirst<GlobalMapCharacter>() : null;
        Vector3 position = walker == null ? Transform.Position : walker.Transform.Position;
        // The camera's rotation, not the body's, so that looking up or down is kept as well.
        Quaternion rotation = walker == null ? FPCamera.Transform.Rotation : walker.Transform.Rotation;
        var scene = new SceneReference(Entity.World.Scenes.Active.Path);
        SceneLoadManager.Instance.SaveSpawnPoint(new Transfer(scene, position, rotation));
    }

    public void Load()
    {
        // An energizer's pending end would otherwise take 4 from GrowthSpeed in the middle of the
        // loaded game.
        CancelCalls(nameof(DisableEnergyKit));
        if (PlayerSaveManager.HasKey(FailedKey))
        {
            isGameFailed = PlayerSaveManager.LoadSave<bool>(FailedKey);
        }

        // A save that was made while he died would bring back somebody whom nothing can hurt any more.
        if (PlayerSaveManager.LoadSave<float>(HealthKey) is > 0f and var health)
        {
            // Capped at the present maximum: a saved 120 with a maximum of 100 gives 100.
            DamageHandler.SetCurrentHealth(MathF.Min(health, DamageHandler.MaxHealth));
        }

        if (PlayerSaveManager.HasKey(EnergyKey))
        {
            energyHandler.Energy = PlayerSaveManager.LoadSave<float>(EnergyKey);
            // Needs no check of its own, as Save writes it together with the breath.
            energyHandler.ConsumingRatio = PlayerSaveManager.LoadSave<float>(ConsumingKey);
        }

        // Fractions are cut off, 12.9 to 12. Without a saved sum he gets what he had when
        // OnEnabled last ran.
        money = (int)(PlayerSaveManager.HasKey(MoneyKey) ? PlayerSaveManager.LoadSave<double>(MoneyKey) : defaultMoneyAmount);
    }

    /// <summary>Arrives in a level.</summary>
    public void UpdateTransform(Transfer point)
    {
        // Comes first, because CanStandHere has to judge the new place; where it is too low, he
        // arrives crouching.
        FPController.SetPosition(point.Position);
        if (!FPController.CanStandHere)
        {
            FPPlayer.Crouch.Start();
        }

        Vector3 angles = Angles.FromRotation(point.Rotation);
        FPCamera.SetRotation(new Vector2(angles.X, angles.Y));
        EventManager.Instance.SendOnPlayerMovedToStartPlace();
    }

    /// <summary>
    /// A save was loaded from inside the game, perhaps after the player's death. Its state takes the place of that.
    /// </summary>
    public void Reborn()
    {
        LeaveWeapons();
        FPPlayer.Pause.Set(false);
        CanZoom = true;
        FPPlayer.Dead.Stop();
        FPCamera.ResetState();
        FPPlayer.RefreshActivityStates(); // he may be crouching
        DamageHandler.NewSpawn();
        weightHandler.SetState(WeightHandler.STATE.None); // until the backpack is weighed again
        energyHandler.ResetEnergy();
        FPPlayer.Stop.Send();
        if (m_input != null)
        {
            // PlayerFreeze withholds input from the dead, so it has to be granted anew here,
            // unless a window still holds it.
            m_input.m_AllowGameplayInput = !EventManager.Instance.IsInputFreezed;
        }

        weaponHolder.IfExists()?.Retrive();
        // Follows the resets, so that saved values have the last word over theirs.
        Load();
        EventManager.Instance.SendOnReborn();
    }

    private void OnDead()
    {
        FPPlayer.Binoculars.Stop();
        if (FPPlayer.Zoom.Active)
        {
            FPPlayer.Zoom.Stop();
        }

        EventManager.Instance.PlayerDie(this);
        LeaveWeapons();
    }

    /// <summary>The look settings hold at once and after every change.</summary>
    private void FollowSettings()
    {
        if (m_input == null)
        {
            return;
        }

        SettingsController settings = SettingsController.Instance;
        // The present speed, taken from the input in OnCreated, is passed along with the option's
        // name.
        settings.GetSetting(LookSetting, MouseLookSensivity).SubscribeAndUpdate(SetSensetivity);
        settings.GetSetting(ZoomSetting, ZoomSensivity).SubscribeAndUpdate(SetZommSensetivity);
        settings.GetSetting(GyroscopeSetting, 1f).SubscribeAndUpdate(SetGyroSensetivity);
    }
}
