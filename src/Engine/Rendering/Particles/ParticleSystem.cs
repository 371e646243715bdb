using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Moves all particles after the late hooks, and hands them and all streaks over to the drawing.</summary>
public sealed class ParticleSystem : WorldSystem
{
    /// <summary>Metres a second for each unit by which plants lean.</summary>
    private const float WindSpeed = 4f;

    /// <summary>With the picture half covered by smoke and fire, nobody misses some of the next blast.</summary>
    private const float Crowd = 1.6f;

    private const float LeastShare = 0.15f;

    /// <summary>Where the eye is when nobody looks: too far away to see anything.</summary>
    private const float Nowhere = 1e6f;

    private readonly List<Particles> _particles = new();
    private readonly List<Streak> _streaks = new();
    private readonly List<Mark> _marks = new();

    /// <summary>From where something was drawn since the last frame, also by cameras that are off and draw when asked.</summary>
    private readonly List<Vector3> _eyes = new();

    /// <summary>How many particles are in the air.</summary>
    public int Count { get; private set; }

    /// <summary>How many of a burst of pictures are made; fewer while the air is full of others.</summary>
    internal float BurstShare { get; private set; } = 1f;

    internal List<Streak> Streaks => _streaks;

    protected internal override int Order => 90;

    internal void Add(Particles particles) => _particles.Add(particles);

    internal void Remove(Particles particles) => _particles.Remove(particles);

    internal void Add(Streak streak) => _streaks.Add(streak);

    internal void Remove(Streak streak) => _streaks.Remove(streak);

    /// <summary>Lays a mark in this frame, when whoever switched it on has put it in its place.</summary>
    internal void Add(Mark mark) => _marks.Add(mark);

    /// <summary>Adds the solid ones that a view sees.</summary>
    internal void AddTo(DrawList list, View view)
    {
        _eyes.Add(view.Eye);
        foreach (Particles particles in _particles)
        {
            particles.AddTo(list, view);
        }
    }

    protected internal override void OnDraw()
    {
        Drawing drawing = World.GetSystem<Drawing>();
        var wind = new Vector3(drawing.Wind.X, 0f, drawing.Wind.Y);
        foreach (Camera camera in drawing.Cameras)
        {
            _eyes.Add(camera.Transform.Position);
        }

        // Counted by index, because a listener may switch other effects on.
        Count = 0;
        for (int i = 0; i < _particles.Count; i++)
        {
            Particles particles = _particles[i];
            if (particles.Image is { } image)
            {
                particles.Advance(World.Clock.Frame, particles.Transform.Position, Vector3.Zero, image.Billboards);
                image.Refresh();
                continue;
            }

            particles.Advance(World.Clock.Frame, FindNearestEye(particles), wind * WindSpeed, drawing.Billboards);
            Count += particles.Count;
        }

        BurstShare = Math.Clamp(Crowd / MathF.Max(drawing.Billboards.Coverage, Crowd), LeastShare, 1f);
        _eyes.Clear();

        foreach (Streak streak in _streaks)
        {
            streak.Show(drawing.Billboards);
        }

        foreach (Mark mark in _marks)
        {
            // What the world has put out before it was ever seen leaves none.
            if (mark != null && mark.Entity.IsActive)
            {
                mark.Lay(drawing.Marks);
            }
        }

        _marks.Clear();
    }

    protected internal override void OnSceneEnding() => World.GetSystem<Drawing>().Marks.Clear();

    private Vector3 FindNearestEye(Particles particles)
    {
        Vector3 place = particles.Transform.Position;
        (Vector3 nearest, float distance) = (new Vector3(Nowhere), float.MaxValue);
        foreach (Vector3 eye in _eyes)
        {
            float squared = Vector3.DistanceSquared(eye, place);
            (nearest, distance) = squared < distance ? (eye, squared) : (nearest, distance);
        }

        return nearest;
    }
}
