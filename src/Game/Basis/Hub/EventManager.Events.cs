using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// What the hub carries. Handlers of an <c>event</c> are added and taken back, and the method below it raises it; a plain
/// field may also be overwritten and invoked by others.
/// </summary>
public sealed partial class EventManager
{
    public delegate void ItemAction(BaseItem item);

    public delegate void ItemActionBool(BaseItem item, bool enable);

    public delegate ItemHolder? GetItemHolder();

    /// <summary>Every living holder of items; each answers with itself once it has been loaded.</summary>
    public GetItemHolder? GetBox;

    /// <summary>A loose item is taken or goes with its level.</summary>
    public Action<InteractionObject>? OnDestroyPickUpItem;

    /// <summary>What the player looks at and may use, or none.</summary>
    public Func<InteractionObject?>? GetLookItem;

    /// <summary>The same, told at the end of every frame.</summary>
    public Action<InteractionObject?>? OnGetInteractionObject;

    /// <summary>A weapon of the player fires, from there along the forward axis.</summary>
    public Action<Bullet, Transform>? OnFireBullet;

    /// <summary>What entered the view field of a character, and that field.</summary>
    public Action<Collider, Collider>? OnViewFieldEnter;
    public Action<Collider, Collider>? OnViewFieldExit;

    /// <summary>The menu of actions of an item opened (true) or closed.</summary>
    public Action<bool>? OnPropertiesPopupStateChanged;

    public void SendOnPropertiesPopupStateChanged(bool state) => OnPropertiesPopupStateChanged?.Invoke(state);

    /// <summary>The player is to read a line, which fades by itself.</summary>
    public event Action<string>? OnNotice;

    public void ShowNotice(string text) => OnNotice?.Invoke(text);

    /// <summary>The options open (true) or close during the game.</summary>
    public event Action<bool>? OnOpenOptionsMenu;

    public void SendOpenOptionsMenu(bool isOpen) => OnOpenOptionsMenu?.Invoke(isOpen);

    /// <summary>The inventory may be opened, or not.</summary>
    public Action<bool>? OnInventoryAccessStateChanged;

    public void SendInventoryAccessStateChanged(bool newState) => OnInventoryAccessStateChanged?.Invoke(newState);

    public event Action<bool>? OnChangeLogPanelWindowState;

    public void ChangeLogPanelWindowState(bool state) => OnChangeLogPanelWindowState?.Invoke(state);

    public event Action? OnSleepStart;

    public void SendStartSleep() => OnSleepStart?.Invoke();

    /// <summary>The sleep panel closed and has released the input.</summary>
    public event Action? OnSleepEnd;

    public void SendEndSleep() => OnSleepEnd?.Invoke();

    /// <summary>The player leaves for the main menu.</summary>
    public event Action? OnGameExit;

    public void SendOnGameExit() => OnGameExit?.Invoke();

    /// <summary>The player has emptied the open container by one press.</summary>
    public event Action? OnTakeAll;

    public void OnTakeAllEvent() => OnTakeAll?.Invoke();

    /// <summary>The inspector that turns an item in the hand is shown or hidden.</summary>
    public event Action<bool>? OnPreviewStateChanged;

    public void SendPreviewStateChanged(bool state) => OnPreviewStateChanged?.Invoke(state);

    /// <summary>A view that covers the whole screen opened (true) or closed.</summary>
    public event Action<bool>? OnSetCameraRenderingState;

    public void SetCameraRenderingState(bool state) => OnSetCameraRenderingState?.Invoke(state);

    /// <summary>The loaded rounds of the weapon in hand, before and after.</summary>
    public Action<int, int>? OnAmmoChanged;

    public void SendOnAmmoChanged(int current, int newValue) => OnAmmoChanged?.Invoke(current, newValue);

    public Action<bool>? OnTopPanelStateChanged;

    public void SendTopPanelStateChanged(bool state) => OnTopPanelStateChanged?.Invoke(state);

    public Action<bool>? OnZoomAllowmentStateChanged;

    public void SendZoomAllowmentStateChanged(bool newState) => OnZoomAllowmentStateChanged?.Invoke(newState);

    public Action? OnEnterToGlobalMap;

