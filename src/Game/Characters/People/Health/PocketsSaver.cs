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

    /// <summary>Somebody's named record is plain JSON, which knows no tags: a quest's thing would be one no more.</summary>
    public object GetState() => new PocketsState { held = SaveJson.WriteTyped(SaveInfo) };

    public void Restore(object obj)
    {
        if (obj is Holder held && pockets != null)
        {
            pockets.Items = held.Items;
        }
    }

    public IEnumerator<Wait> RestoreState(NPCStateSaver.State state)
    {
        string held = state.GetState<PocketsState>()?.held ?? "";
        if ((held.Length > 0 ? SaveJson.ReadTyped<Holder>(held) : state.GetState<Holder>()) is { } items)
        {
            Restore(items);
        }

        yield break;
    }

    protected override void OnCreated() => pockets = Entity.GetInChildren<Box>(includeInactive: true);

    public sealed class PocketsState
    {
        /// <summary>A <see cref="Holder"/>. Older saves have its own fields here instead.</summary>
        public string held = "";
    }
}
