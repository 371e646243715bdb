/*
 * Keeps a text for a machine, empty at first; setting an equal text gives no notice of a change.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[SerializableStateMachineObject]
public sealed class StringVariable : Variable
{
    [Authored] private string stringValue = "";

    public string Value
    {
        get => stringValue;
        set
        {
            if (stringValue != value)
            {
                stringValue = value;
                NotifyOnChanged();
            }
        }
    }
}
