/*
 * Moves the particles of one layer and turns them into billboards or mesh instances. Particles
 * makes one swarm per layer, links them when all exist, and calls Restart before a run; each frame
 * in sight it then calls Advance on all of them and Show afterwards. Advance moves what is there,
 * tries rays for touches, and only then makes the layer's own new ones. The living are the first
 * Count entries of a fixed array, in no lasting order. Show adds sprites to the list at once, but
 * only stores solid pieces, which AddTo hands over later.
 */
using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>All particles of one layer that are in the air.</summary>
internal sealed class ParticleSwarm
{
    /// <summary>Below this speed, in metres a second, what has fallen down lies still.</summary>
    private const float RestSpeed = 0.3f;

    /// <summary>How far below an effect its ground is looked for.</summary>
    private const float GroundReach = 8f;

    /// <summary>Flashes, rings and the like, of which there are fewer, come whole, as do solid pieces without a trail.</summary>
    private const float FewestToThin = 6f;

    /// <summary>Solid pieces right before the eye would fill the picture: none is larger than this share of its distance.</summary>
    private const float LargestInSight = 0.22f;

    private readonly Particles _owner;
    private readonly ParticleLayer _layer;
    /// <summary>
    /// Its length is the limit: what is born beyond it is dropped. Entries from Count on are
    /// leftovers that Add overwrites whole.
    /// </summary>
    private readonly Particle[] _all;
    private readonly Material[] _materials = [];
    private readonly Instance[] _instances = [];
    private readonly Vector4[] _spheres = [];
    private ParticleSwarm? _shed;
    /// <summary>
    /// Particles owed, fractions included: a rate of 30 at 60 frames a second adds 0.5 a frame, so
    /// every second frame makes one.
    /// </summary>
    private float _due;
    private float _nextBurst;
    private float _ground;
    private float _triesDue;
    private int _nextToTry;

    public ParticleSwarm(Particles owner, ParticleLayer layer)
    {
        _owner = owner;
        _layer = layer;
        _all = new Particle[layer.most];
        if (layer.mesh != null)
        {
            _materials = MaterialsOf(layer.mesh!);
            _instances = new Instance[layer.most];
            _spheres = new Vector4[layer.most];
        }
    }

    public int Count { get; private set; }

    public static Material[] MaterialsOf(Mesh mesh)
    {
        var materials = new Material[mesh.Parts.Count];
        for (int i = 0; i < materials.Length; i++)
        {
            materials[i] = mesh.Parts[i].Material ?? Material.Plain;
        }

        return materials;
    }

    /// <summary>Finds the layer that this one leaves behind it.</summary>
    public void Link(ParticleSwarm[] all)
    {
        // The first layer of that name counts; an unknown name gives null, and then nothing is
        // left behind.
        _shed = _layer.sheds.Length == 0 ? null : Array.Find(all, swarm => swarm._layer.name == _layer.sheds);
    }

    public void Restart()
    {
        _due = 0f;
        _nextBurst = _layer.start;
        _ground = float.NaN;
    }

    public void Clear() => Count = 0;

    /// <summary>Whether it makes no more new ones.</summary>
    public bool IsDone(float age)
    {
        // A layer with neither rate nor burst gets particles only from others that shed them. It
        // counts as done, or it would keep the effect playing.
        bool makesNone = _layer.rate == 0f && _layer.burst == default;
        return makesNone || (_layer.length > 0f && age > _layer.start + _layer.length);
    }

    public void Advance(float seconds, float age, in Matrix4x4 toWorld, bool makesNew, float scale, Vector3 wind)
    {
        if (Count > 0)
        {
            Move(seconds, age, toWorld, wind * _layer.drift);
            Try(seconds);
        }

        // A frame may be longer than a burst.
        if (!makesNew || age < _layer.start || IsDone(age - seconds))
        {
            // The end is judged by where the step began: with a length of 0.1, a first step of 0.2
            // still makes its burst, as IsDone(0) is false.
            return;
        }

        _due += _layer.rate * seconds;
        if (age >= _nextBurst)
        {
            float burst = Pick(_layer.burst);
            bool isThinned = burst > FewestToThin && (_layer.mesh == null || _shed is not null);
            _due += isThinned ? burst * World.Current.GetSystem<ParticleSystem>().BurstShare : burst;
            _nextBurst = _layer.every.Y > 0f ? age + MathF.Max(Pick(_layer.every), 0.01f) : float.MaxValue;
        }

        for (; _due >= 1f && Count < _all.Length; _due--)
        {
            Make(toWorld, scale, Chance.Effects.Share * seconds);
        }

        // Those that found no room are forgotten, not saved up: 5.4 due with room for 3 leaves
        // 2.4, of which 0.4 is carried on.
        _due %= 1f;
    }

