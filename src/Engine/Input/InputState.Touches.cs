using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

public sealed partial class InputState
{
    private const long MouseFinger = -1;

    private readonly List<Finger> _fingers = new();
    private readonly List<Touch> _touches = new();

    /// <summary>The fingers on the screen. They never count as the mouse.</summary>
    public IReadOnlyList<Touch> Touches => _touches;

    /// <summary>Has the left mouse button put a finger with the id 0 on the screen; the mouse itself goes on as ever.</summary>
    public bool MouseActsAsFinger { get; set; }

    /// <summary>The player uses the touch screen: since its last touch no key, button or stick has done anything.</summary>
    public bool IsPlayedByTouch { get; private set; }

    internal void PutFinger(long deviceId, Vector2 position)
    {
        IsPlayedByTouch |= deviceId != MouseFinger;
        IsPlayedByGamepad = false;
        if (FindFinger(deviceId) < 0)
        {
            int id = deviceId == MouseFinger ? 0 : FindFreeId();
            _fingers.Add(new Finger { DeviceId = deviceId, Id = id, Position = position, SeenPosition = position });
        }
    }

    internal void MoveFinger(long deviceId, Vector2 position, TouchPhase? leaving = null)
    {
        int i = FindFinger(deviceId);
        if (i >= 0)
        {
            _fingers[i] = _fingers[i] with { Position = position, Leaving = leaving };
        }
    }

    /// <summary>Each finger has begun in one frame before it moves or leaves in a later one.</summary>
    private void BeginTouches()
    {
        _touches.Clear();
        for (int i = 0; i < _fingers.Count; i++)
        {
            Finger finger = _fingers[i];
            Vector2 position = finger.IsSeen ? finger.Position : finger.SeenPosition;
            Vector2 delta = position - finger.SeenPosition;
            TouchPhase phase = !finger.IsSeen ? TouchPhase.Began
                : finger.Leaving ?? (delta == Vector2.Zero ? TouchPhase.Stationary : TouchPhase.Moved);
            _touches.Add(new Touch(finger.Id, phase, position, delta));
            _fingers[i] = finger with { IsSeen = true, SeenPosition = position };
            if (phase is TouchPhase.Ended or TouchPhase.Cancelled)
            {
                _fingers.RemoveAt(i);
                i--;
            }
        }
    }

    private int FindFinger(long deviceId)
    {
        for (int i = 0; i < _fingers.Count; i++)
        {
            if (_fingers[i].DeviceId == deviceId && _fingers[i].Leaving is null)
            {
                return i;
            }
        }

        return -1;
    }

    private int FindFreeId()
    {
        int id = 1;
        for (int i = 0; i < _fingers.Count; i++)
        {
            if (_fingers[i].Id == id)
            {
                id++;
                i = -1;
            }
        }

        return id;
    }
}
