namespace Emberwold;

/// <summary>Something that can be hurt.</summary>
public interface IDamagable
{
    bool IsDead { get; }
}
