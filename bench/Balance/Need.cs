namespace Emberwold.Bench;

/// <summary>Hunger or thirst of one player, by the numbers of his body.</summary>
internal sealed class Need(HungryHandler.Hungry body)
{
    private readonly float _speed = body.Read<float>("hungrySpeed");
    private readonly float _maximum = body.Read<float>("maxHungry");
    private readonly ColorTransition.DamageData _yellow = body.Read<ColorTransition.DamageData>("yellowStateDamage");
    private readonly ColorTransition.DamageData _red = body.Read<ColorTransition.DamageData>("redStateDamage");

    public double Level { get; private set; }

    /// <summary>0 to 1. A sign shows from a quarter on, and from half on it hurts and keeps him awake.</summary>
    public double Ratio => Level / _maximum;

    public bool Hurts => Ratio > 0.5;

    public void Grow(double seconds) => Level = System.Math.Min(_maximum, Level + (_speed * seconds));

    public void Still(double calories) => Level = System.Math.Max(0, Level - calories);

    public double GetHarm(double seconds)
    {
        return Hurts ? (Ratio > 0.75 ? _red : _yellow).damage / _yellow.delay * seconds : 0;
    }
}
