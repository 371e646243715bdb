/*
 * Keeps the pairs of overlapping colliders from pass to pass and reports how they change. Stir
 * collects colliders for the coming pass; Find lets each look around, where Compare records
 * overlaps, then sorts the pairs into entered, staying and left, and moves on to the next pass.
 * Tell afterwards passes that news to the components on both sides. Stamps with the pass number on
 * colliders and pairs show what is current, so nothing has to be reset between passes.
 */
using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Emberwold.Engine;

/// <summary>
/// Finds who is inside which trigger volume. The simulation can't tell: it doesn't look at pairs that sleep or have no free
/// body. Only colliders that were stirred (moved, switched on, changed) look around; all other pairs stay as they were.
/// </summary>
internal sealed class TriggerContacts(PhysicsWorld physics)
{
    /// <summary>
    /// The key holds both instance ids, the lower first, so a pair has one entry whichever side
    /// finds it.
    /// </summary>
    private readonly Dictionary<(int, int), TriggerPair> _pairs = new();
    private readonly List<(int, int)> _ended = new();
    private readonly List<Collider> _stirred = new();
    private readonly List<(Collider A, Collider B, Hooks What)> _news = new();
    /// <summary>
    /// Queries fill this struct by reference, so an array that has grown is kept for later ones.
    /// </summary>
    private ShapeSink _near = new(new IDynamicTreeProxy[256]);
    /// <summary>
    /// Starts at 1 so that a stamp of 0 doesn't pass for one of the first pass.
    /// </summary>
    private int _pass = 1;

    /// <summary>All that can come into a volume which has no body itself.</summary>
    public HashSet<Collider> Guests { get; } = new();

    /// <summary>Has the collider look around in the next pass.</summary>
    public void Stir(Collider collider)
    {
        // The stamp keeps a collider from being listed twice in one pass.
        if (collider.StirredAt != _pass)
        {
            collider.StirredAt = _pass;
            _stirred.Add(collider);
        }
    }

    /// <summary>Ends all contacts of a collider that is being switched off or destroyed; nobody is told.</summary>
    public void Forget(Collider collider)
    {
        // The count saves walking through all pairs for a collider that touches no volume.
        if (collider.TriggerContacts == 0)
        {
            return;
        }

        foreach (((int, int) key, TriggerPair pair) in _pairs)
        {
            if (ReferenceEquals(pair.A, collider) || ReferenceEquals(pair.B, collider))
            {
                _ended.Add(key);
            }
        }

        RemoveEnded();
    }

    public void Find()
    {
        // LookAmongGuests may stir guests and so lengthen this list while it is walked. Going by
        // index with a fresh count lets them look around in this same pass, where a foreach would
        // throw.
        for (int i = 0; i < _stirred.Count; i++)
        {
            if (_stirred[i].Physics is not null)
            {
                LookAround(_stirred[i]);
            }
        }

        _stirred.Clear();
        foreach (((int, int) key, TriggerPair pair) in _pairs)
        {
            // Say a pair begins in pass 7: it has entered. If neither side is stirred in pass 8,
            // it stays without a test. If one is stirred in pass 9 and no overlap is found, SeenAt
            // is still 7, so it has left.
            if (pair.BegunAt == _pass)
            {
                _news.Add((pair.A, pair.B, Hooks.TriggerEntered));
            }
            else if (pair.SeenAt == _pass || (pair.A.StirredAt != _pass && pair.B.StirredAt != _pass))
            {
                _news.Add((pair.A, pair.B, Hooks.TriggerStaying));
            }
            else
            {
                _news.Add((pair.A, pair.B, Hooks.TriggerLeft));
                _ended.Add(key);
            }
        }

        RemoveEnded();
        // Comes last, so that whatever hooks stir during Tell counts for the next pass.
        _pass++;
    }

    public void Tell()
    {
        for (int i = 0; i < _news.Count; i++)
        {
            (Collider a, Collider b, Hooks what) = _news[i];
            Tell(a, b, what);
            Tell(b, a, what);
        }

        _news.Clear();
    }

    private static void Tell(Collider told, Collider other, Hooks what)
    {
        // Hooks may switch off and destroy anything, so each side is looked at again.
        if (told.Physics is null || other.Physics is null)
        {
            return;
        }

        // Both are read before any hook runs, since the first round of hooks may destroy the
        // collider. The entity with the body hears of it too, but only once if it is the
        // collider's own.
        Entity entity = told.Entity;
        Entity body = told.BodyEntity;
        Tell(entity, other, what);
        if (!ReferenceEquals(entity, body))
        {
            Tell(body, other, what);
        }
    }

    private static void Tell(Entity entity, Collider other, Hooks what)
    {
        // Count and the other's state are read again each time, because a hook may remove
        // components or switch the other collider off.
        for (int i = 0; i < entity.ComponentList.Count && other.Physics is not null; i++)
        {
            Component component = entity.ComponentList[i];
            if ((component.Class.Hooks & what) == 0 || !component.IsCreated)
            {
                continue;
            }

            try
            {
                switch (what)
                {
                    case Hooks.TriggerEntered:
                        component.OnTriggerEntered(other);
                        break;
                    case Hooks.TriggerStaying:
                        component.OnTriggerStaying(other);
                        break;
                    default:
                        component.OnTriggerLeft(other);
                        break;
                }
            }
            catch (Exception error)
            {
                // A hook that throws is logged, and the remaining components are still told.
                Log.Exception(error, component);
            }
        }
    }

