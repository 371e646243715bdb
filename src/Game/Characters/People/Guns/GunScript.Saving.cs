using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>Whether he has put his weapon away, and what is left in it, is saved with him.</content>
public sealed partial class GunScript
{
    public string Tag => "Weapon state";

    public object SaveInfo => new GunState { isInIdle = isIdle, rounds = currentBulletsUntilReload };

    public object GetState() => SaveInfo;

    public void Restore(object obj)
    {
        if (obj is not GunState state)
        {
            return;
        }

        isIdle = state.isInIdle;
        currentBulletsUntilReload = int.Clamp(state.rounds ?? bulletsUntilReload, 0, bulletsUntilReload);
        if (animationScript != null && animationScript.animator != null
            && animationScript.animator.Entity.Get<WeaponStateHandler>() is { } handler)
        {
            handler.UpdateWeaponState(1);
        }
    }

    public IEnumerator<Wait> RestoreState(NPCStateSaver.State state)
    {
        if (state.GetState<GunState>() is { } saved)
        {
            Restore(saved);
        }

        yield break;
    }

    [SavedAs("GunScript.GunState")]
    public sealed class GunState
    {
        public bool isInIdle;

        /// <summary>Older saves don't know, and his magazine is full.</summary>
        public int? rounds;
    }
}
