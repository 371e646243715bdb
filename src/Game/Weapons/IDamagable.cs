namespace Emberwold;

/// <summary>Something that can be hurt.</summary>
public partial interface IDamagable
{
    bool IsDead { get; }
}
