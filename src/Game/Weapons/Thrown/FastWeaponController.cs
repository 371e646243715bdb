using Emberwold.Engine;

namespace Emberwold;

/// <summary>On what is worn to be thrown: gives the player's throwing arm its thing for as long as he wears it.</summary>
public sealed class FastWeaponController : Component, IInitializableSpecialItem
{
    [Authored] private Entity? objectToThrow;

    private Thrower? thrower;
    private BaseItem? item;

    public void Init(SpecialItemHolder holder)
    {
        thrower = thrower == null ? Objects.FindFirst<Thrower>() : thrower;
        if (thrower != null)
        {
            thrower.ObjectToThrow = objectToThrow;
            thrower.Item = item = holder.ItemTemplate;
        }
    }

    /// <summary>Takes the thing back, unless the arm has been given something else since.</summary>
    protected override void OnDisabled()
    {
        if (thrower != null && thrower.Item == item)
        {
            thrower.ObjectToThrow = null;
            thrower.Item = null;
        }
    }
}
