using Emberwold.Engine;
using Emberwold.Link;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Pays the player, once, for watching an advert to its end. For makers of levels: see OffersYard.</summary>
public sealed class AdsTV : Component, InteractionObject, IInputLocker
{
    /// <summary>The template of the question; it has a <see cref="ModalWindow"/>.</summary>
    [Authored] private Entity window = null!;
    [Authored] private GameEvent onRewarded = new();
    [Authored] private string androidPlacementID = "rewardedVideo";
    [Authored] private Sprite? sprite;
    [Authored] private Sprite? cantUseSprite;
    [Authored] private int reward = 300;
    [Authored] private LocalizedStringBundle name = new();

    /// <summary>Shown after the reward.</summary>
    [Authored] private LocalizedStringBundle message = new();

    /// <summary>The question.</summary>
    [Authored] private LocalizedStringBundle modalMessage = new();

    private bool isDisabled;
    private ModalWindow? question;

    public Sprite? GetSprite => isDisabled || !Adverts.Current.IsReady(androidPlacementID) ? cantUseSprite : sprite;

    public string GetName => name;

    public bool CanInteract(Player player) => true;

    public void OnSeenByPlayer()
    {
    }

    public void OnUse(Player player)
    {
        if (isDisabled || question != null)
        {
            return;
        }

        question = window.Copy().Get<ModalWindow>()!;
        question.TextField.Content = modalMessage;
        question.YesButton.onClick.Add(() => Adverts.Current.Show(androidPlacementID, OnResult));
        question.NoButton.onClick.Add(Close);
        question.OnCancel.Add(Close);
        EventManager.Instance.LockInput(this);
    }

    public void GetReward()
    {
        Player.Instance!.Money += reward;
        onRewarded.Raise();
        EventManager.Instance.ShowNotice(message);
        isDisabled = true;
    }

    protected override void OnRemoved() => Close();

    /// <summary>After an advert that wasn't watched to its end he may try again or leave.</summary>
    private void OnResult(AdvertResult result)
    {
        if (result == AdvertResult.Finished && question != null)
        {
            GetReward();
            Close();
        }
    }

    private void Close()
    {
        if (question != null)
        {
            EventManager.Instance.UnlockInput(this);
            Objects.Destroy(question.Entity);
        }
    }
}
