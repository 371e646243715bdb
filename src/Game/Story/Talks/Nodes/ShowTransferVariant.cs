using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>
/// An answer that takes the player to another place, perhaps for a price, as soon as that place is there. It ends the talk.
/// </summary>
[Phrase("travel to {target} [for {price}]")]
[Phrase("travel to {target} with {transferImage} [for {price}]")]
public sealed class ShowTransferVariant : ShowVariant
{
    /// <summary>The answer is there only while this fact holds; without one it always is.</summary>
    [Authored, Holds(typeof(BoolDatabaseVariable))] private DatabaseVaribleReference? sholdBeActive;
    [Authored] private ItemReference? price;
    [Authored] private Transfer target = new();

    /// <summary>Seen on the way; without one, that of all journeys.</summary>
    [Authored] private Texture? transferImage;

    private bool CanPay => price is not { IsSet: true } || ItemUtility.GetItemCount(price) >= price.Count;

    public override void OnEnter(Transition? transition)
    {
        bool isActive = sholdBeActive is not { IsSet: true } || sholdBeActive.Variable is BoolDatabaseVariable { value: true };
        if (CanPay && isActive && Engine.SceneChanger.Find(target.Scene.SceneName) is not null)
        {
            onSelection += Travel;
            base.OnEnter(transition);
        }
    }

    public override void OnExit(Transition? transition)
    {
        base.OnExit(transition);
        onSelection -= Travel;
    }

    /// <summary>The player may have sold the price in the middle of the talk.</summary>
    protected override bool CanBeSelected() => CanPay;

    private void Travel()
    {
        if (Owner is not DialogueStateMachine || ((DialogueStateMachine)Owner).SelectedWindow.IfExists() is not { } window)
        {
            return;
        }

        FinishDialogue.FinishIn(window);
        if (price is { IsSet: true })
        {
            ItemUtility.TryRemoveItem(price, price.Count, "~");
        }

        EventManager.Instance.SendOnSetLoadingScreen(transferImage);
        ApplicationManager.Instance!.ChangeLevel(target);
    }
}