    public void SendEnterToGlobalMap() => OnEnterToGlobalMap?.Invoke();

    public Action? OnExitFromGlobalMap;

    public void SendExitFromGlobalMap() => OnExitFromGlobalMap?.Invoke();

    public Action? OnConversationTrade;

    public void ConversationTrade() => OnConversationTrade?.Invoke();

    public Action? OnStartConversation;

    public void SendStartConversation() => OnStartConversation?.Invoke();

    public Action? OnStopConversation;

    public void SendStopConversation() => OnStopConversation?.Invoke();

    public event Action? OnReborn;

    public void SendOnReborn() => OnReborn?.Invoke();

    /// <summary>The player is to see what this one sells.</summary>
    public event Action<NPC>? OnOpenShop;

    public void OpenShop(NPC npc) => OnOpenShop?.Invoke(npc);

    public event Action? OnCloseShop;

    public void CloseShop() => OnCloseShop?.Invoke();

    /// <summary>The weapon controls are hidden (true) or back.</summary>
    public event Action<bool>? OnHideWeapon;

    public void HideWeapon(bool state) => OnHideWeapon?.Invoke(state);

    public event Action<Player>? OnPlayerDie;

    public void PlayerDie(Player player) => OnPlayerDie?.Invoke(player);

    /// <summary>The first locker took the input, or the last one released it.</summary>
    public event Action<bool>? OnFreezeInput;

    public event Action<bool>? OnWeaponZoom;

    public void WeaponZoom(bool enable) => OnWeaponZoom?.Invoke(enable);

    /// <summary>All that the player carries.</summary>
    public event Action<float>? OnUpdatePlayerItemsWeight;

    public void UpdatePlayerItemsWeight(float n_weight) => OnUpdatePlayerItemsWeight?.Invoke(n_weight);

    public event Action? OnGameSaved;

    public void GameSaved() => OnGameSaved?.Invoke();

    public event Action<bool>? OnLevelSplashScreenStateChanged;

    public void SendLevelSplashScreenStateChanged(bool state) => OnLevelSplashScreenStateChanged?.Invoke(state);

    /// <summary>See <see cref="SaveGame"/>.</summary>
    public event Action? OnSaveGame;

    public event Action? onPlayerMovedToStartPlace;

    public void SendOnPlayerMovedToStartPlace() => onPlayerMovedToStartPlace?.Invoke();

    /// <summary>The level of the target is about to be loaded.</summary>
    public event Action<Transfer>? OnBeforeSceneChanged;

    public void BeforeSceneChanged(Transfer point) => OnBeforeSceneChanged?.Invoke(point);

    /// <summary>The level of the target stands, with its pickups.</summary>
    public event Action<Transfer>? OnSceneChanged;

    public void SceneChanged(Transfer point) => OnSceneChanged?.Invoke(point);

    /// <summary>A save is about to be loaded from inside the game.</summary>
    public event Action? OnLevelReloadStart;

    /// <summary>The picture that the next loading screen shows, or none.</summary>
    public event Action<Texture?>? OnSetLoadingScreen;

    public void SendOnSetLoadingScreen(Texture? picture) => OnSetLoadingScreen?.Invoke(picture);

    /// <summary>The level stands and input is free again. May come twice for one load.</summary>
    public event Action? OnLoadFinalStage;

    public void LoadFinalStage() => OnLoadFinalStage?.Invoke();

    /// <summary>The game ended because a level couldn't be loaded, and the menu is back.</summary>
    public event Action? OnLoadingFailed;

    public void TellLoadingFailed() => OnLoadingFailed?.Invoke();

    public event Action? OnStartGameLoading;

    public void StartGameLoading() => OnStartGameLoading?.Invoke();

    /// <summary>Characters may begin to live. May come twice for one load.</summary>
    public event Action? OnStartAI;

    public void StartAI() => OnStartAI?.Invoke();

    /// <summary>See <see cref="LoadGame"/>.</summary>
    public event Action? OnLoadGame;

    public event Action? OnLevelReloadEnd;

    public void LevelReloadEnd() => OnLevelReloadEnd?.Invoke();

    /// <summary>+1 or −1.</summary>
    public event Action<int>? OnUpdateZoom;

