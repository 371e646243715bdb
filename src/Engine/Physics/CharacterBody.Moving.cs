using System;
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Emberwold.Engine;

/// <summary>How the body moves: by sweeps of its capsule only, so that it never jumps through anything.</summary>
public sealed partial class CharacterBody
{
    private const int MaximumTouches = 16;
    private const int SlideRounds = 4;
    private const int MostParts = 15;

    /// <summary>The upward part of a surface normal from which on the body comes to rest on it instead of slipping off.</summary>
    private const float HoldingNormal = 0.25f;

    /// <summary>The downward part from which on something above ends a rise; the head slips off all else, such as the edge of a hatch.</summary>
    private const float CeilingNormal = 0.8f;

    /// <summary>Metres in which a move restores the gap to a wall. All at once it would shake whoever walks along the wall.</summary>
    private const float MostGivingWay = 0.002f;

    private readonly BodyTouch[] _touches = new BodyTouch[MaximumTouches];
    private readonly DynamicTree.SweepCastFilterPre _isInWay;
    private readonly DynamicTree.SweepCastFilterPost _isMet;
    private ShapeSink _near = new(new IDynamicTreeProxy[64]);
    private int _touchCount;
    private float _slopeCosine;

    /// <summary>The centre of the capsule during a move.</summary>
    private Vector3 _at;

    /// <summary>The present sweep.</summary>
    private JVector _from;
    private JVector _direction;
    private float _nearest;
    private bool _hasOverlap;

    public CharacterBody()
    {
        _isInWay = IsInWay;
        _isMet = IsMet;
    }

    private float HalfLength => MathF.Max((_height * 0.5f) - _radius, 0f);

    /// <summary>Moves with collision. A length of zero only brings the result up to date.</summary>
    public void Move(Vector3 displacement)
    {
        if (Physics is null)
        {
            return;
        }

        Physics.FollowTransforms();
        _slopeCosine = MathF.Cos(_slopeLimit * Angles.ToRadians);
        Vector3 start = Transform.Position;
        Vector3 center = start + _center;
        _at = center;
        _hasOverlap = false;
        Try(displacement);
        if (_hasOverlap)
        {
            // Sweeps leave out what they begin in: the way out is free, but so is the way farther in.
            _at = center;
            float most = FindDepth() + 1e-4f;
            PushOut();
            Vector3 freed = FindDepth() > most ? center : _at;
            Try(displacement);
            if (FindDepth() > most)
            {
                // Squeezed from above and below, it can still get out sideways.
                _at = freed;
                Try(displacement with { Y = 0f });
                _at = FindDepth() > most ? freed : _at;
            }
        }

        Vector3 made = _at - center;
        if (made != Vector3.Zero)
        {
            Transform.Position = start + made;
        }

        float time = Entity.World.Clock.Frame;
        Velocity = time > 0f ? made / time : Vector3.Zero;
    }

    private void Try(Vector3 displacement)
    {
        _touchCount = 0;
        IsGrounded = HasHitWall = false;
        if (displacement.Y > 0f)
        {
            MoveUpright(Vector3.UnitY, displacement.Y, CeilingNormal, out _);
        }

        var sideways = new Vector3(displacement.X, 0f, displacement.Z);
        if (sideways.LengthSquared() > 1e-10f)
        {
            // Each part climbs one step of steep stairs at most; a long way in one go would have to climb several at once.
            int parts = 1 + (int)MathF.Min(sideways.Length() / (_radius * 0.25f), MostParts);
            sideways /= parts;
            for (int i = 0; i < parts; i++)
            {
                Vector3 from = _at;
                if (Slide(sideways, out Vector3 wall))
                {
                    HasHitWall = true;
                    if (displacement.Y <= 0f && _stepOffset > 0f)
                    {
                        TryStep(from, sideways, wall);
                    }
                }
            }
        }

        if (displacement.Y <= 0f)
        {
            Sink(-displacement.Y);
        }
    }

    /// <summary>
    /// The sideways part. Ground that can be walked on lifts the way and keeps its horizontal length; all else is an upright
    /// wall. True if there was a wall, with the direction away from the one that is most in the way.
    /// </summary>
    private bool Slide(Vector3 way, out Vector3 mainWall)
    {
        bool hasWall = false;
        Vector3 wish = way;
        Vector3 ground = Vector3.UnitY;
        Vector3 lastWall = Vector3.Zero;
        mainWall = Vector3.Zero;
        for (int round = 0; round < SlideRounds; round++)
        {
            Vector3 path = way with { Y = MathF.Max(0f, -((ground.X * way.X) + (ground.Z * way.Z)) / ground.Y) };
            float length = path.Length();
            if (length < 1e-5f)
            {
                break;
            }

            if (!Advance(path / length, length, out Obstacle obstacle))
            {
                break;
            }

            way *= 1f - (obstacle.Made / length);
            if (obstacle.Normal.Y >= _slopeCosine)
            {
                ground = obstacle.Normal;
                continue;
            }

            hasWall = true;
            var wall = new Vector3(obstacle.Normal.X, 0f, obstacle.Normal.Z);
            float size = wall.Length();
            if (size < 0.05f)
            {
                break;
            }

            wall /= size;
            if (Vector3.Dot(wish, wall) < Vector3.Dot(wish, mainWall))
            {
                mainWall = wall;
            }

            way -= wall * Vector3.Dot(way, wall);
            if (Vector3.Dot(way, lastWall) < 0f || Vector3.Dot(way, wish) < -1e-6f)
            {
                // A corner: this wall pushes back into the one before, or back to where he came from.
                break;
            }

            lastWall = wall;
            float gap = obstacle.Gap * obstacle.Cosine;
            if (gap < _skin * 0.5f)
            {
                way += wall * MathF.Min((_skin * 0.5f) - gap, MostGivingWay);
            }
        }

        return hasWall;
    }