    /// <param name="room">See <see cref="Drawing.FindTint"/>.</param>
    public void Show(BillboardList sprites, int layer, in Matrix4x4 toWorld, Vector3 eye, Vector4 room)
    {
        if (_layer.mesh != null)
        {
            ShowSolid(toWorld, eye, room);
            return;
        }

        ParticleStage[] stages = _layer.Stages;
        Vector3 taken = Vector3.One - (room.AsVector3() * (1f - room.W));
        var sprite = new Billboard { Hides = _layer.hides, Shape = _layer.Shape, Taken = taken };
        for (int i = 0; i < Count; i++)
        {
            ref Particle particle = ref _all[i];
            // Move takes out whatever has reached its life, and Add starts none beyond half the
            // least life, so the index stays inside the table: age 0.5 of 2 gives stage 16.
            ref ParticleStage stage = ref stages[(int)(particle.Age / particle.Life * ParticleLayer.Steps)];
            float width = particle.Size * stage.Size;
            float flicker = 1f - (_layer.flicker * (0.5f + (0.5f * MathF.Sin((particle.Age * 23f) + (particle.Seed * 50f)))));
            if (width < 0.0005f || stage.Color.W * flicker < 0.004f)
            {
                continue;
            }

            Vector3 velocity = particle.Velocity;
            sprite.Place = particle.Place;
            if (_layer.local)
            {
                sprite.Place = Vector3.Transform(sprite.Place, toWorld);
                velocity = Vector3.TransformNormal(velocity, toWorld);
            }

            if (_layer.stretch > 0f)
            {
                // Never shorter than wide.
                float speed = MathF.Max(velocity.Length(), 1e-4f);
                // This is half the streak: at 10 m/s a stretch of 0.1 reaches 0.5 m to each side.
                // The least speed above matters at rest, where zero times infinity would give NaN.
                sprite.Along = velocity * MathF.Max(_layer.stretch * 0.5f, width / speed);
            }
            else
            {
                sprite.Along = new Vector3(0f, width * _layer.tall, 0f);
            }

            sprite.Turn = particle.Turn;
            sprite.Width = width;
            sprite.Color = stage.Color with { W = stage.Color.W * flicker };
            sprite.Glow = stage.Glow;
            sprite.Nearer = _layer.nearer * width;
            // Seed stays the same for life, so each puff keeps its picture; a seed of 0.5 gives 1,
            // which is Puff2.
            sprite.Look = _layer.look == ParticleLook.Puff ? (ParticleLook)(particle.Seed * 3.99f) : _layer.look;
            sprites.Add(sprite, layer);
        }
    }

    /// <summary>The solid ones, which are drawn like all meshes.</summary>
    public void AddTo(DrawList list, View view)
    {
        if (_layer.mesh != null && Count > 0)
        {
            list.Add(view, _layer.mesh!, _materials, _spheres.AsSpan(0, Count), _instances.AsSpan(0, Count));
        }
    }

    private static float Pick(float from, float to) => from + ((to - from) * Chance.Effects.Share);

    private static float Pick(Vector2 range) => Pick(range.X, range.Y);

    private void ShowSolid(in Matrix4x4 toWorld, Vector3 eye, Vector4 room)
    {
        ParticleStage[] stages = _layer.Stages;
        for (int i = 0; i < Count; i++)
        {
            ref Particle particle = ref _all[i];
            ref ParticleStage stage = ref stages[(int)(particle.Age / particle.Life * ParticleLayer.Steps)];
            (float sine, float cosine) = MathF.SinCos(particle.Seed * 40f);
            Vector3 axis = Vector3.Normalize(new Vector3(sine, (particle.Seed * 1.6f) - 0.8f, cosine));
            Vector3 place = _layer.local ? Vector3.Transform(particle.Place, toWorld) : particle.Place;
            float size = MathF.Min(particle.Size * stage.Size, Vector3.Distance(place, eye) * LargestInSight);
            Matrix4x4 matrix = Matrix4x4.CreateFromAxisAngle(axis, particle.Turn) * MathF.Max(size, 1e-4f);
            // The product with the size has scaled all sixteen numbers, so M44 must be set back to
            // 1.
            matrix.M44 = 1f;
            matrix.Translation = place;
            _instances[i] = new Instance(matrix, stage.Color * stage.Color * room with { W = -room.W });
            _spheres[i] = _layer.mesh!.GetSphere(matrix);
        }
    }

