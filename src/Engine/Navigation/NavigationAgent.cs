using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Walks over the navigation mesh to a destination, round walls and other agents. A path is found inside the call that sets
/// the destination, so all that can be read of it is right at once. Where the body is moved by something else, switch
/// <see cref="UpdatesPosition"/> off: the agent plans, the body walks. The body begins each step at <see cref="NextPosition"/>,
/// since others may have pushed the agent, and writes there where it has come to.
/// </summary>
public sealed partial class NavigationAgent : Component
{
    [Authored] private string _kind = "Person";
    [Authored] private float _speed = 3.5f;
    [Authored] private float _turningSpeed = 360f;
    [Authored] private float _acceleration = 12f;
    [Authored] private float _stoppingDistance;
    [Authored] private float _radius = 0.3f;
    [Authored] private float _height = 1.8f;
    [Authored] private float _baseOffset;
    [Authored] private int _areaMask = -1;
    [Authored] private AvoidanceQuality _avoidance = AvoidanceQuality.High;
    [Authored] private bool _updatesPosition = true;
    [Authored] private bool _updatesRotation = true;

    /// <summary>
    /// Goes only where it looks, as bodies on four legs do: it turns before it sets off, and takes bends in an arc.
    /// </summary>
    [Authored] private bool _turnsFirst;

    /// <summary>Goes where its entity goes and never moves it. The player has such an agent: others make way for him.</summary>
    [Authored] private bool _followsBody;

    /// <summary>Crosses links by itself; otherwise it waits at their start for <see cref="CompleteLink"/>.</summary>
    [Authored] private bool _crossesLinks = true;

    private readonly NavPath _path = new();
    private Vector3 _destination;

    /// <summary>Whether the agent has a destination, even while the land there is gone.</summary>
    private bool _hasDestination;

    /// <summary>Which sort of walker this is; each has a mesh of its own.</summary>
    public string Kind
    {
        get => _kind;
        set
        {
            _kind = value;
            Mesh = null;
        }
    }

    public float Speed
    {
        get => _speed;
        set => _speed = MathF.Max(0f, value);
    }

    /// <summary>Degrees a second.</summary>
    public float TurningSpeed
    {
        get => _turningSpeed;
        set => _turningSpeed = value;
    }

    public float Acceleration
    {
        get => _acceleration;
        set => _acceleration = value;
    }

    public float StoppingDistance
    {
        get => _stoppingDistance;
        set => _stoppingDistance = value;
    }

    public float Radius
    {
        get => _radius;
        set => _radius = value;
    }

    public float Height
    {
        get => _height;
        set => _height = value;
    }

    /// <summary>How far the entity's pivot stands above the ground.</summary>
    public float BaseOffset
    {
        get => _baseOffset;
        set => _baseOffset = value;
    }

    /// <summary>Areas that it walks on. The last bit lets it open doors.</summary>
    public int AreaMask
    {
        get => _areaMask;
        set => _areaMask = value;
    }

    public AvoidanceQuality Avoidance
    {
        get => _avoidance;
        set => _avoidance = value;
    }

    public bool UpdatesPosition
    {
        get => _updatesPosition;
        set => _updatesPosition = value;
    }

    public bool UpdatesRotation
    {
        get => _updatesRotation;
        set => _updatesRotation = value;
    }

    /// <inheritdoc cref="_turnsFirst"/>
    public bool TurnsFirst
    {
        get => _turnsFirst;
        set => _turnsFirst = value;
    }

    public bool CrossesLinks
    {
        get => _crossesLinks;
        set => _crossesLinks = value;
    }

    public bool FollowsBody
    {
        get => _followsBody;
        set => _followsBody = value;
    }

    /// <summary>Holds it where it is and keeps the path.</summary>
    public bool IsStopped { get; set; }

    /// <summary>Its body is somewhere beside the mesh, such as on a bench, so nobody goes round the agent.</summary>
    public bool IsAside { get; set; }

    /// <summary>The last accepted destination. Setting it is <see cref="SetDestination"/>.</summary>
    public Vector3 Destination
    {
        get => _destination;
        set => SetDestination(value);
    }

    public bool HasPath { get; private set; }

    public PathStatus PathStatus => _path.Status;

    /// <summary>Metres along the path from here to its end.</summary>
    public float RemainingDistance
    {
        get
        {
            if (!HasPath || Mesh is null)
            {
                return 0f;
            }

            float distance = Vector3.Distance(Ground, _path.Corners[NextCorner]);
            for (int i = NextCorner + 1; i < _path.Corners.Count; i++)
            {
                distance += Vector3.Distance(_path.Corners[i - 1], _path.Corners[i]);
            }

            return distance;
        }
    }

    /// <summary>The corner that it walks to now.</summary>
    public Vector3 SteeringTarget => HasPath ? _path.Corners[NextCorner] : Transform.Position;

    public bool IsOnMesh => FindPlace();

    public Vector3 Velocity
    {
        get => new(Motion.X, 0f, Motion.Y);
        set => Motion = new Vector2(value.X, value.Z);
    }

    /// <summary>The velocity along the path, before others are avoided.</summary>
    public Vector3 DesiredVelocity => new(Wish.X, 0f, Wish.Y);

