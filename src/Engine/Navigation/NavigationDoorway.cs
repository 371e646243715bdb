using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A gap that opens and closes while the level runs. Its box should fill the doorway, half a metre deep. Changing the state
/// costs nothing: the next path goes round.
/// </summary>
public sealed class NavigationDoorway : Component
{
    [Authored] private Vector3 _center = new(0f, 1f, 0f);
    [Authored] private Vector3 _size = new(1.2f, 2.4f, 0.5f);
    [Authored] private PassState _state = PassState.Shut;

    private NavigationZone? _zone;

    public PassState State
    {
        get => _state;
        set
        {
            _state = value;
            if (_zone is not null)
            {
                _zone.State = value;
            }
        }
    }

    internal NavigationBox GetBox(ushort zone) => NavigationBox.From(Transform.LocalToWorld, _center, _size, zone);

    internal NavigationZone MakeZone() => _zone ??= new NavigationZone(0) { State = _state };
}
