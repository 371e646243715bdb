/*
 * Moves a visible streak along a shot's way and does no harm itself. Init places and activates it,
 * which registers Fly with the UpdateManager through OnEnabled. Fly then moves it each frame until
 * its distance is used up, and Release hands it back to its creator or, without one, destroys it.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.SFX;

/// <summary>A shot as one sees it fly, long after it has hit.</summary>
public sealed class Tracer : Component
{
    /// <summary>Whether its line gets its length from here.</summary>
    [Authored] private bool changeLineRenderer = true;

    /// <summary>Metres.</summary>
    [Authored] private float lenght = 1f;

    /// <summary>Metres a second.</summary>
    [Authored] private float moveSpeed = 3f;

    private float remainingDistance;

    /// <summary>It is first seen at the muzzle.</summary>
    private int firstFrame;
    private TracerCreator? creator;
    private Streak? lineRenderer;
    /// <summary>
    /// Made once, so that taking it into use again needs no new delegate, and both handlers pass
    /// the same one.
    /// </summary>
    private readonly Action fly;

    public Tracer() => fly = Fly;

    public void Init(TracerCreator from, Vector3 origin, Vector3 direction, float distance, float randomAngle)
    {
        creator = from;
        remainingDistance = distance;
        firstFrame = Time.FrameNumber;
        Transform.SetParent(null);
        Entity.SetActive(true);

        // Tilted to any side.
        float tilt = Chance.Effects.Between(-randomAngle, randomAngle);
        float roll = Chance.Effects.Between(0f, 360f);
        // The tilt acts first and the roll then picks its side. A tilt of 1 degree puts the end
        // about 0.87 metres off after 50.
        Transform.SetPose(origin, Angles.Look(direction) * Angles.ToRotation(0f, 0f, roll) * Angles.ToRotation(tilt, 0f, 0f));
        if (changeLineRenderer && lineRenderer == null)
        {
            lineRenderer = Entity.Get<Streak>();
            if (lineRenderer != null)
            {
                lineRenderer.Points = [Vector3.Zero, new Vector3(0f, 0f, lenght)];
            }
        }
    }

    public void Release()
    {
        if (creator != null)
        {
            creator.ReleaseTracer(this);
            return;
        }

        Objects.Destroy(Entity);
    }

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(fly);

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(fly);

    private void Fly()
    {
        if (Time.FrameNumber == firstFrame)
        {
            return;
        }

        float way = moveSpeed * Time.Frame;
        Transform.Position += Transform.Forward * way;
        remainingDistance -= way;
        // The line reaches its length ahead of the transform, so its tip decides: with 10 metres
        // to go and a length of 1 it ends after 9. If the distance is no longer than the line, it
        // ends on its first move.
        if (remainingDistance - lenght <= 0f)
        {
            Release();
        }
    }
}
