using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A box along the world's axes in which much stands before much else, such as a village. From within it the depths of all things
/// are drawn first: that costs less than lighting what is hidden.
/// </summary>
public sealed class BuiltUpArea : Component
{
    [Authored] private Vector3 _center;
    [Authored] private Vector3 _size = Vector3.One;

    internal bool Contains(Vector3 place)
    {
        Vector3 away = Vector3.Abs(place - Transform.Position - _center) * 2f;
        return away.X < _size.X && away.Y < _size.Y && away.Z < _size.Z;
    }

    protected internal override void OnEnabled() => World.Current.GetSystem<Drawing>().BuiltUpAreas.Add(this);

    protected internal override void OnDisabled() => World.Current.GetSystem<Drawing>().BuiltUpAreas.Remove(this);
}
