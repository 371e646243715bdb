namespace Emberwold.Decorations;

/// <summary>The health of a <see cref="Destructable"/> as saves keep it.</summary>
[SavedAs("DestructableSaveInfo")]
public sealed class DestructableSaveInfo
{
    public float maxHealth;
    public float currentHealthPercent;
}