    private void Move(float seconds, float age, in Matrix4x4 toWorld, Vector3 wind)
    {
        ParticleLayer layer = _layer;
        // Exponential, so the loss does not hang on the frame rate: a drag of 1 leaves 61% after
        // half a second, in one step or thirty.
        float slow = MathF.Exp(-layer.drag * seconds);
        Vector3 middle = (layer.local ? Vector3.Zero : toWorld.Translation) + layer.offset;
        (float sine, float cosine) = MathF.SinCos(layer.orbit * Angles.ToRadians * seconds);
        for (int i = 0; i < Count; i++)
        {
            ref Particle particle = ref _all[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                // The last living one fills the gap, and the index steps back so that this one too
                // is moved in the same pass.
                particle = _all[--Count];
                i--;
                continue;
            }

            Vector3 velocity = particle.Velocity;
            velocity.Y += layer.lift * seconds;
            velocity *= slow;
            if (layer.swirl > 0f)
            {
                Vector3 at = (particle.Place * 0.9f) + new Vector3(particle.Seed * 20f);
                at += new Vector3(age * 1.3f, age * 1.1f, age * 0.9f);
                velocity += new Vector3(MathF.Sin(at.Y), 0.5f * MathF.Sin(at.Z), MathF.Sin(at.X)) * (layer.swirl * seconds);
            }

            // Wind shifts the place but is not kept in the velocity, so drag and bounces leave it
            // alone.
            Vector3 place = particle.Place + ((velocity + wind) * seconds);
            if (layer.pull != 0f)
            {
                Vector3 way = middle - place;
                // Divided by its length, the way is a mere direction, so the pull is equally
                // strong at any distance. Within 5 cm it fades, to half at 2.5 cm, and at zero
                // nothing is divided by zero.
                velocity += way * (layer.pull * seconds / MathF.Max(way.Length(), 0.05f));
            }

            if (layer.orbit != 0f)
            {
                Vector3 way = place - middle;
                place = middle + new Vector3((way.X * cosine) + (way.Z * sine), way.Y, (way.Z * cosine) - (way.X * sine));
                // Velocity turns with the place, or it would keep pointing the old way; a quarter
                // turn takes (1, 0, 0) to (0, 0, −1).
                velocity = new Vector3(
                    (velocity.X * cosine) + (velocity.Z * sine), velocity.Y, (velocity.Z * cosine) - (velocity.X * sine));
            }

            particle.Turn += particle.Spin * seconds;
            particle.Velocity = velocity;
            particle.Place = place;
            if (layer.bounce >= 0f)
            {
                Land(ref particle, FindGround(toWorld));
            }

            if (_shed is not null)
            {
                LeaveBehind(ref particle, seconds);
            }
        }
    }

    private void Land(ref Particle particle, float ground)
    {
        float floor = ground + (particle.Size * 0.4f);
        if (particle.Place.Y >= floor)
        {
            return;
        }

        particle.Place.Y = floor;
        // With a bounce of 0.5, a velocity of (2, −4, 0) becomes (1.2, 2, 0).
        particle.Velocity *= new Vector3(0.6f, -_layer.bounce, 0.6f);
        particle.Spin *= 0.5f;
        if (particle.Velocity.LengthSquared() < RestSpeed * RestSpeed)
        {
            particle.Velocity = default;
            particle.Spin = 0f;
        }
    }

    private void LeaveBehind(ref Particle particle, float seconds)
    {
        particle.Shed += _layer.shedRate * seconds;
        float scale = _owner.Scale * (1f - (0.6f * particle.Age / particle.Life));
        for (; particle.Shed >= 1f; particle.Shed--)
        {
            // Each goes back by a random part of the step, so that several from one long frame lie
            // along the way, not on one spot.
            Vector3 back = particle.Velocity * (Chance.Effects.Share * seconds);
            Vector3 own = (_shed!.PickWay() * Pick(_shed._layer.speed)) + _shed._layer.push;
            _shed.Add(particle.Place - back, (particle.Velocity * 0.08f) + own, scale);
        }
    }

