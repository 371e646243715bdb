using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The pose of an entity and its place in the hierarchy. Axes are x right, y up, z forward; Euler angles are degrees that
/// turn by roll (z), then pitch (x), then yaw (y), and are read back in 0 to 360.
/// </summary>
public class Transform : EngineObject
{
    private readonly List<Transform> _children = new(0);
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _matrix = Matrix4x4.Identity;
    private Quaternion _rotation = Quaternion.Identity;
    private bool _isStale;
    private bool _standsAlone;
    private IPoseFollower[] _followers = [];
    private int _followerCount;

    internal Entity? Owner { get; set; }

    public Entity Entity => Owner ?? throw Destroyed();

    public Transform? Parent { get; internal set; }

    public int ChildCount => _children.Count;

    public Transform Root
    {
        get
        {
            Transform root = this;
            while (root.Parent is { } parent)
            {
                root = parent;
            }

            return root;
        }
    }

    /// <summary>Rises whenever the world pose may have changed since it was last read.</summary>
    public int ChangeCount { get; private set; }

    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            _localPosition = value;
            MarkStale();
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            _localRotation = value;
            MarkStale();
        }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            _localScale = value;
            MarkStale();
        }
    }

    public Vector3 LocalEulerAngles
    {
        get => Angles.FromRotation(_localRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Above is null ? value : Above.PointToLocal(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Refresh();
            return _rotation;
        }

        set => LocalRotation = Above is null ? value : Quaternion.Normalize(Quaternion.Inverse(Above.Rotation) * value);
    }

    public Vector3 EulerAngles
    {
        get => Angles.FromRotation(Rotation);
        set => Rotation = Angles.ToRotation(value);
    }

    /// <summary>The scale in the world, without the shear that turned and scaled parents can cause.</summary>
    public Vector3 Scale
    {
        get
        {
            Vector3 scale = _localScale;
            for (Transform? above = Above; above is not null; above = above.Above)
            {
                scale *= above._localScale;
            }

            return scale;
        }
    }

    /// <summary>For row vectors: <c>Vector3.Transform(local, matrix)</c> is the point in the world.</summary>
    public Matrix4x4 LocalToWorld
    {
        get
        {
            Refresh();
            return _matrix;
        }
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>Place among the siblings; it decides the drawing order of the interface.</summary>
    public int SiblingIndex
    {
        get => Parent is null ? Entity.World.IndexOfRoot(Entity) : Parent._children.IndexOf(this);
        set
        {
            if (Parent is null)
            {
                Entity.World.MoveRoot(Entity, value);
                return;
            }

            List<Transform> siblings = Parent._children;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent.OnChildrenChanged();
        }
    }

    /// <summary>
    /// The pose doesn't follow the parent: a canvas on the screen may belong to somebody who walks through the world.
    /// </summary>
    internal bool StandsAlone
    {
        get => _standsAlone;
        set
        {
            if (_standsAlone != value)
            {
                _standsAlone = value;
                MarkStale();
            }
        }
    }

    /// <summary>The node that the local pose is relative to.</summary>
    private Transform? Above => _standsAlone ? null : Parent;

    public Transform GetChild(int index) => _children[index];

    /// <summary>Moves this node below another one, or to the roots, with its place in the world or its local pose kept.</summary>
    public void SetParent(Transform? parent, bool keepWorldPose = true)
    {
        if (ReferenceEquals(parent, Parent))
        {
            return;
        }

        if (parent is not null && (parent.IsDead || parent.IsChildOf(this)))
        {
            throw new InvalidOperationException($"'{Entity.Name}' can't go below '{parent}'.");
        }

        if (!keepWorldPose)
        {
            Entity.MoveTo(parent);
            return;
        }

        Vector3 position = Position;
        Quaternion rotation = Rotation;
        Vector3 scale = Scale;
        Entity.MoveTo(parent);
        Vector3 above = parent?.Scale ?? Vector3.One;
        _localScale = new Vector3(Ratio(scale.X, above.X), Ratio(scale.Y, above.Y), Ratio(scale.Z, above.Z));
        Position = position;
        Rotation = rotation;
    }

    /// <summary>True for the node itself and all below it.</summary>
    public bool IsChildOf(Transform other)
    {
        for (Transform? node = this; node is not null; node = node.Parent)
        {
            if (ReferenceEquals(node, other))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>One change instead of two; used for every bone of every frame.</summary>
    public void SetLocalPose(Vector3 position, Quaternion rotation)
    {
        _localPosition = position;
        _localRotation = rotation;
        MarkStale();
    }

    public void SetPose(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    public Vector3 PointToWorld(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    public Vector3 PointToLocal(Vector3 world)
    {
        return Matrix4x4.Invert(LocalToWorld, out Matrix4x4 inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;
    }

    /// <summary>Turns a direction; its length stays.</summary>
    public Vector3 DirectionToWorld(Vector3 local) => Vector3.Transform(local, Rotation);

    public Vector3 DirectionToLocal(Vector3 world) => Vector3.Transform(world, Quaternion.Inverse(Rotation));

    public void LookAt(Vector3 point) => LookAt(point, Vector3.UnitY);

    public void LookAt(Vector3 point, Vector3 up)
    {
        Vector3 direction = point - Position;
        if (direction.LengthSquared() > 0f)
        {
            Rotation = Angles.Look(direction, up);
        }
    }

    public override string ToString() => Owner is null ? "a destroyed transform" : Owner.ToString();

    internal void AddFollower(IPoseFollower follower)
    {
        if (_followerCount == _followers.Length)
        {
            Array.Resize(ref _followers, _followerCount + 1);
        }

        _followers[_followerCount++] = follower;
    }

    internal void RemoveFollower(IPoseFollower follower)
    {
        int place = Array.IndexOf(_followers, follower, 0, _followerCount);
        if (place >= 0)
        {
            _followerCount--;
            Array.Copy(_followers, place + 1, _followers, place, _followerCount - place);
            _followers[_followerCount] = null!;
        }
    }

    internal void LinkTo(Transform? parent)
    {
        if (Parent is { } former)
        {
            former._children.Remove(this);
            former.OnChildrenChanged();
        }

        Parent = parent;
        if (parent is not null)
        {
            parent._children.Add(this);
            parent.OnChildrenChanged();
        }

        MarkStale();
    }

    internal void SetPoseUnder(Entity? parent, Vector3 position, Quaternion rotation)
    {
        if (parent is null)
        {
            LocalPosition = position;
            LocalRotation = rotation;
            return;
        }

        LocalPosition = parent.Transform.PointToLocal(position);
        LocalRotation = Quaternion.Normalize(Quaternion.Inverse(parent.Transform.Rotation) * rotation);
    }

    internal virtual void CopyTo(Transform copy)
    {
        copy._localPosition = _localPosition;
        copy._localRotation = _localRotation;
        copy._localScale = _localScale;
        copy._isStale = true;
    }

    /// <summary>Content may say some things of a rectangle shorter than by its fields.</summary>
    internal virtual bool TryReadShortForm(ContentReader reader, string name) => false;

    /// <summary>Called after content has set the fields.</summary>
    internal void TakeFields() => MarkStale();

    /// <summary>For rectangles, whose layout depends on which children there are, in which order, and which are active.</summary>
    protected internal virtual void OnChildrenChanged()
    {
    }

    /// <summary>Called by whatever changes the local pose.</summary>
    protected void MarkStale()
    {
        if (_isStale)
        {
            return;
        }

        _isStale = true;
        ChangeCount++;
        for (int i = 0; i < _followerCount; i++)
        {
            _followers[i].NoteMove();
        }

        for (int i = 0; i < _children.Count; i++)
        {
            if (!_children[i]._standsAlone)
            {
                _children[i].MarkStale();
            }
        }
    }

    /// <summary>Brings the pose up to date with all changes made to this node and those above it.</summary>
    protected void Refresh()
    {
        if (IsDead)
        {
            throw Destroyed();
        }

        if (!_isStale)
        {
            return;
        }

        _isStale = false;
        Transform? above = Above;
        above?.Refresh();
        _localPosition = FindPlace(_localPosition);
        Matrix4x4 local = Matrix4x4.CreateFromQuaternion(_localRotation);
        local.M11 *= _localScale.X;
        local.M12 *= _localScale.X;
        local.M13 *= _localScale.X;
        local.M21 *= _localScale.Y;
        local.M22 *= _localScale.Y;
        local.M23 *= _localScale.Y;
        local.M31 *= _localScale.Z;
        local.M32 *= _localScale.Z;
        local.M33 *= _localScale.Z;
        local.Translation = _localPosition;
        if (above is null)
        {
            _matrix = local;
            _rotation = _localRotation;
            return;
        }

        _matrix = local * above._matrix;
        _rotation = Quaternion.Normalize(above._rotation * _localRotation);
    }

    /// <summary>For rectangles, whose place depends on that of their parent.</summary>
    protected virtual Vector3 FindPlace(Vector3 localPosition) => localPosition;

    private static float Ratio(float value, float by) => by == 0f ? value : value / by;

    private static InvalidOperationException Destroyed() => new("This transform has been destroyed.");
}
