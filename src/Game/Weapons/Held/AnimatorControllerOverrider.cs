using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// On a held weapon: as long as it is there, arms and weapon move with the player's steps by another controller than the usual
/// one. See <see cref="WeaponHolderAnimationController"/>.
/// </summary>
public sealed class AnimatorControllerOverrider : Component
{
    [Authored] private AnimatorController? controllerToOverride;

    private Animator animator = null!;
    private AnimatorController? defaultController;

    protected override void OnCreated()
    {
        animator = Entity.GetInParents<WeaponHolderAnimationController>()!.Entity.Get<Animator>()!;
        defaultController = animator.Controller;
    }

    protected override void OnEnabled() => animator.Controller = controllerToOverride;

    protected override void OnDisabled() => animator.Controller = defaultController;
}
