namespace Emberwold;

/// <summary>A weapon that isn't always of use.</summary>
public interface IConditionalUsageWeapon
{
    bool CanBeUsed();
}
