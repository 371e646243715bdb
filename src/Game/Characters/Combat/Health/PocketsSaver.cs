using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// Beside the mind of a person or beast: keeps what can be found on its body, as long as somebody may still want it. Loot alone
/// would be drawn anew, and with it a quest's own thing be lost.
/// </summary>
public sealed class PocketsSaver : Component, INPCStateSaver, INPCStateProvider
{
    private Box? pockets;

    public string Tag => "Pockets";

    public object SaveInfo
    {
        get
        {
            var held = new Holder();
            held.UpdateItems(pockets == null ? [] : pockets.Items);
            return held;
        }
    }

    public object GetState() => SaveInfo;

    public void Restore(object obj)
    {
        if (obj is Holder held && pockets != null)
        {
            pockets.Items = held.Items;
        }
    }

    public IEnumerator<Wait> RestoreState(NPCStateSaver.State state)
    {
        if (state.GetState<Holder>() is { } held)
        {
            Restore(held);
        }

        yield break;
    }

    protected override void OnCreated() => pockets = Entity.GetInChildren<Box>(includeInactive: true);
}
