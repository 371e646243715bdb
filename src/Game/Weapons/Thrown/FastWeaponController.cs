using Emberwold.Engine;

namespace Emberwold;

/// <summary>On what is worn to be thrown: gives the player's throwing arm its thing for as long as he wears it.</summary>
public sealed class FastWeaponController : Component, IInitializableSpecialItem
{
    [Authored] private Entity? objectToThrow;

    private Thrower? thrower;

    public void Init(SpecialItemHolder holder)
    {
        thrower = thrower == null ? Objects.FindFirst<Thrower>() : thrower;
        if (thrower != null)
        {
            thrower.ObjectToThrow = objectToThrow;
            thrower.Item = holder.ItemTemplate;
        }
    }

    protected override void OnDisabled()
    {
        if (thrower != null)
        {
            thrower.ObjectToThrow = null;
            thrower.Item = null;
        }
    }
}