    private void LookAround(Collider collider)
    {
        if (collider.IsAnimated)
        {
            return;
        }

        if (!collider.HasBody)
        {
            LookAmongGuests(collider);
            return;
        }

        foreach (RigidBodyShape shape in collider.Shapes)
        {
            // Only the count is reset; the array is reused. Both queries below append to it, so
            // the loop sees the finds of both trees.
            _near.Count = 0;
            physics.Simulation.DynamicTree.Query(ref _near, shape.WorldBoundingBox);
            physics.Volumes.DynamicTree.Query(ref _near, shape.WorldBoundingBox);
            for (int i = 0; i < _near.Count; i++)
            {
                var candidate = (RigidBodyShape)_near.Found[i];
                Collider other = Collider.Of(candidate);
                if (MayContact(collider, other))
                {
                    Compare(collider, other, shape, candidate);
                }
            }
        }
    }

    /// <summary>Few things have a body, but a large volume over a land covers each triangle of that.</summary>
    private void LookAmongGuests(Collider scenery)
    {
        // The first shape is looked at below, so there must be one.
        if (scenery.Shapes.Count == 0)
        {
            return;
        }

        Bounds bounds = scenery.Bounds;
        var box = new JBoundingBox(bounds.Min, bounds.Max);
        bool hasFaces = scenery.Shapes[0] is FaceShape;
        foreach (Collider guest in Guests)
        {
            if (!MayContact(scenery, guest))
            {
                continue;
            }

            foreach (RigidBodyShape shape in guest.Shapes)
            {
                if (JBoundingBox.Disjoint(box, shape.WorldBoundingBox))
                {
                    continue;
                }

                if (hasFaces)
                {
                    // A guest finds the few triangles near it faster than each triangle would find the guest.
                    Stir(guest);
                    // One stir is enough for all shapes of this guest.
                    break;
                }

                foreach (RigidBodyShape part in scenery.Shapes)
                {
                    Compare(scenery, guest, part, shape);
                }
            }
        }
    }

    private bool MayContact(Collider a, Collider b)
    {
        // A pair needs a volume and a body on at least one side, and two colliders of the same
        // body don't count. The pair rules are asked last, when the cheaper tests have passed.
        return (a.IsTrigger || b.IsTrigger)
            && (a.HasBody || b.HasBody)
            && !ReferenceEquals(a, b)
            && (a.Body is null || !ReferenceEquals(a.Body, b.Body))
            && physics.Pairs.MayMeet(a, b);
    }

    private void Compare(Collider a, Collider b, RigidBodyShape shapeA, RigidBodyShape shapeB)
    {
        // The older one is told first, whichever of them has looked around.
        (Collider first, Collider second) = a.InstanceId < b.InstanceId ? (a, b) : (b, a);
        (int, int) key = (first.InstanceId, second.InstanceId);
        // This refers to the entry inside the dictionary, so setting SeenAt changes the stored
        // pair. For an unknown key it is a null reference that mustn't be read, hence isKnown.
        // Nothing may be added while it is still in use.
        ref TriggerPair known = ref CollectionsMarshal.GetValueRefOrNullRef(_pairs, key);
        bool isKnown = !System.Runtime.CompilerServices.Unsafe.IsNullRef(ref known);
        // Colliders with several shapes get here repeatedly; once a pair is seen in this pass, the
        // costly overlap test is skipped.
        if ((isKnown && known.SeenAt == _pass) || !Overlap(shapeA, shapeB))
        {
            return;
        }

        if (isKnown)
        {
            known.SeenAt = _pass;
            return;
        }

        // BegunAt set to this pass makes Find report the pair as entered.
        _pairs.Add(key, new TriggerPair { A = first, B = second, BegunAt = _pass, SeenAt = _pass });
        // Forget relies on these counts, so each pair added here must be counted down again in
        // RemoveEnded.
        a.TriggerContacts++;
        b.TriggerContacts++;
    }

    private static bool Overlap(RigidBodyShape a, RigidBodyShape b)
    {
        // Shapes are tested at the poses of their simulated bodies, so both must be attached to
        // one.
        Jitter2.Dynamics.RigidBody bodyA = a.RigidBody;
        Jitter2.Dynamics.RigidBody bodyB = b.RigidBody;
        return NarrowPhase.Overlap(a, b, bodyA.Orientation, bodyB.Orientation, bodyA.Position, bodyB.Position);
    }

    private void RemoveEnded()
    {
        // Each key must still be in the dictionary and be listed once; otherwise the pair comes
        // out empty and its colliders are null.
        foreach ((int, int) key in _ended)
        {
            _pairs.Remove(key, out TriggerPair pair);
            pair.A.TriggerContacts--;
            pair.B.TriggerContacts--;
        }

        _ended.Clear();
    }
}