    /// <summary>
    /// The same way again, lifted by the height of a step; kept only if it leads farther and up onto walkable ground. A short way
    /// is made long enough for a foothold. Who walks along the step stays beside it.
    /// </summary>
    private void TryStep(Vector3 from, Vector3 sideways, Vector3 wall)
    {
        float inward = -Vector3.Dot(sideways, wall);
        if (inward < 0.1f * sideways.Length())
        {
            return;
        }

        Vector3 plain = _at;
        int touches = _touchCount;
        float reached = Vector3.Dot(plain - from, sideways);
        _at = from;
        MoveUpright(Vector3.UnitY, _stepOffset, CeilingNormal, out _);
        float lift = _at.Y - from.Y;
        Slide(sideways - (wall * MathF.Max(0f, _skin + (_radius * 0.05f) - inward)), out _);
        bool lands = Advance(-Vector3.UnitY, lift + _skin, out Obstacle ground)
            && Vector3.Dot(_at - from, sideways) > reached + 1e-6f
            && _at.Y > plain.Y + 1e-4f
            && ground.Normal.Y >= HoldingNormal
            && ground.Point.Y - (from.Y - (_height * 0.5f)) + _skin <= _stepOffset + 0.06f
            && FindSurfaceNormal(ground).Y >= _slopeCosine - 1e-3f;
        if (!lands)
        {
            _at = plain;
        }

        _touchCount = touches;
    }

    /// <summary>The downward part, which also restores the gap to the ground.</summary>
    private void Sink(float depth)
    {
        if (!MoveUpright(-Vector3.UnitY, depth, HoldingNormal, out Obstacle ground))
        {
            return;
        }

        IsGrounded = true;
        if (ground.Gap < _skin * 0.9f)
        {
            int touches = _touchCount;
            Advance(Vector3.UnitY, _skin - ground.Gap, out _);
            _touchCount = touches;
        }
    }

    /// <summary>Moves up or down and slips off what is steep. True if something has held it, by a normal that is upright enough.</summary>
    private bool MoveUpright(Vector3 upright, float length, float holdingNormal, out Obstacle obstacle)
    {
        obstacle = default;
        Vector3 direction = upright;
        for (int round = 0; round < 3 && length > 1e-5f && Advance(direction, length, out obstacle); round++)
        {
            if (-Vector3.Dot(obstacle.Normal, upright) >= holdingNormal)
            {
                return true;
            }

            Vector3 way = direction * (length - obstacle.Made);
            way -= obstacle.Normal * Vector3.Dot(way, obstacle.Normal);
            length = way.Length();
            direction = way / MathF.Max(length, 1e-5f);
        }

        return false;
    }

    /// <summary>Moves straight on until the skin meets something. True if it did.</summary>
    private bool Advance(Vector3 direction, float length, out Obstacle obstacle)
    {
        obstacle = default;
        _from = _at;
        _direction = direction;
        _nearest = length + (4f * _skin);
        bool hit = Physics!.Simulation.DynamicTree.SweepCastCapsule(
            _radius, HalfLength, JQuaternion.Identity, _from, _direction, _nearest, _isInWay, _isMet,
            out IDynamicTreeProxy? proxy, out _, out JVector point, out JVector inward, out float gap);
        if (!hit)
        {
            _at += direction * length;
            return false;
        }

        float cosine = JVector.Dot(inward, _direction);
        float free = gap - (_skin / MathF.Max(0.25f, cosine));
        if (free >= length)
        {
            _at += direction * length;
            return false;
        }

        float made = MathF.Max(0f, free);
        _at += direction * made;
        obstacle = new Obstacle(proxy!, point, -(Vector3)inward, gap, cosine, made);
        NoteTouch(new BodyTouch(Collider.Of(proxy!), point, obstacle.Normal, direction));
        return true;
    }

    /// <summary>A surface that is met again in the same move counts once.</summary>
    private void NoteTouch(in BodyTouch touch)
    {
        foreach (ref readonly BodyTouch known in Touches)
        {
            if (ReferenceEquals(known.Collider, touch.Collider) && Vector3.Dot(known.Normal, touch.Normal) > 0.999f)
            {
                return;
            }
        }

        if (_touchCount < MaximumTouches)
        {
            _touches[_touchCount++] = touch;
        }
    }

