using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;

namespace Emberwold.Engine;

/// <summary>
/// Brings the ways over a level, or over a piece of land that comes and goes, into the level's navigation meshes. The build has
/// found its cells already (see <see cref="WaysBuild"/>); where there is no such file, a worker finds them now, which takes about
/// a second. Agents start to walk when the meshes are there.
/// </summary>
public sealed class NavigationSurface : Component
{
    internal const float UsualCellSize = 0.15f;

    [Authored] private List<AgentKind> _kinds = [new()];

    /// <summary>What is walked on and what is in the way. Leave out what moves.</summary>
    [Authored] private LayerMask _layers = Physics.UsualLayers;

    /// <summary>In metres. All surfaces of a level need the same; wide land makes do with 0.25.</summary>
    [Authored] private float _cellSize = UsualCellSize;

    /// <summary>
    /// Leave at 0 for a whole level. Otherwise this is a piece of land, as wide as said from the entity's place on: what stands
    /// below the entity counts, and at its edges the ways go on into other pieces.
    /// </summary>
    [Authored] private Vector2 _pieceSize;

    /// <summary>The name of the file with its cells; a level's has that of the level.</summary>
    [Authored] private string _file = "";

    private WalkGrid[]? _grids;
    private Task<WalkGrid[]?>? _work;
    private bool _isFromFile;

    internal IEnumerable<(AgentKind Kind, WalkGrid Grid)> Grids => _kinds.Zip(_grids!);

    internal Vector2 PieceSize
    {
        set => _pieceSize = value;
    }

    internal string File
    {
        set => _file = value;
    }

    internal bool IsPiece => _pieceSize != Vector2.Zero;

    /// <summary>Makes the meshes now and waits for them.</summary>
    public void BuildNow()
    {
        if (_grids is null)
        {
            if (_work is null)
            {
                Begin();
            }

            while (_grids is null)
            {
                Finish();
            }
        }

        Entity.World.GetSystem<NavigationSystem>().FinishJoining();
    }

    /// <summary>
    /// Finds the cells for the file among some entities, which needn't be part of a running scene. Those of a piece are given from
    /// its own corner: it may lie anywhere.
    /// </summary>
    internal IReadOnlyList<(AgentKind Kind, WalkGrid Grid)> FindCells(IReadOnlyList<Entity> roots)
    {
        _grids = Find(CollectTriangles(roots), FindLimits(roots));
        Place(_grids, -Transform.Position);
        return Grids.ToArray();
    }

    /// <summary>The file below the content folders, without its extension.</summary>
    internal string GetFile(string level) => "Ways/" + (_file.Length > 0 ? _file : level);

    protected internal override void OnEnabled()
    {
        if (_grids is not null)
        {
            Entity.World.GetSystem<NavigationSystem>().Join(this);
        }
    }

    protected internal override void OnStarted()
    {
        if (_grids is null)
        {
            Begin();
        }
    }

    protected internal override void OnFrame()
    {
        if (_work is { IsCompleted: true })
        {
            Finish();
        }
    }

    protected internal override void OnDisabled() => Entity.World.GetSystem<NavigationSystem>().Leave(this);

    private void Begin()
    {
        string path = GetFile(Entity.World.Scenes.Active.Name);
        if (Assets.FindFile(path, WalkGridFile.Extension) is { } file)
        {
            _isFromFile = true;
            _work = Entity.World.SideWork.Begin(() => WalkGridFile.Read(file, _kinds, _cellSize));
            return;
        }

        BeginFromColliders();
    }

    private void BeginFromColliders()
    {
        IReadOnlyList<Entity> roots = IsPiece ? [Entity] : Entity.World.Roots;
        List<Vector3> triangles = CollectTriangles(roots);
        Bounds? limits = FindLimits(roots);
        _work = Entity.World.SideWork.Begin<WalkGrid[]?>(() => Find(triangles, limits));
    }

    private void Finish()
    {
        Task<WalkGrid[]?> work = _work!;
        _work = null;
        _grids = work.GetAwaiter().GetResult();
        if (_isFromFile && _grids is not null)
        {
            Place(_grids, Transform.Position);
        }

        _isFromFile = false;
        if (_grids is null)
        {
            Log.Warning("The file of ways was made for other walkers or by an older build.", this);
            BeginFromColliders();
            return;
        }

        Entity.World.GetSystem<NavigationSystem>().Join(this);
    }

    /// <summary>Unlike other searches this one goes by the entities' own switches: in the build no entity is active.</summary>
    private static void CollectSwitchedOn(Entity entity, List<Collider> found)
    {
        if (!entity.IsSelfActive)
        {
            return;
        }

        entity.GetAll(found);
        for (int i = 0; i < entity.Transform.ChildCount; i++)
        {
            CollectSwitchedOn(entity.Transform.GetChild(i).Entity, found);
        }
    }

    /// <summary>Colliders may only be read on the main thread. Limbs of who walks are no scenery.</summary>
    private List<Vector3> CollectTriangles(IReadOnlyList<Entity> roots)
    {
        var colliders = new List<Collider>();
        foreach (Entity root in roots)
        {
            CollectSwitchedOn(root, colliders);
        }

        var triangles = new List<Vector3>();
        foreach (Collider collider in colliders)
        {
            if (collider.ComponentEnabled && !collider.IsTrigger && _layers.Contains(collider.Entity.Layer)
                && collider.Entity.GetInParents<RigidBody>(includeInactive: true) is null
                && collider.Entity.GetInParents<CharacterBody>(includeInactive: true) is null)
            {
                ColliderTriangles.Add(collider, triangles);
            }
        }

        return triangles;
    }

    private void Place(WalkGrid[] grids, Vector3 way)
    {
        foreach (WalkGrid grid in IsPiece ? grids : [])
        {
            grid.Move(way);
        }
    }

    private Bounds? FindLimits(IReadOnlyList<Entity> roots)
    {
        if (IsPiece)
        {
            return new Bounds(Transform.Position, Transform.Position + new Vector3(_pieceSize.X, 0f, _pieceSize.Y));
        }

        return roots.Select(root => root.GetInChildren<NavigationBounds>(includeInactive: true))
            .FirstOrDefault(bounds => bounds != null)?.Bounds;
    }

    private WalkGrid[] Find(List<Vector3> triangles, Bounds? limits)
    {
        return _kinds.Select(kind => new WalkGridBuilder(triangles, kind, _cellSize, limits, IsPiece).Build()).ToArray();
    }
}
