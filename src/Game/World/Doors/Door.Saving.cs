using Emberwold.Engine;

namespace Emberwold;

/// <content>Lock and leaf are saved together.</content>
public sealed partial class Door
{
    private const string doorKey = "State of the door ";

    /// <summary>Stays for good. A door without one is as it was built each time its level begins.</summary>
    [Authored] private string key = "";

    private readonly SavedState<DoorState> saved;

    public Door()
    {
        saved = new SavedState<DoorState>(this, () => key.Length == 0 ? null : doorKey + key, Capture, Restore);
    }

    private DoorState Capture() => new() { isLockOpened = IsOpen, isDoorOpened = State };

    private void Restore(DoorState former)
    {
        lockState = former.isLockOpened ? LockState.Open : LockState.Locked;
        Begin(former.isDoorOpened ? STATE.Open : STATE.Close, immediate: true);
    }

    public sealed class DoorState
    {
        public bool isLockOpened;
        public bool isDoorOpened;
    }
}
