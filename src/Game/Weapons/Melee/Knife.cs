namespace Emberwold;

/// <summary>A blade for one hand.</summary>
public sealed class Knife : MelleWeapon
{
}
