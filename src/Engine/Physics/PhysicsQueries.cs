/*
 * Casts and overlaps look through up to three trees: that of the simulation, that of the limbs and
 * that of the volumes. Each starts in Begin, which takes a new query number and keeps the
 * direction, layers and trigger rule in fields, where the filters called by the trees read them. A
 * collider that was reported, or touched at the start, is marked with that number and passed over
 * from then on, so that the same search run again finds the next one. Since these fields are
 * shared, one query has to end before another begins on the same instance.
 */
using System;
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Emberwold.Engine;

/// <summary>
/// Casts and overlaps. A cast leaves out the backs of triangles and every collider that the ray or shape touches at its
/// start; a mesh or terrain counts as one collider. Limbs of animated creatures are looked for only if they have a layer that is
/// asked for.
/// </summary>
internal sealed class PhysicsQueries
{
    private const float Touching = 1e-5f;
    private const float Farthest = 1e6f;

    private readonly PhysicsWorld _physics;
    private readonly DynamicTree _solids;
    private readonly DynamicTree _limbs;
    private readonly DynamicTree _volumes;
    /// <summary>
    /// The filters are made once, in the constructor, so that a query needn't allocate delegates.
    /// </summary>
    private readonly DynamicTree.RayCastFilterPre _rayBefore;
    private readonly DynamicTree.RayCastFilterPost _rayAfter;
    private readonly DynamicTree.SweepCastFilterPre _sweepBefore;
    private readonly DynamicTree.SweepCastFilterPost _sweepAfter;
    private readonly DynamicTree.FindNearestFilterPre _isAsked;
    private readonly DynamicTree[] _trees = new DynamicTree[3];
    private ShapeSink _near = new(new IDynamicTreeProxy[256]);
    /// <summary>
    /// While this is set, the filters let no other collider through; null lets all be considered.
    /// It must be cleared after use, or later queries would still see that one alone.
    /// </summary>
    private Collider? _asked;
    private JVector _direction;
    private LayerMask _layers;
    private LayerMask _limbLayers;
    private bool _hitsTriggers;
    /// <summary>
    /// Raised before a cast or overlap tests anything; a collider whose QueryMark equals it is done
    /// with for this query.
    /// </summary>
    private int _query;

    public PhysicsQueries(PhysicsWorld physics)
    {
        _physics = physics;
        _solids = physics.Simulation.DynamicTree;
        _limbs = physics.Limbs.DynamicTree;
        _volumes = physics.Volumes.DynamicTree;
        _rayBefore = IsWanted;
        // Begin gives the direction length 1, so lambda is a distance in world units.
        _rayAfter = result => IsAhead(result.Entity, result.Lambda);
        _sweepBefore = IsWanted;
        _sweepAfter = result => IsAhead(result.Entity, result.Lambda);
        _isAsked = proxy => ReferenceEquals(Collider.Of(proxy), _asked);
    }

    /// <summary>The trees of colliders that the query has to look through.</summary>
    private ReadOnlySpan<DynamicTree> Trees
    {
        get
        {
            int count = 0;
            _trees[count++] = _solids;
            if ((_layers & _limbLayers) != 0)
            {
                _trees[count++] = _limbs;
            }

            if (_hitsTriggers)
            {
                _trees[count++] = _volumes;
            }

            return _trees.AsSpan(0, count);
        }
    }

    /// <summary>From now on, casts that want this layer look for limbs, too.</summary>
    public void NoteLimbLayer(int layer) => _limbLayers |= 1 << layer;

    public int RayCast(Vector3 origin, Vector3 direction, float length, Span<CastHit> hits, LayerMask layers, TriggerRule triggers)
    {
        if (!Begin(ref direction, ref length, layers, triggers))
        {
            return 0;
        }

        int count = 0;
        // Each round searches again from the origin, without the colliders already marked, which
        // puts the hits in order of distance. With room for four and two colliders in the way, a
        // third search fails, sets hits[2] to default, and 2 is returned.
        while (count < hits.Length && RayCastNext(origin, length, out hits[count]))
        {
            count++;
        }

        return count;
    }

