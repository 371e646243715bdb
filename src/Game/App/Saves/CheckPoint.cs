using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Saves the game whenever the player enters.</summary>
public sealed class CheckPoint : Component
{
    private Routine? m_Saving;

    protected override void OnStarted()
    {
        if (Entity.TryGet(out Collider? collider))
        {
            collider.IsTrigger = true;
        }
    }

    protected override void OnTriggerEntered(Collider other)
    {
        if (other.Entity.Get<Player>() is not null && m_Saving is not { IsDone: false })
        {
            m_Saving = StartRoutine(Save());
        }
    }

    /// <summary>
    /// A game that was saved here begins here, too. Saving before its load has ended would write over what isn't restored yet.
    /// </summary>
    private static IEnumerator<Wait> Save()
    {
        while (ApplicationManager.Instance!.IsLoading)
        {
            yield return Wait.NextFrame;
        }

        ApplicationManager.Instance.SaveGame(0);
    }
}
