using System.Numerics;

namespace Emberwold.Engine;

/// <summary>A box in which the ground counts as another area, such as water or a road; read when the mesh is made.</summary>
public sealed class NavigationArea : Component
{
    [Authored] private Vector3 _center;
    [Authored] private Vector3 _size = Vector3.One;

    /// <summary>0 to 30, a bit of the agents' masks.</summary>
    [Authored] private int _area = 1;

    /// <summary>
    /// How many metres of plain ground a metre here is worth: water is dear, a boardwalk cheap. 0: nobody goes there.
    /// </summary>
    [Authored] private float _cost = 1f;

    internal NavigationBox GetBox(ushort zone) => NavigationBox.From(Transform.LocalToWorld, _center, _size, zone);

    internal NavigationZone MakeZone() => new(_area, _cost) { State = _cost > 0f ? PassState.Open : PassState.Locked };
}
