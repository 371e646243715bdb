namespace Emberwold;

/// <summary>Whatever is swung with both hands.</summary>
public sealed class Bat : MelleWeapon
{
}
