using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Emberwold.Engine;

/// <summary>A convex form at its place within a simulated body, which knows whose collider it is.</summary>
internal sealed class PartShape : RigidBodyShape
{
    private readonly RigidBodyShape _form;
    private readonly JVector _formOffset;
    private readonly JQuaternion _formTurn;
    private JVector _offset;
    private JQuaternion _turn;
    private JMatrix _turning;

    /// <summary>The offset and the turn are those of the form relative to the collider's entity.</summary>
    public PartShape(Collider collider, RigidBodyShape form, Vector3 offset, Quaternion turn)
    {
        Collider = collider;
        _form = form;
        _formOffset = offset;
        _formTurn = turn;
        Place(Vector3.Zero, Quaternion.Identity);
    }

    public Collider Collider { get; }

    /// <summary>Says where the collider's entity is within the body. An attached shape must then be updated in the tree.</summary>
    public void Place(JVector position, JQuaternion rotation)
    {
        _offset = position + JVector.Transform(_formOffset, rotation);
        _turn = rotation * _formTurn;
        _turning = JMatrix.CreateFromQuaternion(_turn);
    }

    public override void SupportMap(in JVector direction, out JVector result)
    {
        _form.SupportMap(JVector.TransposedTransform(direction, _turning), out JVector local);
        result = JVector.Transform(local, _turning) + _offset;
    }

    public override void GetCenter(out JVector point)
    {
        _form.GetCenter(out JVector local);
        point = JVector.Transform(local, _turning) + _offset;
    }

    public JBoundingBox FindTightBox()
    {
        FindTightBox(RigidBody.Orientation, RigidBody.Position, out JBoundingBox box);
        return box;
    }

    public override void CalculateBoundingBox(in JQuaternion orientation, in JVector position, out JBoundingBox box)
    {
        if (Collider.IsAnimated)
        {
            // Anywhere near the creature, so that the tree needn't follow its limbs.
            var reach = new JVector(Collider.Body!.Reach + Collider.Body.Leeway);
            box = new JBoundingBox(position - reach, position + reach);
            return;
        }

        FindTightBox(orientation, position, out box);
    }

    private void FindTightBox(in JQuaternion orientation, in JVector position, out JBoundingBox box)
    {
        JVector place = JVector.Transform(_offset, orientation) + position;
        _form.CalculateBoundingBox(orientation * _turn, place, out box);
    }

    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        JVector from = JVector.TransposedTransform(origin - _offset, _turning);
        bool hit = _form.LocalRayCast(from, JVector.TransposedTransform(direction, _turning), out JVector local, out lambda);
        normal = JVector.Transform(local, _turning);
        return hit;
    }

    /// <summary>At density 1, about the body's origin.</summary>
    public override void CalculateMassInertia(out JSymmetricMatrix inertia, out JVector com, out float mass)
    {
        _form.CalculateMassInertia(out JSymmetricMatrix own, out JVector middle, out mass);
        com = JVector.Transform(middle, _turning) + _offset;
        JSymmetricMatrix farther = (JSymmetricMatrix.Identity * _offset.LengthSquared()) - JSymmetricMatrix.Outer(_offset);
        inertia = JSymmetricMatrix.Transform(own, _turning) + (farther * mass);
    }
}
