using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Beside a person's mind: what is seen on a limb when a heavy hit on it has killed him.</summary>
public sealed class DismembermentScript : Component
{
    [Authored] private HitBox? myHitBox;

    /// <summary>The limb comes off if it has taken this much damage in the frame in which he dies.</summary>
    [Authored] private float damageMinimum = 1f;

    /// <summary>The body wears these from then on; none leaves it as it is.</summary>
    [Authored] private Material[] materialSet = [];
    [Authored] private SkinnedMeshRenderer? myRenderer;
    [Authored] private Entity? effect;
    [Authored] private Transform? effectSpawn;
    [Authored] private bool shouldParentEffectToSpawn;

    /// <summary>His mind sends this when he dies.</summary>
    public void OnAIDeath()
    {
        if (!ComponentEnabled || myHitBox == null || myHitBox.damageTakenThisFrame <= damageMinimum)
        {
            return;
        }

        for (int i = 0; i < materialSet.Length; i++)
        {
            myRenderer.IfExists()?.SetMaterial(materialSet[i], i);
        }

        if (effect != null && effectSpawn != null)
        {
            Entity shown = effect.Copy(effectSpawn.Position, effectSpawn.Rotation);
            if (shouldParentEffectToSpawn)
            {
                shown.Transform.SetParent(effectSpawn);
            }
        }
    }
}
