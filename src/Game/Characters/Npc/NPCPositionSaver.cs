using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// Where a character stands, and how his limbs lie if nothing moves them any more. On a named character it comes before
/// whatever goes by his place.
/// </summary>
public sealed class NPCPositionSaver : Component, INPCStateSaver, INPCStateProvider
{
    /// <summary>The top of his bones. Without it only his place is saved.</summary>
    [Authored] private Transform? root;

    /// <summary>
    /// Whoever lives and has strayed farther than this is back where his level puts him when the player comes again.
    /// A load leaves him where he was.
    /// </summary>
    [Authored] private float farthest = float.PositiveInfinity;

    /// <summary>He has been put where he was saved.</summary>
    public event System.Action? PositionLoaded;

    /// <summary>
    /// Where he was saved, unless he was on his feet. He himself may have been put a little aside, onto the ways.
    /// </summary>
    public Vector3? LoadedPosition { get; private set; }

    public string Tag => "Position";

    public object SaveInfo => GetState();

    public Transform? Root => root;

    public object GetState()
    {
        var state = new PositionState
        {
            position = Transform.Position,
            rotation = Transform.Rotation,
            isOnFoot = Entity.Get<BaseScript>() is { usingDynamicObject: false },
        };

        // Whoever is only switched off, and not dead, still has one that moves him.
        if (root != null && root.Entity.GetInParents<Animator>(includeInactive: true) is not { ComponentEnabled: true })
        {
            foreach (RigidBody limb in FindLimbs())
            {
                state.positions.Add(new PositionState.BonePosition
                {
                    position = limb.Transform.Position,
                    rotation = limb.Transform.Rotation,
                    boneName = limb.Entity.Name,
                });
            }
        }

        return state;
    }

    public void Restore(object obj)
    {
        if (obj is PositionState state && SavedPlace.IsReal(state.position, state.rotation))
        {
            LoadedPosition = state.isOnFoot ? null : state.position;
            Transform.Rotation = state.rotation;
            PutAt(state.position);
            PositionLoaded?.Invoke();

            // Last, and so the dead lie where they lay, wherever there is ground to stand on.
            state.positions.ForEach(Restore);
        }
    }

    public IEnumerator<Wait> RestoreState(NPCStateSaver.State state)
    {
        if (state.GetState<PositionState>() is { } saved && !HasStrayed(saved))
        {
            Restore(saved);
        }

        yield break;
    }

    /// <summary>Of whoever lives no limbs are saved.</summary>
    private bool HasStrayed(PositionState saved) =>
        saved.positions.Count == 0 && Vector3.Distance(saved.position, Transform.Position) > farthest
        && Objects.FindFirst<NPCSaveHandler>() is { HasPlayerComeIn: true };

    /// <summary>Who walks stands on the mesh, and not with a shoulder in the wall.</summary>
    private void PutAt(Vector3 place)
    {
        if (Entity.Get<NavigationAgent>() is not { } agent || agent == null || !agent.Warp(place))
        {
            Transform.Position = place;
            return;
        }

        NavMesh mesh = Entity.World.GetSystem<NavigationSystem>().GetMesh(agent.Kind)!;
        if (mesh.FindClosestEdge(Transform.Position, agent.AreaMask, out _, out Vector3 normal, out float distance)
            && distance <= agent.Radius)
        {
            agent.Warp(Transform.Position + (normal * (agent.Radius * 0.5f)));
        }
    }

    private void Restore(PositionState.BonePosition saved)
    {
        RigidBody? limb = root == null ? null : FindLimbs().Find(limb => limb.Entity.Name == saved.boneName);
        if (limb == null)
        {
            Log.Error("Error restoring bone " + saved.boneName, this);
        }
        else if (SavedPlace.IsReal(saved.position, saved.rotation))
        {
            limb.Transform.SetPose(saved.position, saved.rotation);
        }
    }

    private List<RigidBody> FindLimbs()
    {
        var limbs = new List<RigidBody>();
        root!.Entity.GetAllInChildren(limbs, includeInactive: true);
        return limbs;
    }

    [SavedAs("PositionState")]
    public sealed class PositionState
    {
        public Vector3 position;
        public Quaternion rotation;

        /// <summary>He used nothing, and may have got up just then. Older saves don't know it.</summary>
        public bool isOnFoot;
        public List<BonePosition> positions = new();

        [SavedAs("BonePosition")]
        public sealed class BonePosition
        {
            public Vector3 position;
            public Quaternion rotation;
            public string boneName = "";
        }
    }
}
