using Emberwold.Engine;

namespace Emberwold;

/// <summary>Hunger and thirst. Both grow by the game's clock, so a night's sleep makes hungry, and end with a meal.</summary>
public sealed partial class HungryHandler : SavedComponent<HungryHandler.Levels>
{
    [Authored] private Hungry hungryLevel = new();
    [Authored] private Hungry thirstyLevel = new();

    public Hungry HungryLevel => hungryLevel;

    public Hungry ThirstyLevel => thirstyLevel;

    /// <summary>Whether the player may sleep with this hunger and thirst.</summary>
    public bool IsSafe => hungryLevel.IsSafe && thirstyLevel.IsSafe;

    protected override string StateKey => "hungryState";

    protected override Levels Capture() => new() { HungryLevel = hungryLevel.hungry, ThirstyLevel = thirstyLevel.hungry };

    protected override void Restore(Levels state)
    {
        hungryLevel.Set(state.HungryLevel);
        thirstyLevel.Set(state.ThirstyLevel);
    }

    protected override void BeginAnew() => Restore(new Levels());

    protected override void OnEnabled() => EventManager.Instance.OnUseItem += UpdateHungry;

    protected override void OnDisabled() => EventManager.Instance.OnUseItem -= UpdateHungry;

    protected override void OnStarted()
    {
        hungryLevel.Init(this, DamageInfo.DamageType.Hungry);
        thirstyLevel.Init(this, DamageInfo.DamageType.Thirsty);
        base.OnStarted();
        if (UIManager.Instance != null)
        {
            UIManager.Instance.OnOpenOptionsMenu += HideSkin;
        }
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        if (UIManager.Instance != null)
        {
            UIManager.Instance.OnOpenOptionsMenu -= HideSkin;
        }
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

    private void UpdateHungry(IconItem icon)
    {
        if (icon.Item is FoodItem food)
        {
            hungryLevel.Eat(food.Calories);
        }
        else if (icon.Item is AquaItem drink)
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
