/*
 * Keeps the map's camera a fixed height above the top of the level's bounds and hands its zoom on
 * to the cameras below it. The first late update also centres it on the player; later ones change
 * only its height. Markers found at creation are turned to face as it does.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Looks down on the level for the palmtop's map, from above all that stands there. It sees no fog.</summary>
public sealed class MapCamera : Component
{
    private const float Height = 100f;

    private List<Camera> subCameras = new();
    private bool isInitialized;

    public static MapCamera? Instance { get => field.IfExists(); private set; }

    public Camera Camera { get; private set; } = null!;

    public void CenterOnPlayer()
    {
        Vector3 forward = Transform.Forward;
        if (Player.Instance != null && forward.Y < 0f)
        {
            Vector3 player = Player.Instance.Transform.Position;
            // Slides at constant height until the view's axis meets the player: from Y 120 to a
            // player at Y 20, with a forward Y of -0.8, it stands 125 back along the view.
            Transform.Position = player - (forward * ((player.Y - Transform.Position.Y) / forward.Y));
        }
    }

    protected override void OnCreated()
    {
        Instance = this;
        Camera = Entity.Get<Camera>()!;
        subCameras = Entity.GetAllInChildren<Camera>(includeInactive: true);
        foreach (Marker marker in Objects.FindAll<Marker>(includeInactive: true))
        {
            marker.Transform.Rotation = Transform.Rotation;
        }
    }

    protected override void OnLate()
    {
        Transform.Position = Transform.Position with { Y = MapBounds.Instance.Bounds.Max.Y + Height };
        subCameras.ForEach(camera => camera.FlatSize = Camera.FlatSize);
        // Comes after the height is set, because under a slanted view the sideways offset depends
        // on it.
        if (!isInitialized)
        {
            isInitialized = true;
            CenterOnPlayer();
        }
    }
}
