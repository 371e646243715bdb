/*
 * Puts Text into the entity's CallNotes when its state is entered; the entity must carry one.
 */
using Emberwold.Engine;

namespace Emberwold.Tests;

public sealed class NotingBehaviour : StateBehaviour
{
    public string Text = "";

    public override void OnEntered(Animator animator, in StateInfo state) => animator.Entity.Get<CallNotes>()!.Note(Text);
}