    /// <summary>Rays along the ways since the last try. What one meets is told, and the particle goes on along the surface.</summary>
    private void Try(float seconds)
    {
        // The cap at Count means that even after a long frame no particle is tried twice in one
        // call.
        _triesDue = MathF.Min(_triesDue + (_layer.touches * seconds), Count);

        // Who is told of a touch may put all of them out.
        for (; _triesDue >= 1f && Count > 0; _triesDue--)
        {
            _nextToTry = (_nextToTry + 1) % Count;
            ref Particle particle = ref _all[_nextToTry];
            Vector3 way = particle.Place - particle.Tried;
            float length = way.Length();
            int layers = particle.IsThrownBack ? Physics.SeenLayers : _layer.touched;
            if (length > 0.05f && Physics.RayCast(particle.Tried, way, length, out CastHit hit, layers, TriggerRule.Ignore))
            {
                particle.IsThrownBack = true;
                particle.Place = hit.Point + (hit.Normal * 0.05f);
                Vector3 into = hit.Normal * Vector3.Dot(particle.Velocity, hit.Normal);
                // Takes away the part that goes into the surface and a tenth more, then slows the
                // rest: on level ground (3, −4, 0) becomes (3, 0.4, 0), then (1.8, 0.24, 0).
                particle.Velocity = (particle.Velocity - (into * 1.1f)) * 0.6f;
                particle.Tried = particle.Place;
                // Told last, with the particle's new state already stored, because a listener may
                // empty the swarm; the loop then checks Count before dividing by it again.
                _owner.Tell(hit);
                continue;
            }

            particle.Tried = particle.Place;
        }
    }

    /// <summary>
    /// One height serves the whole swarm; it is found when first needed and kept until Restart,
    /// even if the effect moves. With nothing in reach it lies 7.5 m below the effect, as the ray
    /// starts half a metre above it.
    /// </summary>
    private float FindGround(in Matrix4x4 toWorld)
    {
        if (float.IsNaN(_ground))
        {
            Vector3 from = toWorld.Translation + new Vector3(0f, 0.5f, 0f);
            bool hasGround = Physics.RayCast(
                from, -Vector3.UnitY, GroundReach, out CastHit hit, Physics.SeenLayers, TriggerRule.Ignore);
            _ground = hasGround ? hit.Point.Y : from.Y - GroundReach;
        }

        return _ground;
    }

    private void Make(in Matrix4x4 toWorld, float scale, float ago)
    {
        Vector3 from = PickPlace();
        // The tiny step along X gives a direction even to a start right in the middle, where
        // normalizing zero would yield NaN.
        Vector3 way = _layer.outward ? Vector3.Normalize(from - _layer.offset + new Vector3(1e-4f, 0f, 0f)) : PickWay();
        Vector3 velocity = way * (Pick(_layer.speed) * scale);
        from *= scale;
        if (!_layer.local)
        {
            from = Vector3.Transform(from, toWorld);
            velocity = Vector3.TransformNormal(velocity, toWorld);
        }

        velocity += _layer.push * scale;
        // Each is born at its own moment within the step: at 10 m/s and 0.1 s they start up to 1 m
        // along their way instead of in one clump.
        Add(from + (velocity * ago), velocity, scale, ago);
    }

    private void Add(Vector3 place, Vector3 velocity, float scale, float age = 0f)
    {
        if (Count == _all.Length)
        {
            return;
        }

        // Age is capped so that a long step brings in none already dead: with a life of 1 to 2 s,
        // one born 3 s ago starts at 0.5.
        _all[Count++] = new Particle
        {
            Place = place,
            Velocity = velocity,
            Tried = place,
            Age = MathF.Min(age, _layer.life.X * 0.5f),
            Life = Pick(_layer.life),
            Size = Pick(_layer.size) * scale,
            Turn = Pick(_layer.turn) * Angles.ToRadians,
            Spin = Pick(_layer.spin) * Angles.ToRadians * (Chance.Effects.Below(2) == 0 ? -1f : 1f),
            Seed = Chance.Effects.Share,
        };
    }

    private Vector3 PickPlace()
    {
        (float sine, float cosine) = MathF.SinCos(Chance.Effects.Share * MathF.Tau);
        // The root spreads them evenly over the disc: a quarter of them fall within half the
        // radius, which holds a quarter of the area.
        float reach = _layer.rim ? 1f : MathF.Sqrt(Chance.Effects.Share);
        return _layer.offset + (_layer.area * new Vector3(cosine * reach, Pick(-1f, 1f), sine * reach));
    }

    private Vector3 PickWay()
    {
        // An even choice of the cosine covers the sphere evenly: a cone of 180 takes −1 to 1, one
        // of 60 takes 0.5 to 1, and 0 leaves only straight ahead.
        float ahead = Pick(MathF.Cos(_layer.cone * Angles.ToRadians), 1f);
        float side = MathF.Sqrt(MathF.Max(1f - (ahead * ahead), 0f));
        (float sine, float cosine) = MathF.SinCos(Chance.Effects.Share * MathF.Tau);
        return _layer.up ? new Vector3(side * cosine, ahead, side * sine) : new Vector3(side * cosine, side * sine, ahead);
    }
}
