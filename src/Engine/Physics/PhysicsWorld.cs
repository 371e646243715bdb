using System.Collections.Generic;
using System.Numerics;
using Jitter2;
using Jitter2.Dynamics;
using SimulatedWorld = Jitter2.World;

namespace Emberwold.Engine;

/// <summary>
/// Moves all rigid bodies of the world at each physics step and tells who has met whom. Transforms and simulated bodies
/// follow each other: what the game moves counts at once for the next cast, what physics moves shows in the transform.
/// </summary>
public sealed class PhysicsWorld : WorldSystem
{
    private readonly List<RigidBody> _bodies = new();
    private readonly List<RigidBody> _movedBodies = new();
    private readonly List<Collider> _movedColliders = new();
    private readonly List<Arbiter> _dropped = new();
    private bool _isSorted = true;
    private float _stepLength;

    public PhysicsWorld()
    {
        Simulation.SolveMode = SolveMode.Deterministic;
        Simulation.BroadPhaseFilter = Pairs;
        Simulation.DynamicTree.Filter = PairFilter.MayEverMeet;
        Limbs.DynamicTree.Filter = static (_, _) => false;
        Volumes.DynamicTree.Filter = static (_, _) => false;
        Triggers = new TriggerContacts(this);
        Contacts = new BodyContacts();
        Queries = new PhysicsQueries(this);
    }

    /// <summary>Metres a second, each second.</summary>
    public Vector3 Gravity
    {
        get => Simulation.Gravity;
        set => Simulation.Gravity = value;
    }

    /// <summary>All that is switched on.</summary>
    public IReadOnlyList<RigidBody> Bodies => _bodies;

    internal SimulatedWorld Simulation { get; } = new();

    /// <summary>
    /// The limbs of animated creatures, for casts and overlaps alone. It is never stepped, and whatever moves in the other one
    /// doesn't come across them.
    /// </summary>
    internal SimulatedWorld Limbs { get; } = new();

    /// <summary>
    /// The volumes without a body, which nothing collides with. It is never stepped. Among the solid things each move of a large
    /// volume, such as what a creature hears, would be compared with every triangle of a land.
    /// </summary>
    internal SimulatedWorld Volumes { get; } = new();

    /// <summary>Creatures with limbs that have let go.</summary>
    internal List<Fall> Falls { get; } = new();

    internal PairFilter Pairs { get; } = new();

    internal TriggerContacts Triggers { get; }

    internal BodyContacts Contacts { get; }

    internal PhysicsQueries Queries { get; }

    internal bool IsWritingBack { get; private set; }

    /// <summary>A list for bodies that look for all colliders below them, so that none has to make its own.</summary>
    internal List<Collider> Below { get; } = new();

    internal void Add(RigidBody body) => _bodies.Add(body);

    internal void Remove(RigidBody body) => _bodies.Remove(body);

    internal void NoteNewDepth() => _isSorted = false;

    internal void NoteMoved(RigidBody body) => _movedBodies.Add(body);

    internal void NoteMoved(Collider collider) => _movedColliders.Add(collider);

    /// <summary>Brings all that was moved by its transform up to date in the simulation. Costs nothing if nothing was.</summary>
    internal void FollowTransforms()
    {
        while (_movedBodies.Count + _movedColliders.Count > 0)
        {
            for (int i = 0; i < _movedBodies.Count; i++)
            {
                _movedBodies[i].FollowTransform();
            }

            _movedBodies.Clear();
            for (int i = 0; i < _movedColliders.Count; i++)
            {
                _movedColliders[i].FollowTransform();
            }

            _movedColliders.Clear();
        }
    }

    /// <summary>Makes two colliders ignore each other in collisions and trigger contacts, or heed each other again.</summary>
    internal void SetIgnored(Collider a, Collider b, bool ignored)
    {
        if (Pairs.SetIgnored(a, b, ignored))
        {
            DropContacts(a);
            DropContacts(b);
            Triggers.Stir(a);
            Triggers.Stir(b);
        }
    }

    /// <summary>Lets the collider's body meet all that it touches anew, after a change of what it may touch.</summary>
    internal void DropContacts(Collider collider)
    {
        if (collider.Shapes.Count == 0)
        {
            return;
        }

        Jitter2.Dynamics.RigidBody body = collider.Shapes[0].RigidBody;
        _dropped.AddRange(body.Contacts);
        foreach (Arbiter arbiter in _dropped)
        {
            arbiter.Body1.SetActivationState(true);
            arbiter.Body2.SetActivationState(true);
            Simulation.Remove(arbiter);
        }

        _dropped.Clear();
    }

    protected internal override void OnInput() => ShowInterpolated(1f);

    protected internal override void OnStep()
    {
        FollowTransforms();
        SortBodies();
        float length = World.Clock.StepLength;
        bool isOther = length != _stepLength;
        _stepLength = length;
        foreach (RigidBody body in _bodies)
        {
            if (isOther)
            {
                body.ApplyDrag();
            }

            body.BeginStep(length);
        }

        foreach (Fall fall in Falls)
        {
            fall.BeginStep();
        }

        Simulation.Step(length, false);
        IsWritingBack = true;
        foreach (RigidBody body in _bodies)
        {
            body.EndStep();
        }

        IsWritingBack = false;
        FollowTransforms();
        Triggers.Find();
        Contacts.Tell();
        Triggers.Tell();
    }

    protected internal override void OnMotion() => ShowInterpolated(World.Clock.StepShare);

    /// <summary>Reports who has left a volume since the last step, before the scene ends.</summary>
    protected internal override void OnSceneEnding()
    {
        FollowTransforms();
        Triggers.Find();
        Triggers.Tell();
    }

    protected internal override void OnShutdown()
    {
        Simulation.Dispose();
        Limbs.Dispose();
        Volumes.Dispose();
    }

    private void ShowInterpolated(float share)
    {
        FollowTransforms();
        IsWritingBack = true;
        foreach (RigidBody body in _bodies)
        {
            body.ShowBetween(share);
        }

        IsWritingBack = false;
    }

    /// <summary>Parents are written back before their children.</summary>
    private void SortBodies()
    {
        if (_isSorted)
        {
            return;
        }

        _isSorted = true;
        for (int i = 1; i < _bodies.Count; i++)
        {
            RigidBody body = _bodies[i];
            int place = i;
            for (; place > 0 && _bodies[place - 1].Depth > body.Depth; place--)
            {
                _bodies[place] = _bodies[place - 1];
            }

            _bodies[place] = body;
        }
    }
}
