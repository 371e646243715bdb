using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <content>The item itself. It is never put into the world: the inspector's camera alone sees its meshes.</content>
public sealed partial class ItemInspector
{
    /// <summary>Stands in for all materials of the items, to look at their shapes.</summary>
    [Authored] private Material? testMaterial;

    /// <summary>Degrees in a second.</summary>
    [Authored] private float autoRotationSpeed = 5f;

    /// <summary>Seconds without a drag after which it turns by itself again.</summary>
    [Authored] private float autoRotationDelay = 3f;

    /// <summary>Degrees for each layout unit of a drag.</summary>
    [Authored] private float sensitivity = 0.2f;

    /// <summary>How many times its own size it is away from the camera.</summary>
    [Authored] private float drawingShift = 10f;

    /// <summary>The camera's upright angle, unless the item says its own.</summary>
    [Authored] private float weaponFov = 5f;
    [Authored] private float defaultFov = 10f;

    private readonly List<RenderInfo> infos = new();

    /// <summary>All of the item, and the point round which it was made.</summary>
    private Bounds box;
    private RenderTexture? texture;

    /// <summary>As the camera sees it.</summary>
    private Quaternion rotation;
    private Vector3 shift;

    /// <summary>The real time of the last drag.</summary>
    private double lastInputUpdate;

    /// <summary>Turns the item as if a hand lay on its front.</summary>
    public void OnDrag(Vector3 delta)
    {
        rotation = Quaternion.Normalize(
            Quaternion.CreateFromAxisAngle(Vector3.UnitY, -sensitivity * delta.X * Angles.ToRadians)
            * Quaternion.CreateFromAxisAngle(Vector3.UnitX, sensitivity * delta.Y * Angles.ToRadians)
            * rotation);
        lastInputUpdate = Time.RealNow;
    }

    /// <summary>As far as a hand would drag in that time. Beside an open text the right stick scrolls that.</summary>
    private void TurnByStick()
    {
        const float Speed = 700f;
        Vector2 stick = zt_Input.LeftStick + (textGroup.Interactable ? Vector2.Zero : zt_Input.RightStick);
        if (stick != Vector2.Zero)
        {
            OnDrag(new Vector3(stick * Speed * Time.RealFrame, 0f));
        }
    }

    private void TakeModel(BaseItem item, Entity? template)
    {
        infos.Clear();
        box = default;
        lastInputUpdate = double.NegativeInfinity;
        rotation = Quaternion.Identity;
        shift = Vector3.Zero;
        cameraToRender.FieldOfView = item is WeaponItem ? weaponFov : defaultFov;
        if (template == null)
        {
            return;
        }

        AddMeshes(item, template, template.Transform);
        if (template.TryGet(out ItemInspectorInitialParameters? initial))
        {
            rotation = initial.InitialRotation;
            shift = initial.Shift;
            cameraToRender.FieldOfView = initial.FOW;
        }
    }

    private void AddMeshes(BaseItem item, Entity part, Transform root)
    {
        if (part.TryGet(out PickupAttachment? attachment) && !attachment.ShouldBeActiveOnItem(item))
        {
            return;
        }

        if (part.TryGet(out MeshRenderer? renderer) && renderer.Mesh != null)
        {
            var info = new RenderInfo(renderer, root);
            infos.Add(info);
            box = info.Widen(box);
        }

        for (int i = 0; i < part.Transform.ChildCount; i++)
        {
            Entity child = part.Transform.GetChild(i).Entity;
            if (child.IsSelfActive)
            {
                AddMeshes(item, child, root);
            }
        }
    }

    private void DrawModel()
    {
        if (!IsVisible)
        {
            return;
        }

        FitTexture();
        TurnByStick();
        if (Time.RealNow - lastInputUpdate > autoRotationDelay)
        {
            float turn = autoRotationSpeed * Time.RealFrame * Angles.ToRadians;
            rotation = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn) * rotation);
        }

        // The middle of the item stays in the middle of the picture, however it is turned.
        float distance = drawingShift * float.Max(box.Size.X, float.Max(box.Size.Y, box.Size.Z));
        Transform eye = cameraToRender.Transform;
        Matrix4x4 pose = Matrix4x4.CreateTranslation(-box.Center)
            * Matrix4x4.CreateFromQuaternion(rotation)
            * Matrix4x4.CreateTranslation(shift + (Vector3.UnitZ * distance))
            * Matrix4x4.CreateFromQuaternion(eye.Rotation)
            * Matrix4x4.CreateTranslation(eye.Position);
        foreach (RenderInfo info in infos)
        {
            Mesh mesh = info.Renderer.Mesh!;
            for (int part = 0; part < mesh.Parts.Count; part++)
            {
                Material material = testMaterial == null ? info.Renderer.GetMaterial(part)! : testMaterial!;
                cameraToRender.Show(mesh, part, material, info.Place * pose);
            }
        }
    }

    /// <summary>The picture has as many pixels as the window gives it.</summary>
    private void FitTexture()
    {
        var area = (RectTransform)image.Transform;
        Vector2 size = area.Size * area.Scale.X;
        int width = int.Max(1, (int)size.X), height = int.Max(1, (int)size.Y);
        if (texture == null)
        {
            texture = new RenderTexture(width, height);
            cameraToRender.Target = texture;
            image.Texture = texture;
            image.Color = Color.White;
        }
        else if (texture.Width != width || texture.Height != height)
        {
            texture.Resize(width, height);
        }
    }
}
