/*
 * Asks a trigger volume on a level object whether anything is inside, and keeps the volume once it
 * is found.
 */
using Emberwold.Engine;
using Volume = Emberwold.Utility.Trigger;

namespace Emberwold.WorldMachine;

/// <summary>Something is inside a volume of the level.</summary>
[Phrase("somebody is in {trigger}", Sets = "invert: false", Not = "invert: true")]
public sealed class TriggerCheck : Condition
{
    [Authored] private SceneObjectReference trigger = new();
    [Authored] private bool invert;

    private Volume? triggerObject;

    public override int Complexity => 50;

    public override bool IsSatisfied
    {
        get
        {
            Entity? holder = trigger.Object;
            // Without the object the condition fails even when inverted.
            if (holder == null)
            {
                return false;
            }

            if (triggerObject == null)
            {
                triggerObject = holder.Get<Volume>();
            }

            // The same goes for an object that has no volume; the lookup is then tried again at
            // the next check.
            return triggerObject != null && triggerObject.HasInside != invert;
        }
    }
}