    public void UpdateZoom(int step) => OnUpdateZoom?.Invoke(step);

    /// <summary>A weapon is in hand now.</summary>
    public event Action<Weapon>? onWeaponWeared;

    public void WearWeapon(Weapon weapon) => onWeaponWeared?.Invoke(weapon);

    /// <summary>The HUD is to show this weapon or none, and whether it is in hand or put away.</summary>
    public event Action<Weapon?, bool>? OnShowWeapon;

    public void ShowWeapon(Weapon? weapon, bool isInHand) => OnShowWeapon?.Invoke(weapon, isInHand);

    /// <summary>A weapon was taken off.</summary>
    public event Action<Weapon>? onWeaponTakeOff;

    public void TakeOffWeapon(Weapon weapon) => onWeaponTakeOff?.Invoke(weapon);

    /// <summary>The weapon in hand has a look for the middle of the screen, or there is none any more.</summary>
    public event Action<CrosshairSetup?>? OnUpdateCrosshair;

    public void UpdateCrosshair(CrosshairSetup? setup) => OnUpdateCrosshair?.Invoke(setup);

    /// <summary>1 to 5.</summary>
    public event Action<int>? OnUseSlot;

    public void UseSlot(int index) => OnUseSlot?.Invoke(index);

    /// <summary>One unit of a medicine, a meal or the like was used. Of the last one nothing is left.</summary>
    public event ItemAction? OnUseItem;

    public void UseItem(BaseItem item) => OnUseItem?.Invoke(item);

    public event ItemAction? OnPickUpItem;

    public void PickUp(BaseItem item) => OnPickUpItem?.Invoke(item);

    public event ItemAction? OnDropItem;

    public void DropItem(BaseItem item) => OnDropItem?.Invoke(item);

    /// <summary>Items that belong to this one are marked in the lists, or no longer.</summary>
    public event ItemActionBool? OnItemBacklight;

    public void ItemBacklight(BaseItem item, bool enable) => OnItemBacklight?.Invoke(item, enable);

    public event ItemActionBool? OnHighlightWeaponItemForAmmo;

    public void HighllightWeaponForAmmo(AmmoItem item, bool state) => OnHighlightWeaponItemForAmmo?.Invoke(item, state);

    public event Action<bool>? OnAimStateChanged;

    public void ChangeAimState(bool state) => OnAimStateChanged?.Invoke(state);

    /// <summary>With the state that the weapon's animator entered.</summary>
    public event Action<StateInfo>? OnEnterFireState;

    public void EnterFireState(StateInfo state) => OnEnterFireState?.Invoke(state);

    public event Action? OnExitFireState;

    public void ExitFireState() => OnExitFireState?.Invoke();

    public event Action<StateInfo>? OnEnterReloadState;

    public void EnterReloadState(StateInfo state) => OnEnterReloadState?.Invoke(state);

    public event Action? OnExitReloadState;

    public void ExitReloadState() => OnExitReloadState?.Invoke();

    public event Action? OnEnterZoomState;

    public void EnterZoomState() => OnEnterZoomState?.Invoke();

    public event Action<bool>? OnSniperZoom;

    public void SniperZoom(bool enable) => OnSniperZoom?.Invoke(enable);

    public event Action? OnExitZoomState;

    public void ExitZoomState() => OnExitZoomState?.Invoke();

    public event Action? OnExitPutAwayState;

    public void ExitPutAwayState() => OnExitPutAwayState?.Invoke();

    public event Action? OnShowNotEnoughMoneyMessage;

    public void ShowNotEnoughMoneyMessage() => OnShowNotEnoughMoneyMessage?.Invoke();

    /// <summary>Goods have changed hands, or what the trader makes of them.</summary>
    public event Action<NPC>? OnRefreshIconsHighlight;

    public void RefreshIconsHighlight(NPC npc) => OnRefreshIconsHighlight?.Invoke(npc);

    /// <summary>The trader can't pay the full price: the callback sells all the same.</summary>
    public event Action<Action, float>? OnTryForceSell;

    public void TryForceSell(Action callback, float money) => OnTryForceSell?.Invoke(callback, money);
}
