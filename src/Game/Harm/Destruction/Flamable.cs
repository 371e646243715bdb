using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Sensors;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// Gathers the heat of the flames that touch it. With enough of it, it burns on for a while after they have left: that hurts
/// whoever is hurt through its entity, blackens it, and frightens a beast. What has been hot catches again at once.
/// </summary>
public sealed class Flamable : Component, IFlamable
{
    /// <summary>Seconds from one hurt to the next.</summary>
    private const float Pause = 0.5f;

    /// <summary>How long its last flames and smoke are seen.</summary>
    private const float Fading = 3f;

    private const float Blackest = 0.3f;

    /// <summary>How much of its colour is left after each pause.</summary>
    private static readonly Color charring = new(0.78f, 0.78f, 0.78f);

    /// <summary>What a touch of flame brings for each degree.</summary>
    [Authored] private float flamingFactor = 0.01f;
    [Authored] private float minFireAmount = 10f;

    /// <summary>Copied to the middle of it while it burns.</summary>
    [Authored] private Entity? fire;

    /// <summary>Seconds since a flame touched it last.</summary>
    [Authored] private float burningTime = 5f;

    /// <summary>Damage in a second while the thing burns.</summary>
    [Authored] private float burningDamage = 6f;
    [Authored] private MeshRenderer[] blackens = [];

    private readonly List<(MeshRenderer Renderer, int Part, Material? Former)> charred = new();
    private float flamingAmount;
    private double end;
    private TargetScript? burner;
    private Entity? flames;

    public bool IsFlaming => flamingAmount >= minFireAmount;

    /// <summary>Flames are on it.</summary>
    public bool IsBurning => flames != null;

    public void OnFlameHit(Flame flame, DamageSensorDataProvider? dataProvider)
    {
        flamingAmount += flame.Temperature * flamingFactor;
        if (!IsFlaming || fire == null || !IsLive)
        {
            return;
        }

        end = Time.Now + burningTime;
        burner = dataProvider == null ? null : dataProvider.Entity.Get<TargetScript>();
        if (!IsBurning)
        {
            flames = fire.Copy(FindMiddle(), Quaternion.Identity);
            StartRoutine(Burn());
        }
    }

    /// <summary>Restores the thing as if it had never burnt.</summary>
    public void Restore()
    {
        GoOut();
        flamingAmount = 0f;
        foreach ((MeshRenderer renderer, int part, Material? former) in charred)
        {
            renderer.SetMaterial(former, part);
        }

        charred.Clear();
    }

    protected override void OnDisabled() => GoOut();

    private IEnumerator<Wait> Burn()
    {
        double next = Time.Now + Pause;
        while (Time.Now < end)
        {
            flames!.Transform.Position = FindMiddle();
            if (Time.Now >= next)
            {
                next += Pause;
                Char();
                Entity.GetInParents<IBurnHandler>().IfExists()?.OnBurning(
                    burner == null ? Transform.Position : burner.Transform.Position);
                Entity.Get<IDamagable>().IfExists()?.Damage(
                    burningDamage * Pause, burner == null ? null : burner.Transform, DamageInfo.DamageType.Heat, burner);
            }

            yield return Wait.NextFrame;
        }

        GoOut();
    }

    private void GoOut()
    {
        StopAllRoutines();
        if (flames == null)
        {
            return;
        }

        foreach (Particles particles in flames.GetAllInChildren<Particles>())
        {
            particles.Stop();
        }

        flames.GetInChildren<AudioSource>()?.Stop();
        Objects.Destroy(flames, Fading);
        flames = null;
    }

    private Vector3 FindMiddle()
    {
        Collider? body = Entity.Get<Collider>();
        return body == null ? Transform.Position : body.Bounds.Center;
    }

    private void Char()
    {
        if (charred.Count == 0)
        {
            foreach (MeshRenderer renderer in blackens)
            {
                for (int i = 0; i < renderer.Mesh!.Parts.Count; i++)
                {
                    charred.Add((renderer, i, i < renderer.Materials.Count ? renderer.Materials[i] : null));
                }
            }
        }

        foreach ((MeshRenderer renderer, int part, _) in charred)
        {
            Material material = renderer.GetOwnMaterial(part);
            if (material.Color.G > Blackest)
            {
                material.Color *= charring;
            }
        }
    }
}
