using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Puts back all that lay loose in the level when the game began, and fills the boxes that allow it.</summary>
[Phrase("refill the level")]
public sealed class ClearStageItems : Action, IOnEnterHandler
{
    public void OnEnter(Transition? transition)
    {
        Objects.FindAll<PickUpItem>().ForEach(static item => Objects.DestroyNow(item.Entity));
        PickUpManager.Instance!.CreatePickUpItems(World.Current.Scenes.Active.Name, useDefault: true);
        foreach (Box box in Objects.FindAll<Box>(includeInactive: true))
        {
            if (box.CanBeCleared)
            {
                box.ClearSave();
            }
        }
    }
}
