using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Beside the animator: the clips of strikes call it, and it tells those above who care.</summary>
public sealed class AnimalAnimatorEventHandler : Component
{
    private readonly List<IDamageAnimationListener> listeners = new();

    public void Damage() => Tell(isFinal: false);

    public void DamageFinal() => Tell(isFinal: true);

    private void Tell(bool isFinal)
    {
        listeners.Clear();
        for (Entity? holder = Entity; holder != null; holder = holder.Parent)
        {
            holder.GetAll(listeners);
        }

        foreach (IDamageAnimationListener listener in listeners)
        {
            listener.Damage(isFinal);
        }
    }
}
