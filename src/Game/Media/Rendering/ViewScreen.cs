using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Shows what the camera beside it sees: on an image of the interface, or on a round opening in the world, through which one
/// looks out at the camera's place. To try out views.
/// </summary>
public sealed class ViewScreen : Component
{
    [Authored] private RawImage? image;

    /// <summary>A disc whose width is its scale.</summary>
    [Authored] private MeshRenderer? opening;

    /// <summary>Who looks through the opening.</summary>
    [Authored] private Transform? eye;

    /// <summary>A template that this camera alone sees, turning before it.</summary>
    [Authored] private Entity? item;

    [Authored] private int width = 256;
    [Authored] private int height = 256;

    private Camera camera = null!;

    protected override void OnStarted()
    {
        if (image != null && Entity.TryGet(out ScreenshotCamera? photographer))
        {
            image.Texture = photographer.TakeScreenshot(width, height);
            return;
        }

        camera = Entity.Get<Camera>()!;
        camera.Target = new RenderTexture(width, height);
        if (image != null)
        {
            image.Texture = camera.Target;
        }

        if (opening != null)
        {
            Material material = opening.GetOwnMaterial();
            material.ShaderName = "Picture";
            material.SetTexture(Material.MainTexture, camera.Target);
            material.SetTiling(Material.MainTexture, new Vector2(1f, -1f));
            material.SetOffset(Material.MainTexture, new Vector2(0.5f));
        }
    }

    protected override void OnLate()
    {
        if (opening != null && eye != null)
        {
            Vector3 way = opening.Transform.Position - eye.Position;
            camera.Transform.Rotation = Angles.Look(way);
            camera.FieldOfView = 2f * MathF.Atan(opening.Transform.Scale.X * 0.5f / way.Length()) * Angles.ToDegrees;
        }

        if (item != null)
        {
            ShowItem(item.GetInChildren<MeshRenderer>(includeInactive: true)!);
        }
    }

    private void ShowItem(MeshRenderer shown)
    {
        const float Distance = 6.2f, DegreesInSecond = 20f;
        Mesh mesh = shown.Mesh!;
        float size = MathF.Max(mesh.Bounds.Size.X, MathF.Max(mesh.Bounds.Size.Y, mesh.Bounds.Size.Z));
        float yaw = 20f + ((float)Time.Now * DegreesInSecond);
        Quaternion rotation = camera.Transform.Rotation * Angles.ToRotation(new Vector3(-14f, yaw, 0f));
        var place = Matrix4x4.CreateFromQuaternion(rotation);
        place.Translation = camera.Transform.Position + (camera.Transform.Forward * size * Distance)
            - Vector3.Transform(mesh.Bounds.Center, rotation);
        for (int i = 0; i < mesh.Parts.Count; i++)
        {
            camera.Show(mesh, i, shown.GetMaterial(i)!, place);
        }
    }
}
