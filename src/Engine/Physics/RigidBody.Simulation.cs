/*
 * Ties the component to a simulated body for as long as it takes part in the physics. Join takes
 * the spare body or makes one, applies the settings and has the colliders below reattach; Leave
 * sends the colliders off and keeps the body as the next spare. Attach and Detach change shapes
 * but leave the mass alone and note a new form, from which FindMass works out centre and inertia
 * together. The simulated origin is the centre of mass, _center away from the pivot.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace Emberwold.Engine;

/// <content>Its part in the simulation: how it comes and goes, with which colliders, mass and settings.</content>
public sealed partial class RigidBody
{
    internal void Attach(Collider collider)
    {
        _colliders.Add(collider);
        // A body with a reach is static and gets its colliders placed limb by limb, so neither a
        // centre nor a mass is asked for here.
        if (_reach <= 0f)
        {
            collider.PlaceInBody(_center);
            NoteFormChange();
        }

        foreach (RigidBodyShape shape in collider.Shapes)
        {
            _simulated!.AddShape(shape, MassInertiaUpdateMode.Preserve);
        }
    }

    internal void Detach(Collider collider)
    {
        _colliders.Remove(collider);
        if (collider.Shapes.Count == 1)
        {
            _simulated!.RemoveShape(collider.Shapes[0], MassInertiaUpdateMode.Preserve);
        }
        else
        {
            _simulated!.RemoveShapes(collider.Shapes, MassInertiaUpdateMode.Preserve);
        }

        if (_reach <= 0f)
        {
            NoteFormChange();
        }
    }

    /// <summary>Mass, centre and inertia are found anew before the next step or query.</summary>
    internal void NoteFormChange()
    {
        _hasNewForm = true;
        if (_simulated is not null)
        {
            List();
        }
    }

    private void Join()
    {
        _simulated = _spare ?? Make();
        _spare = null;
        _before = _now = _shown = Pose.Of(Transform);
        // The old centre belonged to colliders that have left; until FindMass runs, origin and
        // pivot coincide.
        _center = Vector3.Zero;
        ApplySettings();
        if (_reach > 0f)
        {
            _simulated.Position = _now.Position;
        }
        else
        {
            PlaceSimulated(_now);
            _physics!.Add(this);
        }

        FindDepth();
        Transform.AddFollower(this);
        // The list is shared by all bodies of the world, so nothing that Reattach calls may fill
        // it, and it must be empty again afterwards.
        List<Collider> below = _physics!.Below;
        Entity.GetAllInChildren(below);
        below.ForEach(static collider => collider.Reattach());
        below.Clear();
    }

    private SimulatedBody Make()
    {
        SimulatedBody body = (_reach > 0f ? _physics!.Limbs : _physics!.Simulation).CreateRigidBody();
        body.Tag = this;
        body.BeginCollide += _physics.Contacts.Noter;
        return body;
    }

    private void Leave()
    {
        Joint?.Release();
        Transform.RemoveFollower(this);
        // Backwards, because a collider that detaches takes itself out of this list.
        for (int i = _colliders.Count - 1; i >= 0; i--)
        {
            _colliders[i].Reattach();
        }

        _physics!.Remove(this);
        // The spare stays in its world, and as a static body it neither falls nor drifts there.
        // ApplySettings gives it its proper type at the next Join.
        _simulated!.MotionType = MotionType.Static;
        (_spare, _simulated) = (_simulated, null);
    }

    private void ApplySettings()
    {
        if (_simulated is null)
        {
            return;
        }

        if (_reach > 0f)
        {
            _simulated.MotionType = MotionType.Static;
            return;
        }

        ApplyDrag();
        _simulated.MotionType = _isKinematic ? MotionType.Kinematic : MotionType.Dynamic;
        _simulated.AllowedMotion = _isKinematic ? MotionAxes.All : MotionAxes.All & ~(MotionAxes)(int)_frozen;
        _simulated.AffectedByGravity = _useGravity;
        _simulated.EnableCcd = _isContinuous && !_isKinematic;
        _simulated.Friction = UsualFriction;
        // A kinematic body would keep drifting at the speed it had; BeginStep gives it one for a
        // single step when it travels.
        if (_isKinematic)
        {
            _simulated.Velocity = JVector.Zero;
            _simulated.AngularVelocity = JVector.Zero;
        }
    }

    /// <summary>Finds the centre of mass of the solid colliders, moves the simulated origin there and sets the inertia.</summary>
    private void FindMass()
    {
        Vector3 center = Vector3.Zero;
        float volume = 0f;
        bool hasFaces = false;
        foreach (Collider collider in _colliders)
        {
            foreach (RigidBodyShape shape in collider.Shapes)
            {
                hasFaces |= shape is FaceShape;
                if (shape is PartShape && !collider.IsTrigger)
                {
                    shape.CalculateMassInertia(out _, out JVector middle, out float mass);
                    // Middles are measured from the old _center, which is added back below. With
                    // that at height 1, masses 1 and 3 at heights 0 and 2 give 6 / 4 = 1.5, so the
                    // new centre is at 2.5.
                    center += (Vector3)(middle * mass);
                    volume += mass;
                }
            }
        }

        // Triangles are fixed to the origin, so it stays at the pivot.
        _center = volume > 0f && !hasFaces ? _center + (center / volume) : Vector3.Zero;
        JSymmetricMatrix inertia = JSymmetricMatrix.Zero;
        foreach (Collider collider in _colliders)
        {
            // Must come before the inertia is read, which counts from the new origin.
            collider.PlaceInBody(_center);
            foreach (RigidBodyShape shape in collider.Shapes)
            {
                if (shape is PartShape && !collider.IsTrigger)
                {
                    shape.CalculateMassInertia(out JSymmetricMatrix part, out _, out _);
                    inertia += part;
                }
            }
        }

        float total = MathF.Max(_mass, 0.001f);
        // The shapes' masses are only weights: if they sum to 4 and the body has 10, the inertia
        // is multiplied by 2.5.
        inertia = volume > 0f ? inertia * (total / volume) : JSymmetricMatrix.Identity * total;
        if (Joint is not null || Creature is not null)
        {
            // A thin limb turns about its length so easily that its joints can't hold it: a share of the mean makes it rounder.
            inertia += JSymmetricMatrix.Identity * ((inertia.M11 + inertia.M22 + inertia.M33) / 3f);
        }

        _simulated!.SetMassInertia(inertia, total);
        // The origin has moved within the body, so it is placed again to keep the pivot where it
        // was.
        PlaceSimulated(_now);
    }
}
