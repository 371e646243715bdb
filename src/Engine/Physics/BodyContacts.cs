/*
 * Gathers pairs of colliders while the simulation steps and passes them to the contact hooks of
 * components later, in one go. The simulation calls Noter for an arbiter; Note finds both
 * colliders, drops pairs nobody listens to or that are already known, and puts the rest in _begun.
 * Tell then empties that list, so it has to run after the step and before the next one.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace Emberwold.Engine;

/// <summary>Notes which bodies begin to touch during a physics step, and tells both sides after it.</summary>
internal sealed class BodyContacts
{
    private readonly List<Contact> _begun = new();

    public BodyContacts()
    {
        // Made once, so all bodies share one delegate.
        Noter = Note;
    }

    /// <summary>Hangs on every simulated body; it runs before the bodies bounce off, so speeds are those of the impact.</summary>
    public Action<Arbiter> Noter { get; }

    public void Tell()
    {
        // Goes by index, so the loop still holds if a hook makes the list grow.
        for (int i = 0; i < _begun.Count; i++)
        {
            Contact contact = _begun[i];
            Tell(contact);
            // The other side gets the mirrored view: a normal of (0, 1, 0) becomes (0, -1, 0), and
            // the relative velocity turns round with it.
            Tell(new Contact(contact.Other, contact.Own, contact.Point, -contact.Normal, -contact.RelativeVelocity));
        }

        _begun.Clear();
    }

    private static void Tell(in Contact contact)
    {
        // Asked again for each side, because a hook that ran just before may have taken a collider
        // out of the physics.
        if (contact.Own.Physics is null || contact.Other.Physics is null)
        {
            return;
        }

        Entity entity = contact.Own.Entity;
        Entity body = contact.Own.BodyEntity;
        Tell(entity, contact);
        // A collider on a child entity tells both the child and the entity of the body; without
        // this check, one that sits on the body's own entity would be told twice.
        if (!ReferenceEquals(entity, body))
        {
            Tell(body, contact);
        }
    }

    private static bool Listens(Collider collider) => Listens(collider.Entity) || Listens(collider.BodyEntity);

    private static bool Listens(Entity entity)
    {
        foreach (Component component in entity.ComponentList)
        {
            if ((component.Class.Hooks & Hooks.Contact) != 0)
            {
                return true;
            }
        }

        return false;
    }

    private static void Tell(Entity entity, in Contact contact)
    {
        for (int i = 0; i < entity.ComponentList.Count; i++)
        {
            Component component = entity.ComponentList[i];
            if ((component.Class.Hooks & Hooks.Contact) == 0 || !component.IsCreated)
            {
                continue;
            }

            // A hook that throws is logged, and the remaining components still hear of the
            // contact.
            try
            {
                component.OnContact(contact);
            }
            catch (Exception error)
            {
                Log.Exception(error, component);
            }
        }
    }

    private static Collider Find(SimulatedBody body, ulong shape)
    {
        // A body tagged with a collider belongs to it as a whole; otherwise the shape's id decides
        // which collider was hit.
        if (body.Tag is Collider scenery)
        {
            return scenery;
        }

        foreach (RigidBodyShape candidate in body.Shapes)
        {
            if (candidate.ShapeId == shape)
            {
                return Collider.Of(candidate);
            }
        }

        throw new InvalidOperationException("A contact has no collider.");
    }

    /// <summary>Whether the same colliders have touched with other forms before this step.</summary>
    private static bool WereTouching(Arbiter arbiter, Collider a, Collider b)
    {
        SimulatedBody body = arbiter.Body1.MotionType == MotionType.Dynamic ? arbiter.Body1 : arbiter.Body2;
        foreach (Arbiter other in body.Contacts)
        {
            if (!ReferenceEquals(other, arbiter) && ReferenceEquals(other.Body1, arbiter.Body1) && ReferenceEquals(other.Body2, arbiter.Body2))
            {
                ref ContactData data = ref other.Handle.Data;
                // Only points older than this step count. Two forms that both land in this step
                // have new points only, and the search through _begun in Note sorts them out.
                if (HasOldPoint(data) && ReferenceEquals(Find(other.Body1, data.Key.Key1), a) && ReferenceEquals(Find(other.Body2, data.Key.Key2), b))
                {
                    return true;
                }
            }
        }

        return false;
    }

    private static bool HasOldPoint(in ContactData data)
    {
        // The mask says which of the four slots are in use; the flag of an unused one means
        // nothing.
        return ((data.UsageMask & ContactData.MaskContact0) != 0 && IsOld(data.Contact0))
            || ((data.UsageMask & ContactData.MaskContact1) != 0 && IsOld(data.Contact1))
            || ((data.UsageMask & ContactData.MaskContact2) != 0 && IsOld(data.Contact2))
            || ((data.UsageMask & ContactData.MaskContact3) != 0 && IsOld(data.Contact3));
    }

    private static bool IsOld(in ContactData.Contact point) => (point.Flag & ContactData.Contact.Flags.NewContact) == 0;

    private void Note(Arbiter arbiter)
    {
        ref ContactData data = ref arbiter.Handle.Data;
        Collider a = Find(arbiter.Body1, data.Key.Key1);
        Collider b = Find(arbiter.Body2, data.Key.Key2);

        // One listener on either side is enough, since Tell addresses both. Asking first spares
        // the walk through the body's contacts.
        if (!Listens(a) && !Listens(b))
        {
            return;
        }

        // Both bodies report the pair, and colliders of several forms report each of them.
        if (WereTouching(arbiter, a, b))
        {
            return;
        }

        foreach (Contact known in _begun)
        {
            if ((ReferenceEquals(known.Own, a) && ReferenceEquals(known.Other, b))
                || (ReferenceEquals(known.Own, b) && ReferenceEquals(known.Other, a)))
            {
                return;
            }
        }

        Vector3 point = arbiter.Body1.Position + data.Contact0.RelativePosition1;
        // Own is the collider of Body1, so the velocity is that of Body1 as seen from Body2: 3
        // against 1 along an axis gives 2.
        _begun.Add(new Contact(a, b, point, -(Vector3)data.Contact0.Normal, arbiter.Body1.Velocity - arbiter.Body2.Velocity));
    }
}
