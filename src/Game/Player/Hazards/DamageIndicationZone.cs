/*
 * Listens to the damage of the players found at start and keeps one entry for each kind, with the
 * time of its latest blow. A routine steps through the entries and shows one at a time, while the
 * frame update drops those that are out of date. Both look up descriptions without a null check,
 * which holds because OnDamage lets in only kinds that have one. A death or a level reload empties
 * the list and hides the display.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Names on the HUD what has been hurting the player in the last seconds, one kind after the other.</summary>
public sealed class DamageIndicationZone : Component
{
    [Authored] private float switchTime = 1f;

    /// <summary>Seconds for which a kind is shown after its last damage, unless its description says otherwise.</summary>
    [Authored] private float displayingTime = 3f;

    /// <summary>The kinds that are shown at all.</summary>
    [Authored] private List<DamageDescription> descriptions = new();
    [Authored] private Text? text;
    [Authored] private Image? image;

    private readonly List<DisplayingDamage> damages = new();
    private readonly List<Player> players = new();
    private CanvasGroup group = null!;
    private Predicate<DisplayingDamage>? isPast;

    public void OnDamage(DamageInfo info)
    {
        if (Describe(info.Type) is null)
        {
            return;
        }

        int known = damages.FindIndex(shown => shown.info.Type == info.Type);
        var last = new DisplayingDamage(info, Time.Now);
        if (known < 0)
        {
            damages.Add(last);
        }
        else
        {
            // Replaced where it stands, so that repeated blows renew the time but don't change the
            // order of display.
            damages[known] = last;
        }
    }

    public void ResetDamages() => damages.Clear();

    public void Hide() => group.Alpha = 0f;

    /// <summary>
    /// The entity must carry a CanvasGroup, since it is used without a check.
    /// </summary>
    protected override void OnCreated() => group = Entity.Get<CanvasGroup>()!;

    /// <summary>Options switch it off, which ends the routine.</summary>
    protected override void OnEnabled() => StartRoutine(Display());

    protected override void OnStarted()
    {
        // The list is kept so that OnRemoved can unsubscribe from the same players.
        players.AddRange(Objects.FindAll<Player>());
        foreach (Player player in players)
        {
            player.DamageHandler.OnDamage.Add(OnDamage);
            player.FPPlayer.Dead.StartCallbacks += Forget;
        }

        EventManager.Instance.OnLevelReloadEnd += Forget;
    }

    protected override void OnFrame()
    {
        // Hides as soon as the last entry goes, instead of waiting for the routine's next step,
        // which may be switchTime seconds away.
        if (damages.Count > 0 && damages.RemoveAll(isPast ??= IsPast) > 0 && damages.Count == 0)
        {
            Hide();
        }
    }

    protected override void OnRemoved()
    {
        EventManager.Instance.OnLevelReloadEnd -= Forget;
        foreach (Player player in players)
        {
            if (player != null)
            {
                player.DamageHandler.OnDamage.Remove(OnDamage);
                // Taking off the last handler leaves null, hence the exclamation mark.
                player.FPPlayer.Dead.StartCallbacks = (player.FPPlayer.Dead.StartCallbacks - Forget)!;
            }
        }
    }

    private void Forget()
    {
        ResetDamages();
        Hide();
    }

    private DamageDescription? Describe(DamageInfo.DamageType type)
    {
        foreach (DamageDescription description in descriptions)
        {
            if (description.DamageType == type)
            {
                return description;
            }
        }

        return null;
    }

    private IEnumerator<Wait> Display()
    {
        Wait pause = Wait.Seconds(switchTime);
        for (int next = 0; ; next++)
        {
            // Damage after a quiet spell becomes visible only here, so up to about switchTime
            // seconds late.
            group.Alpha = damages.Count > 0 ? 1f : 0f;
            if (damages.Count > 0)
            {
                // With three entries the index runs 0, 1, 2, and 3 becomes 0. One that is too high
                // because entries were dropped, or because it counted on while the list was empty,
                // also returns to 0.
                next = next < damages.Count ? next : 0;
                Show(damages[next]);
            }

            yield return pause;
        }
    }

    private bool IsPast(DisplayingDamage damage)
    {
        float own = Describe(damage.info.Type)!.DisplayingTime;
        // A description's own time wins if it is above 0. With 0 there and a displayingTime of 3,
        // a blow at second 10 is dropped once the clock is past 13.
        return Time.Now - damage.lastDamage > (own > 0f ? own : displayingTime);
    }

    private void Show(DisplayingDamage damage)
    {
        DamageDescription description = Describe(damage.info.Type)!;
        if (text != null)
        {
            text.Content = description.Description;
        }

        if (image != null)
        {
            image.Sprite = description.Image!;
        }
    }

    private readonly record struct DisplayingDamage(DamageInfo info, double lastDamage);

    public sealed class DamageDescription
    {
        [Authored] private DamageInfo.DamageType damageType;
        [Authored] private LocalizedStringBundle description = new();
        [Authored] private Sprite? image;

        /// <summary>What hurts in every moment is over as soon as it stops. Others take their time between two blows.</summary>
        [Authored] private float displayingTime;

        public DamageInfo.DamageType DamageType => damageType;

        public LocalizedStringBundle Description => description;

        public Sprite? Image => image;

        public float DisplayingTime => displayingTime;
    }
}