    /// <summary>Against one collider alone.</summary>
    public bool RayCast(Collider collider, Vector3 origin, Vector3 direction, float length, out CastHit hit)
    {
        hit = default;
        if (!Begin(ref direction, ref length, LayerMask.All, TriggerRule.Hit))
        {
            return false;
        }

        // Set after Begin and cleared even if the search throws.
        _asked = collider;
        try
        {
            return RayCastNext(origin, length, out hit);
        }
        finally
        {
            _asked = null;
        }
    }

    public int SweepCast<T>(
        in T form, Quaternion turn, Vector3 origin, Vector3 direction, float length, Span<CastHit> hits, LayerMask layers, TriggerRule triggers)
        where T : ISupportMappable
    {
        if (!Begin(ref direction, ref length, layers, triggers))
        {
            return 0;
        }

        int count = 0;
        while (count < hits.Length && SweepCastNext(form, turn, origin, length, out hits[count]))
        {
            count++;
        }

        return count;
    }

    public int Overlap<T>(in T form, Quaternion turn, Vector3 position, Span<Collider> found, LayerMask layers, TriggerRule triggers)
        where T : ISupportMappable
    {
        Vector3 direction = Vector3.UnitY;
        float length = 1f;
        // The direction and length are only there to satisfy Begin. The direction plays no part
        // below, where the collider is tested and not the face, so triangles count from behind,
        // too.
        Begin(ref direction, ref length, layers, triggers);
        ShapeHelper.CalculateBoundingBox(form, turn, position, out JBoundingBox box);
        // The sink is kept between overlaps; without this, shapes found by the last one would be
        // tested again.
        _near.Count = 0;
        foreach (DynamicTree tree in Trees)
        {
            tree.Query(ref _near, box);
        }

        int count = 0;
        for (int i = 0; i < _near.Count && count < found.Length; i++)
        {
            var shape = (RigidBodyShape)_near.Found[i];
            Collider collider = Collider.Of(shape);
            // The box gives mere candidates. IsWanted must come first, since it puts animated
            // limbs in their places before the exact test, and the mark then keeps a mesh with
            // many touching triangles to one entry.
            if (IsWanted(collider)
                && NarrowPhase.Overlap(form, shape, turn, shape.RigidBody.Orientation, position, shape.RigidBody.Position))
            {
                collider.QueryMark = _query;
                found[count++] = collider;
            }
        }

        return count;
    }

    /// <summary>
    /// Gives back the point itself if it is within the collider or touches it, or if nothing was
    /// found. The collider needs at least one shape, whose world tells which tree to search; layers
    /// and marks don't matter here.
    /// </summary>
    public Vector3 FindClosestPoint(Collider collider, Vector3 point)
    {
        _physics.FollowTransforms();
        _asked = collider;
        // The filter used here doesn't place limbs as IsWanted does, so it is done beforehand.
        if (collider.IsAnimated)
        {
            collider.Body!.PlaceLimbs();
        }

        bool isOutside = collider.Shapes[0].RigidBody.World.DynamicTree.FindNearestPoint(
            point, _isAsked, null, out IDynamicTreeProxy? proxy, out _, out JVector nearest, out _, out float distance);
        _asked = null;
        return proxy is null || !isOutside || distance <= 0f ? point : nearest;
    }

    private bool Begin(ref Vector3 direction, ref float length, LayerMask layers, TriggerRule triggers)
    {
        _physics.FollowTransforms();
        _query++;
        _layers = layers;
        _hitsTriggers = triggers == TriggerRule.Hit;
        float size = direction.Length();
        // A direction of (0, 0, 5) becomes (0, 0, 1), while the length stays in world units. A
        // zero direction gives NaN here, which is why callers that cast must stop when the result
        // is false.
        direction /= size;
        length = MathF.Min(length, Farthest);
        _direction = direction;
        return size > 0f && length > 0f;
    }

