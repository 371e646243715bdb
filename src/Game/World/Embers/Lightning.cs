/*
 * Ages a fixed set of arcs each frame, fades those still alive and lets spent ones strike again
 * between two of the points, with one shared wait spacing the strikes. The share of life an arc
 * has left becomes its alpha, and the strongest share of the frame drives the light. OnStarted has
 * to run first: it sizes the arrays that OnFrame indexes by arc, and gives each arc the points
 * that Strike overwrites.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Has small lightnings jump between points, and the light beside it flicker with them.</summary>
public sealed class Lightning : Component
{
    private const int Joints = 9;

    /// <summary>How far it strays, as a share of its length.</summary>
    private const float Roughness = 0.085f;
    private const float ToHeart = 0.45f;
    private const float CalmLight = 0.25f;
    private const float StruckLight = 1.6f;

    /// <summary>As many as there may be at a time.</summary>
    [Authored] private Streak[] arcs = [];

    /// <summary>About this entity; the first is the heart, which is struck most.</summary>
    [Authored] private Vector3[] points = [];

    /// <summary>Seconds from one to the next, at least and at most.</summary>
    [Authored] private Vector2 pause = new(0.03f, 0.2f);
    [Authored] private Vector2 life = new(0.12f, 0.32f);

    private float[] ages = [];
    private float[] lives = [];
    private float wait;
    private Light? light;
    private float fullLight;

    protected override void OnStarted()
    {
        light = Entity.Get<Light>();
        fullLight = light.IfExists()?.Intensity ?? 0f;
        ages = new float[arcs.Length];
        lives = new float[arcs.Length];
        foreach (Streak arc in arcs)
        {
            arc.Points = new Vector3[Joints];
            arc.ComponentEnabled = false;
        }
    }

    protected override void OnFrame()
    {
        wait -= Time.Frame;
        float power = 0f;
        for (int i = 0; i < arcs.Length; i++)
        {
            ages[i] += Time.Frame;
            if (ages[i] < lives[i])
            {
                // Alpha falls evenly with age: 0.05 seconds into a life of 0.2, it is 0.75.
                power = MathF.Max(power, Fade(arcs[i], 1f - (ages[i] / lives[i])));
            }
            else if (wait <= 0f && points.Length > 1)
            {
                // A pause above zero keeps the arcs after this one from striking in the same
                // frame.
                wait = Chance.Effects.Between(pause.X, pause.Y);
                (ages[i], lives[i]) = (0f, Chance.Effects.Between(life.X, life.Y));
                Strike(arcs[i].Points);
                power = MathF.Max(power, Fade(arcs[i], 1f));
            }
            else if (arcs[i].ComponentEnabled)
            {
                arcs[i].ComponentEnabled = false;
            }
        }

        if (light != null)
        {
            // Ranges from 0.25 of the full intensity with no arc alive to 1.85 of it at a fresh
            // strike.
            light.Intensity = fullLight * (CalmLight + (StruckLight * power));
        }
    }

    private static float Fade(Streak arc, float share)
    {
        arc.ComponentEnabled = true;
        arc.Color = arc.Color with { A = share };
        return share;
    }

    private void Strike(Vector3[] way)
    {
        Dice dice = Chance.Effects;
        int from = dice.Below(points.Length);
        int to = from != 0 && dice.Share < ToHeart ? 0 : (from + 1 + dice.Below(2)) % points.Length;
        // With just two points a step of two leads back to its start, (0 + 2) % 2 = 0, so the
        // neighbour is taken instead.
        to = from == to ? (from + 1) % points.Length : to;
        float rough = Vector3.Distance(points[from], points[to]) * Roughness;
        for (int i = 0; i < Joints; i++)
        {
            float share = i / (Joints - 1f);
            var astray = new Vector3(dice.Between(-1f, 1f), dice.Between(-0.7f, 1.3f), dice.Between(-1f, 1f));
            // The sine holds both ends at their points and lets the middle stray most: for a
            // length of 2, up to 0.17 sideways, and between 0.119 down and 0.221 up.
            way[i] = Vector3.Lerp(points[from], points[to], share) + (astray * (rough * MathF.Sin(share * MathF.PI)));
        }
    }
}