    /// <summary>
    /// Refuses cheaply what the sweep can't meet: own parts, volumes, and triangles that face away or whose plane lies beyond
    /// what was met so far. On level ground one exact test is left of twenty.
    /// </summary>
    private bool IsInWay(IDynamicTreeProxy proxy)
    {
        if (!IsSolid(Collider.Of(proxy)))
        {
            return false;
        }

        if (proxy is not FaceShape face)
        {
            return true;
        }

        JVector normal = face.WorldNormal;
        float approach = -JVector.Dot(normal, _direction);
        if (approach < 1e-5f)
        {
            return false;
        }

        float height = face.GetHeight(_from, normal);
        return height > 0f && height - _radius - (HalfLength * MathF.Abs(normal.Y)) < (_nearest - 1e-4f) * approach;
    }

    private bool IsMet(DynamicTree.SweepCastResult result)
    {
        if (result.Lambda <= 0f)
        {
            _hasOverlap = true;
            return false;
        }

        if (JVector.Dot(result.Normal, _direction) <= 0f)
        {
            return false;
        }

        _nearest = MathF.Min(_nearest, result.Lambda);
        return true;
    }

    private bool IsSolid(Collider other) => !ReferenceEquals(other, this) && !other.IsTrigger && Physics!.Pairs.MayMeet(this, other);

    /// <summary>Of the surface itself; at the edge of a stair the contact's normal is steep though its top is level.</summary>
    private Vector3 FindSurfaceNormal(in Obstacle obstacle)
    {
        if (obstacle.Normal.Y >= _slopeCosine)
        {
            return obstacle.Normal;
        }

        if (obstacle.Proxy is FaceShape face)
        {
            return face.WorldNormal;
        }

        var inward = new Vector3(-obstacle.Normal.X, 0f, -obstacle.Normal.Z);
        inward = inward.LengthSquared() > 1e-8f ? Vector3.Normalize(inward) * 0.01f : Vector3.Zero;
        Vector3 above = obstacle.Point + inward + new Vector3(0f, 0.1f, 0f);
        return ((RigidBodyShape)obstacle.Proxy).RayCast(above, -JVector.UnitY, out JVector normal, out _) && normal != JVector.Zero
            ? normal
            : obstacle.Normal;
    }

    /// <summary>Leaves what has come into the body: a lift that rose, a door that closed. Free bodies have to give way themselves.</summary>
    private void PushOut()
    {
        bool moves = true;
        for (int round = 0; round < 4 && moves; round++)
        {
            moves = false;
            FindNear();
            for (int i = 0; i < _near.Count; i++)
            {
                if (GetDepth((RigidBodyShape)_near.Found[i], out Vector3 outward) is var depth && depth >= _skin * -0.1f)
                {
                    Vector3 before = _at;
                    Advance(outward, depth + (_skin * 0.5f), out _);
                    moves |= Vector3.DistanceSquared(before, _at) > 1e-10f;
                }
            }
        }
    }

    /// <summary>How deep the body is in something, at the worst; 0 where it is free.</summary>
    private float FindDepth()
    {
        FindNear();
        float deepest = 0f;
        for (int i = 0; i < _near.Count; i++)
        {
            deepest = MathF.Max(deepest, GetDepth((RigidBodyShape)_near.Found[i], out _));
        }

        return deepest;
    }

    private void FindNear()
    {
        var reach = new Vector3(_radius + _skin, (_height * 0.5f) + _skin, _radius + _skin);
        _near.Count = 0;
        Physics!.Simulation.DynamicTree.Query(ref _near, new JBoundingBox(_at - reach, _at + reach));
    }

    /// <summary>How deep the body is in a form; below 0 beside it, and for all that the body needn't leave.</summary>
    private float GetDepth(RigidBodyShape shape, out Vector3 outward)
    {
        outward = default;
        if (!IsSolid(Collider.Of(shape)) || shape.RigidBody.MotionType == Jitter2.Dynamics.MotionType.Dynamic || IsBehind(shape))
        {
            return float.MinValue;
        }

        bool isFound = NarrowPhase.Collision(
            SupportPrimitives.CreateCapsule(_radius, HalfLength), shape, JQuaternion.Identity, shape.RigidBody.Orientation, _at,
            shape.RigidBody.Position, out _, out _, out JVector inward, out float depth);
        outward = -(Vector3)inward;
        return isFound ? depth : float.MinValue;
    }

    private bool IsBehind(RigidBodyShape shape)
    {
        return shape is FaceShape face && face.GetHeight(_at, face.WorldNormal) < 0f;
    }

    /// <summary>What has ended a straight advance, with the way to it and the way made.</summary>
    private readonly record struct Obstacle(IDynamicTreeProxy Proxy, Vector3 Point, Vector3 Normal, float Gap, float Cosine, float Made);
}
