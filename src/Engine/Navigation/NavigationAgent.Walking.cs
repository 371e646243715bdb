using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <content>How the agent gets over the ground, step by step, as the crowd tells it.</content>
public sealed partial class NavigationAgent
{
    /// <summary>How far the agent has come over the present link, from 0 to 1.</summary>
    private float _linkShare;

    /// <summary>
    /// Looks for the mesh under the entity when the place isn't known yet. On a new mesh the way is found anew.
    /// </summary>
    internal bool FindPlace()
    {
        NavMesh? mesh = Entity.World.GetSystem<NavigationSystem>().GetMesh(_kind);
        if (mesh is not null && !_followsBody && (ReferenceEquals(mesh, Mesh) || CurrentLink is not null))
        {
            return true; // who is in the air goes on to the link's end
        }

        if (!FindPlace(Transform.Position - new Vector3(0f, _baseOffset, 0f), 1f))
        {
            return false;
        }

        if (_hasDestination)
        {
            bool wasResting = IsResting;
            FindPathAgain();
            IsResting = wasResting;
        }

        return true;
    }

    /// <summary>Comes along with the body, wherever that is, and notes how fast it moves.</summary>
    internal bool Follow(float seconds)
    {
        const float Leap = 1f;
        const float Smoothing = 12f;
        if (Entity.World.GetSystem<NavigationSystem>().GetMesh(_kind) is not { } mesh)
        {
            return false;
        }

        Vector3 position = Transform.Position;
        Vector2 way = Mesh is null ? Vector2.Zero : new Vector2(position.X, position.Z) - Place;
        Motion = way.Length() < Leap ? Vector2.Lerp(Motion, way / seconds, 1f - MathF.Exp(-Smoothing * seconds)) : Vector2.Zero;
        Mesh = mesh;
        At = mesh.Grid.ToCells(position);
        GroundHeight = position.Y - _baseOffset;
        return true;
    }

    internal bool FindPathAgain()
    {
        int corner = NextCorner;
        HasPath = Mesh!.FindPath(Polygon, At, _destination, _areaMask, _path);
        NextCorner = HasPath ? Math.Min(1, _path.Corners.Count - 1) : corner;
        IsResting = false;
        CurrentLink = null;
        return HasPath;
    }

    /// <summary>Goes straight to a point as far as the ground lets it, then along the wall.</summary>
    internal void Slide(Vector2 target)
    {
        for (int i = 0; i < 3; i++)
        {
            int polygon = Polygon;
            bool isFree = Mesh!.Walk(ref polygon, At, target, _areaMask, out float share, out Vector2 wall);
            Polygon = polygon;
            if (isFree)
            {
                At = target;
                break;
            }

            // A hair off the wall, or the next walk begins in it.
            Vector2 rest = (target - At) * (1f - share);
            At = Vector2.Lerp(At, target, share) + (wall * 0.01f);
            target = At + rest - (wall * Vector2.Dot(rest, wall));
        }

        // Pushed over the rim of its polygon, it has no ground of its own for a moment: the former height is right then.
        float height = Mesh!.ToWorld(Polygon, At).Y;
        GroundHeight = height > Mesh.Grid.Origin.Y ? height : GroundHeight;
    }

    internal void WritePosition()
    {
        if (_updatesPosition)
        {
            Vector2 place = Place;
            Transform.Position = new Vector3(place.X, GroundHeight + _baseOffset, place.Y);
        }
    }

    internal bool IsLinkStart(int corner) => FindLink(corner) >= 0;

    /// <summary>True when the corner that was reached is the start of a link, which now has to be crossed.</summary>
    internal bool BeginLink()
    {
        int link = FindLink(NextCorner);
        CurrentLink = link < 0 ? null : Mesh!.Links[link];
        _linkShare = 0f;
        return link >= 0;
    }

    /// <summary>Goes on in a straight line through the air; the end puts the agent back on the mesh.</summary>
    internal void CrossLink(float seconds)
    {
        NavLink link = CurrentLink!;
        _linkShare += _speed * seconds / MathF.Max(0.1f, Vector3.Distance(link.StartPoint, link.EndPoint));
        if (_linkShare >= 1f)
        {
            CompleteLink();
        }
        else if (_updatesPosition)
        {
            Transform.Position = Vector3.Lerp(link.StartPoint, link.EndPoint, _linkShare) + new Vector3(0f, _baseOffset, 0f);
        }
    }

    private int FindLink(int corner)
    {
        foreach ((int start, int link) in _path.Links)
        {
            if (start == corner)
            {
                return link;
            }
        }

        return -1;
    }

    private bool FindPlace(Vector3 point, float reach, bool isExact = false)
    {
        Mesh = Entity.World.GetSystem<NavigationSystem>().GetMesh(_kind);
        if (Mesh is null)
        {
            return false;
        }

        Vector3 nearest;
        Vector2 at;
        Polygon = isExact ? Mesh.Locate(point, reach, _areaMask, out nearest, out at)
            : Mesh.LocateWidest(point, reach, _areaMask, out nearest, out at);
        if (Polygon < 0)
        {
            Mesh = null;
            return false;
        }

        At = at;
        GroundHeight = nearest.Y;
        return true;
    }
}
