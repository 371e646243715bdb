using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>An action that tells the owner of its machine how far its layer has come.</summary>
public abstract class StateReport : Action, IOnEnterHandler
{
    public abstract void OnEnter(Transition? transition);

    protected bool Report(string? stateName)
    {
        Entity? holder = Owner!.OwnerObject;
        if (holder == null || holder.Get<IStateChangeListener>() is not { } listener)
        {
            Log.Error("There are no listener to save state change!", holder);
            return false;
        }

        listener.OnStateUpdated(Owner, ParentNode!.ParentLayer!.LayerName, stateName);
        return true;
    }
}
