using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public sealed partial class ItemInspector
{
    /// <summary>One mesh of the item's template.</summary>
    private sealed class RenderInfo(MeshRenderer renderer, Transform root)
    {
        public MeshRenderer Renderer { get; } = renderer;

        /// <summary>How it lies as seen from the template's root.</summary>
        public Matrix4x4 Place { get; } = renderer.Transform.LocalToWorld
            * Matrix4x4.CreateTranslation(-root.Position)
            * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(root.Rotation));

        /// <summary>Makes a box large enough to hold it, too.</summary>
        public Bounds Widen(Bounds box)
        {
            Bounds own = Renderer.Mesh!.Bounds;
            for (int corner = 0; corner < 8; corner++)
            {
                Vector3 point = Vector3.Transform(
                    own.Min + (own.Size * new Vector3(corner & 1, (corner >> 1) & 1, corner >> 2)), Place);
                box = new Bounds(Vector3.Min(box.Min, point), Vector3.Max(box.Max, point));
            }

            return box;
        }
    }
}
