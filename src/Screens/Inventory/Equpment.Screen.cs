/*
 * Shows and hides the equipment screen and writes the armour values on it. BindScreen hooks it to
 * the outfit's armour event, the exit button and the EventManager; ReleaseScreen takes it off the
 * EventManager again when the screen is removed. SetActive opens and closes, subject to
 * canBeOpened, while SetVisible and previews change only the alpha, so that isActive, read from
 * the canvas group, stays as it was.
 */
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <content>The screen with what the armour is worth.</content>
public sealed partial class Equpment
{
    [Authored] private CanvasGroup view = null!;
    [Authored] private Button exitButton = null!;
    [Authored] private Text armorText = null!;
    [Authored] private List<ArmorFeatureView> armorFeatureView = new();

    /// <summary>
    /// While false, SetActive returns at once and the screen stays as it is. The end of a level
    /// reload sets it true again.
    /// </summary>
    private bool canBeOpened = true;

    public bool isActive => view.Interactable;

    public void SetActive(bool enable)
    {
        if (!canBeOpened || enable == isActive)
        {
            return;
        }

        view.Show(enable);
        Disabler.SetCanvas(Entity, enable);
        UIManager.Instance!.IsVisible = !enable;
    }

    public void SetVisible(bool enable) => view.Alpha = enable ? 1f : 0f;

    /// <summary>
    /// Lock stops taps on the frames, but a slot's key still uses its item, as that way does not
    /// ask for the state.
    /// </summary>
    public void SetQuickSelectActive(EqupmentFrameQuickSelect.STATE state)
    {
        quickSelectFrame.ForEach(frame => frame.State = state);
    }

    protected override void OnStarted() => SetActive(false);

    private void BindScreen()
    {
        OnArmorChanged += ShowArmor;
        exitButton.onClick.Add(() => UIManager.Instance!.OnEqupmentExitClick());
        EventManager.Instance.OnPropertiesPopupStateChanged += BlockExit;
        EventManager.Instance.OnInventoryAccessStateChanged += Allow;
        EventManager.Instance.OnLevelReloadEnd += AllowAgain;
        EventManager.Instance.OnPreviewStateChanged += MakeWay;
    }

    private void ReleaseScreen()
    {
        EventManager.Instance.OnPropertiesPopupStateChanged -= BlockExit;
        EventManager.Instance.OnInventoryAccessStateChanged -= Allow;
        EventManager.Instance.OnLevelReloadEnd -= AllowAgain;
        EventManager.Instance.OnPreviewStateChanged -= MakeWay;
    }

    private void UpdateArmor(int armor) => armorText.Content = armor.ToString(CultureInfo.InvariantCulture);

    private void ShowArmor(int strength, List<ArmorFeature> features)
    {
        UpdateArmor(strength);
        UpdateArmorFeatureView(features);
    }

    /// <summary>Shows the sum of each kind.</summary>
    private void UpdateArmorFeatureView(List<ArmorFeature> features)
    {
        foreach (ArmorFeatureView shown in armorFeatureView)
        {
            int power = 0;
            foreach (ArmorFeature feature in features)
            {
                // Powers 3 and 2 of the shown type and 4 of another give 5; a type with no feature
                // shows 0.
                power += feature.Type == shown.type ? feature.Power : 0;
            }

            shown.text.Content = power.ToString(CultureInfo.InvariantCulture);
        }
    }

    /// <summary>The card of an item has a way out of its own.</summary>
    private void BlockExit(bool isCardOpen) => exitButton.Interactable = !isCardOpen;

    private void Allow(bool isAllowed) => canBeOpened = isAllowed;

    private void AllowAgain() => canBeOpened = true;

    private void MakeWay(bool isPreviewShown)
    {
        // Without this check the end of a preview would make a closed screen visible.
        if (isActive)
        {
            SetVisible(!isPreviewShown);
        }
    }

    /// <summary>Where the sum of one kind of protection is shown.</summary>
    public sealed class ArmorFeatureView
    {
        public ArmorFeature.TYPE type;
        public Text text = null!;
    }
}
