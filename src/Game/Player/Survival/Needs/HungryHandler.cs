/*
 * Owns the two needs and feeds them from outside: the clock makes both grow each frame, and used
 * items lower them. Their levels are saved and restored as plain numbers, while quarter, icon and
 * pain follow from the level again. The damage routines of both needs run on this component.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Hunger and thirst. Both grow by the game's clock, so a night's sleep makes hungry, and end with a meal.</summary>
public sealed partial class HungryHandler : SavedComponent<HungryHandler.Levels>, IAilment
{
    [Authored] private Hungry hungryLevel = new();
    [Authored] private Hungry thirstyLevel = new();

    public Hungry HungryLevel => hungryLevel;

    public Hungry ThirstyLevel => thirstyLevel;

    /// <summary>Whether the player may sleep with this hunger and thirst.</summary>
    public bool IsSafe => hungryLevel.IsSafe && thirstyLevel.IsSafe;

    /// <summary>
    /// Zero for a need that is None or Green, so only the hurting ones count.
    /// </summary>
    public float Harm => hungryLevel.Harm + thirstyLevel.Harm;

    protected override string StateKey => "hungryState";

    protected override Levels Capture() => new() { HungryLevel = hungryLevel.hungry, ThirstyLevel = thirstyLevel.hungry };

    protected override void Restore(Levels state)
    {
        hungryLevel.Set(state.HungryLevel);
        thirstyLevel.Set(state.ThirstyLevel);
    }

    /// <summary>
    /// Fresh Levels hold 0 for both, which means full; going through Set also ends any pain still
    /// running.
    /// </summary>
    protected override void BeginAnew() => Restore(new Levels());

    protected override void OnEnabled() => EventManager.Instance.OnUseItem += UpdateHungry;

    protected override void OnDisabled() => EventManager.Instance.OnUseItem -= UpdateHungry;

    protected override void OnStarted()
    {
        // Before base.OnStarted, because a level set without Init would find no icon or owner once
        // its quarter changes.
        hungryLevel.Init(this, DamageInfo.DamageType.Hungry);
        thirstyLevel.Init(this, DamageInfo.DamageType.Thirsty);
        base.OnStarted();
        EventManager.Instance.OnOpenOptionsMenu += HideSkin;
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        EventManager.Instance.OnOpenOptionsMenu -= HideSkin;
    }

    protected override void OnFrame()
    {
        if (TimeCounter.Instance != null)
        {
            float seconds = TimeCounter.Instance.RealTimeDeltaTime;
            hungryLevel.Update(seconds);
            thirstyLevel.Update(seconds);
        }
    }

    private void UpdateHungry(BaseItem item)
    {
        // Food lowers only hunger and drink only thirst; other items change nothing.
        if (item is FoodItem food)
        {
            hungryLevel.Eat(food.Calories);
        }
        else if (item is AquaItem drink)
        {
            thirstyLevel.Eat(drink.Calories);
        }
    }

    private void HideSkin(bool isHidden)
    {
        hungryLevel.Hide(isHidden);
        thirstyLevel.Hide(isHidden);
    }

    [SavedAs("HungryHandler.Save")]
    public sealed class Levels
    {
        public float HungryLevel;
        public float ThirstyLevel;
    }
}