    /// <summary>The nearest hit on a collider that this query hasn't had yet.</summary>
    private bool RayCastNext(Vector3 origin, float length, out CastHit hit)
    {
        IDynamicTreeProxy? proxy;
        JVector normal = default;
        float distance;
        do
        {
            proxy = null;
            // Each tree is searched only as far as the nearest hit so far: with length 10 and a
            // hit at 6 in the first, the next is searched up to 6. A repeated round starts from
            // the full length again, since the hit that shortened it was discarded.
            distance = length;
            foreach (DynamicTree tree in Trees)
            {
                if (tree.RayCast(
                    origin, _direction, distance, _rayBefore, _rayAfter, out IDynamicTreeProxy? met, out JVector metNormal, out float metDistance))
                {
                    (proxy, normal, distance) = (met, metNormal, metDistance);
                }
            }

            if (proxy is null)
            {
                hit = default;
                return false;
            }
        }
        while (WasTouched(proxy));

        hit = Describe(proxy, origin + ((Vector3)_direction * distance), normal, distance);
        return true;
    }

    private bool SweepCastNext<T>(in T form, Quaternion turn, Vector3 origin, float length, out CastHit hit)
        where T : ISupportMappable
    {
        IDynamicTreeProxy? proxy;
        JVector point = default;
        JVector normal = default;
        float distance;
        do
        {
            proxy = null;
            distance = length;
            foreach (DynamicTree tree in Trees)
            {
                if (tree.SweepCast(
                    form, turn, origin, _direction, distance, _sweepBefore, _sweepAfter, out IDynamicTreeProxy? met,
                    out _, out JVector metPoint, out JVector metNormal, out float metDistance))
                {
                    (proxy, point, normal, distance) = (met, metPoint, metNormal, metDistance);
                }
            }

            if (proxy is null)
            {
                hit = default;
                return false;
            }
        }
        while (WasTouched(proxy));

        hit = Describe(proxy, point, -normal, distance);
        return true;
    }

    /// <summary>
    /// A collider may be hit by one of its triangles before another one shows that it was touched from the start.
    /// </summary>
    private bool WasTouched(IDynamicTreeProxy proxy) => Collider.Of(proxy).QueryMark == _query;

    private CastHit Describe(IDynamicTreeProxy proxy, Vector3 point, Vector3 normal, float distance)
    {
        Collider collider = Collider.Of(proxy);
        // Marked only now that the hit is accepted; any earlier, WasTouched would take it for one
        // touched at the start.
        collider.QueryMark = _query;
        return new CastHit
        {
            Point = point,
            Normal = normal,
            Distance = distance,
            Collider = collider,
            Triangle = proxy is FaceShape face ? face.Number : -1,
        };
    }

    private bool IsWanted(IDynamicTreeProxy proxy)
    {
        // With a normal of (0, 1, 0), a cast straight down gives -1 and may hit; one from below
        // gives 1, one along the face 0, and both pass. Sweeps depend on this, as ground also has
        // thickness behind its face.
        return IsWanted(Collider.Of(proxy)) && (proxy is not FaceShape face || JVector.Dot(face.WorldNormal, _direction) < 0f);
    }

    private bool IsWanted(Collider collider)
    {
        bool isWanted = collider.QueryMark != _query
            && (_asked is null || ReferenceEquals(_asked, collider))
            && (_hitsTriggers || !collider.IsTrigger)
            && _layers.Contains(collider.Layer);
        // The boxes of animated limbs span the whole reach of the creature, so a limb is placed
        // exactly once a query comes near, before its form is tested.
        if (isWanted && collider.IsAnimated)
        {
            collider.Body!.PlaceLimbs(_query);
        }

        return isWanted;
    }

    private bool IsAhead(IDynamicTreeProxy? proxy, float distance)
    {
        // A hit this close counts as touched at the start: it is refused, and the mark rules out
        // the collider's other triangles as well.
        if (distance > Touching)
        {
            return true;
        }

        Collider.Of(proxy!).QueryMark = _query;
        return false;
    }
}
