using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Has the camera beside it draw what lies <see cref="Underground"/> a second time, as eyes make it out that are used to the
/// dark: rock and walls in one way, what stands before them in another.
/// </summary>
public sealed class UndergroundRenderer : Component
{
    private CustomRenderPass? m_ScriptablePass;

    protected override void OnEnabled()
    {
        CustomRenderPass.Init();
        Entity.Get<Camera>()!.AddPass(m_ScriptablePass ??= new CustomRenderPass());
    }

    protected override void OnDisabled() => Entity.Get<Camera>()?.RemovePass(m_ScriptablePass!);

    public sealed class CustomRenderPass : CameraPass
    {
        private static readonly List<Renderer> renderers = new();
        private static Material? undergroundMaterial;
        private static Material? furnitureMaterial;

        private readonly CommandBuffer buffer = new("Underground", PassMoment.AfterSolid);
        private readonly Action<Underground> addRoom;
        private readonly Action<Underground> addFurniture;

        public CustomRenderPass()
        {
            addRoom = marker => Add(marker, undergroundMaterial!);
            addFurniture = marker => Add(marker, furnitureMaterial!);
        }

        public override PassMoment Moment => PassMoment.AfterSolid;

        /// <summary>Makes both materials where they don't exist yet.</summary>
        public static void Init()
        {
            if (undergroundMaterial == null)
            {
                undergroundMaterial = new Material { ShaderName = "Shaders/Underground" };
            }

            if (furnitureMaterial == null)
            {
                furnitureMaterial = new Material { ShaderName = "Shaders/UndergroundFurniture" };
            }
        }

        public override void Draw(PassPainter painter) => WriteDown().Draw(painter);

        /// <summary>All that is marked now, part by part.</summary>
        internal CommandBuffer WriteDown()
        {
            buffer.Clear();
            Underground.Foreach(addRoom, furniture: false);
            Underground.Foreach(addFurniture, furniture: true);
            return buffer;
        }

        private void Add(Underground marker, Material material)
        {
            renderers.Clear();
            marker.Entity.GetAllInChildren(renderers);
            foreach (Renderer renderer in renderers)
            {
                if (renderer.Entity.GetInParents<Underground>()!.IsFurniture != marker.IsFurniture
                    || renderer.Entity.Get<IgnoreOnUndergroundRendering>() is not null)
                {
                    continue;
                }

                for (int part = 0; part < renderer.PartCount; part++)
                {
                    buffer.Draw(renderer, part, material);
                }
            }
        }
    }
}
