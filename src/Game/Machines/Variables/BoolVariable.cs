/*
 * Holds a yes or no for a machine and tells of its changes. Its marked methods let comparing and
 * assigning actions work on it without knowing its class.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[SerializableStateMachineObject]
public sealed class BoolVariable : Variable
{
    [Authored] private bool boolValue;

    public bool BoolValue
    {
        get => boolValue;
        set
        {
            // Setting the same value again notifies nobody.
            if (boolValue != value)
            {
                boolValue = value;
                NotifyOnChanged();
            }
        }
    }

    [EqualMethod]
    private void AreEqual(BoolVariable other, BoolVariable result) => result.BoolValue = boolValue == other.boolValue;

    [AssignValueMethod]
    private void AssignValue(BoolVariable other) => BoolValue = other.boolValue;
}
