using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// One of two openings of a level that lead into each other. Each shows what the other's camera sees, and whoever walks into
/// it comes out there, looking the way that he saw. For makers of levels: see TravelYard.
/// </summary>
public sealed class Portal : Component
{
    private const float ChangeTime = 0.5f;

    /// <summary>The last passage, whose effect may still be seen.</summary>
    private static Tween? passage;

    [Authored] private bool isEnabled;

    /// <summary>Stands in this opening and draws for the other one.</summary>
    [Authored] private Camera cameraToRenderWith = null!;

    /// <summary>Pixels of the view in each direction.</summary>
    [Authored] private int resolution = 256;

    /// <summary>The opening itself: a disc whose width is its scale.</summary>
    [Authored] private MeshRenderer effectRenderer = null!;
    [Authored] private Portal connectedPortal = null!;

    /// <summary>Where the player arrives from the other portal.</summary>
    [Authored] private Transform teleportingPosition = null!;

    /// <summary>How far before the opening he arrives; any nearer, he would go back at once.</summary>
    [Authored] private float teleportingPositionDistance = 1.5f;
    [Authored] private GameEvent onTeleportation = new();
    [Authored] private GameEvent onEnabled = new();
    [Authored] private GameEvent onDisabled = new();

    private RenderTexture texture = null!;
    private Vector3 initialEffectSize;
    private Vector3 arrival;

    public void Enable() => SetState(true);

    public void Disable() => SetState(false);

    protected override void OnStarted()
    {
        initialEffectSize = effectRenderer.Transform.LocalScale;
        if (!isEnabled)
        {
            effectRenderer.Transform.LocalScale = Vector3.Zero;
        }

        arrival = teleportingPosition.Position;
        cameraToRenderWith.ComponentEnabled = false;
        texture = new RenderTexture(resolution, resolution);
        cameraToRenderWith.Target = texture;
        Material surface = connectedPortal.effectRenderer.GetOwnMaterial();
        surface.ShaderName = "Picture";
        surface.SetTexture(Material.MainTexture, texture);
        surface.SetTiling(Material.MainTexture, new Vector2(1f, -1f));
        surface.SetOffset(Material.MainTexture, new Vector2(0.5f));
    }

    protected override void OnLate()
    {
        if (Player.Instance.IfExists() is not { } player)
        {
            return;
        }

        Vector3 way = connectedPortal.cameraToRenderWith.Transform.Position - player.FPCamera.Transform.Position;
        cameraToRenderWith.Transform.Rotation = Angles.Look(way);
        Vector3 ahead = Vector3.Normalize(cameraToRenderWith.Transform.Forward with { Y = 0f });
        teleportingPosition.Position = arrival + (ahead * teleportingPositionDistance);
        if (connectedPortal.effectRenderer.IsVisible)
        {
            DrawView(way.Length());
        }
    }

    protected override void OnTriggerEntered(Collider other)
    {
        if (isEnabled && other.Entity.Get<Player>() is { } player)
        {
            Take(player);
        }
    }

    protected override void OnRemoved() => Objects.Destroy(texture);

    /// <summary>Draws the view through the other portal, as wide as its opening looks from here.</summary>
    private void DrawView(float distance)
    {
        float radius = connectedPortal.effectRenderer.Transform.Scale.X * 0.5f;
        cameraToRenderWith.FieldOfView = 2f * MathF.Atan(radius / distance) * Angles.ToDegrees;
        effectRenderer.ComponentEnabled = false;
        cameraToRenderWith.Render();
        effectRenderer.ComponentEnabled = true;
    }

    private void Take(Player player)
    {
        player.FPController.SetPosition(connectedPortal.teleportingPosition.Position);
        player.FPCamera.Yaw = Angles.FromRotation(connectedPortal.cameraToRenderWith.Transform.Rotation).Y;
        onTeleportation.Raise();
        connectedPortal.onTeleportation.Raise();
        passage?.Complete();
        passage = player.FPCamera.Entity.GetInChildren<VignetteAndChromaticAberration>(includeInactive: true).IfExists()?.Pulse();
    }

    private void SetState(bool state)
    {
        if (isEnabled == state)
        {
            return;
        }

        (state ? onEnabled : onDisabled).Raise();
        isEnabled = state;
        Transform opening = effectRenderer.Transform;
        Tweens.Complete(opening);
        Tweens.Scale(opening, state ? initialEffectSize : Vector3.Zero, ChangeTime);
    }
}
