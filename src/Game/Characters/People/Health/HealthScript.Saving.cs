using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>Who was dead is dead again, and his body goes unless something still needs it.</content>
public sealed partial class HealthScript
{
    public string Tag => "Health";

    public object SaveInfo => new HealthState { health = health, isAllowedToBeKilled = isAllowedToBeKilled };

    public object GetState() => SaveInfo;

    public void Restore(object obj)
    {
        if (obj is HealthState state)
        {
            StartRoutine(RestoreLater(state));
        }
    }

    public IEnumerator<Wait> RestoreState(NPCStateSaver.State state)
    {
        if (state.GetState<HealthState>() is { } saved)
        {
            yield return Wait.For(RestoreLater(saved));
        }
    }

    /// <summary>
    /// He may have just been made, and his parts find each other in their first frame. And what is in his pockets, which his
    /// body may have to stay for, is restored after him.
    /// </summary>
    private IEnumerator<Wait> RestoreLater(HealthState state)
    {
        if (state.health <= 0f && animator != null)
        {
            // The animator would raise a body that lies as it was saved.
            animator.ComponentEnabled = false;
        }

        yield return Wait.NextFrame;
        Restore(state);
    }

    private void Restore(HealthState state)
    {
        isAllowedToBeKilled = state.isAllowedToBeKilled;
        health = state.health;
        if (health > 0f)
        {
            return;
        }

        TryKillAI(true);
        if (CanRemove)
        {
            Objects.Destroy(Entity);
        }
    }

    [SavedAs("HealthScript.HealthState")]
    public sealed class HealthState
    {
        public float health;
        public bool isAllowedToBeKilled;
    }
}