    /// <summary>Where the agent is on the mesh. Writing it moves the agent there over the ground, never off it.</summary>
    public Vector3 NextPosition
    {
        get => FindPlace() ? Ground + new Vector3(0f, _baseOffset, 0f) : Transform.Position;
        set
        {
            if (FindPlace())
            {
                Slide(Mesh!.Grid.ToCells(value));
                WritePosition();
            }
        }
    }

    /// <summary>Whether the agent stands at the start of a link and waits for <see cref="CompleteLink"/>.</summary>
    public bool IsOnLink => CurrentLink is not null && !_crossesLinks;

    /// <summary>Where the link leads at whose start it waits.</summary>
    public Vector3 LinkEnd => CurrentLink is { } link ? link.EndPoint : Ground;

    /// <summary>The link that the path takes next, or none.</summary>
    public NavigationLink? NextLink
    {
        get
        {
            foreach ((int corner, int link) in _path.Links)
            {
                if (corner >= NextCorner && Mesh is not null)
                {
                    return Mesh.Links[link].Source;
                }
            }

            return null;
        }
    }

    internal NavMesh? Mesh { get; private set; }

    internal int Polygon { get; private set; }

    /// <summary>The place on the mesh, in its cells.</summary>
    internal Vector2 At { get; private set; }

    /// <summary>The place in the world, in metres.</summary>
    internal Vector2 Place => new(Mesh!.Grid.Origin.X + (At.X * Mesh.Grid.Cell), Mesh.Grid.Origin.Z + (At.Y * Mesh.Grid.Cell));

    /// <summary>Pushed over the rim of the ground, it keeps the height that it had there.</summary>
    internal Vector3 Ground => new(Place.X, GroundHeight, Place.Y);

    internal float GroundHeight { get; private set; }

    internal Vector2 Motion { get; set; }

    internal Vector2 Wish { get; set; }

    /// <summary>The direction in which the agent would go if it looked there already.</summary>
    internal Vector2 Heading { get; set; }

    /// <summary>Seconds for which others have let it go nowhere.</summary>
    internal float HeldFor { get; set; }

    internal int NextCorner { get; set; }

    /// <summary>Whether the agent has come to its destination, or as near as others let it.</summary>
    public bool IsResting { get; internal set; }

    internal NavLink? CurrentLink { get; private set; }

    internal IReadOnlyList<Vector3> Corners => _path.Corners;

    /// <summary>The polygon into which the path goes on at the next corner.</summary>
    internal int PolygonBeyondCorner => _path.Polygons[NextCorner];

    /// <summary>Finds a path now. False when the destination lies off the mesh; the old path goes on then.</summary>
    public bool SetDestination(Vector3 destination)
    {
        if (!FindPlace() || Mesh!.LocateGoal(destination, _areaMask, out _, out _) < 0)
        {
            return false;
        }

        _destination = destination;
        _hasDestination = true;
        return FindPathAgain();
    }

    public void ResetPath()
    {
        _path.Clear();
        _hasDestination = false;
        HasPath = false;
        IsResting = false;
        CurrentLink = null;
        Wish = Vector2.Zero;
    }

    /// <summary>
    /// Copies the corners that are left into a buffer, beginning with the agent's place, and gives their number.
    /// </summary>
    public int GetCorners(Span<Vector3> corners)
    {
        if (!HasPath || Mesh is null || corners.Length == 0)
        {
            return 0;
        }

        corners[0] = Ground;
        int count = Math.Min(corners.Length, _path.Corners.Count - NextCorner + 1);
        for (int i = 1; i < count; i++)
        {
            corners[i] = _path.Corners[NextCorner + i - 1];
        }

        return count;
    }

    /// <summary>
    /// Puts the agent on the mesh near a point at once: where it can get about, or exactly there, be it the top of a box. False
    /// when there is none within 2 m and the agent's height.
    /// </summary>
    public bool Warp(Vector3 point, bool isExact = false)
    {
        ResetPath();
        Motion = Vector2.Zero;
        Mesh = null;
        if (!FindPlace(point, MathF.Max(2f, _height), isExact))
        {
            return false;
        }

        Transform.Position = Ground + new Vector3(0f, _baseOffset, 0f);
        return true;
    }

    /// <summary>Moves by an offset, over the ground and along walls.</summary>
    public void Move(Vector3 offset)
    {
        if (FindPlace())
        {
            Slide(At + (new Vector2(offset.X, offset.Z) / Mesh!.Grid.Cell));
            WritePosition();
        }
    }

    /// <summary>Puts a waiting agent at the end of its link.</summary>
    public void CompleteLink()
    {
        if (CurrentLink is not { } link)
        {
            return;
        }

        CurrentLink = null;
        At = link.End;
        Polygon = link.To;
        GroundHeight = link.EndPoint.Y;
        NextCorner = Math.Min(NextCorner + 2, _path.Corners.Count - 1);
        WritePosition();
    }

    protected internal override void OnEnabled() => Entity.World.GetSystem<NavigationSystem>().Add(this);

    protected internal override void OnDisabled()
    {
        Entity.World.GetSystem<NavigationSystem>().Remove(this);
        Motion = Vector2.Zero;
        CurrentLink = null;
    }
}
