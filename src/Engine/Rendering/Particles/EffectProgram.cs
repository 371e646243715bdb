using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// The program and the atlas of all sprites, or of all marks. What they draw covers by its alpha, and adds light where it has
/// colour without alpha.
/// </summary>
internal sealed class EffectProgram(string shader, string atlas)
{
    /// <summary>
    /// With the sun's shadows or without, then the same with a torch. Walls don't stop lamps: that would be most of the work.
    /// </summary>
    private static readonly string[] s_switches =
        ["LIGHTS", "LIGHTS" + Gpu.ShadowSwitches, "LIGHTS TORCH", "LIGHTS TORCH" + Gpu.ShadowSwitches];

    private readonly string _vertex = shader + ".vert";
    private readonly string _fragment = shader + ".frag";
    private Texture? _atlas;

    public void Begin(DrawContext context)
    {
        Gpu gpu = context.Gpu;
        GL gl = gpu.Gl;
        if (_atlas == null)
        {
            _atlas = Assets.Load<Texture>(atlas);
        }

        int switches = (context.Variant & ShaderVariant.Shadows) != 0 ? 1 : 0;
        switches += context.HasTorch ? 2 : 0;
        gpu.GetProgram(_vertex, _fragment, s_switches[switches]).Use();
        gpu.Bind(_atlas == null ? gpu.White : _atlas!, 0);
        gl.Enable(EnableCap.Blend);
        gl.BlendFuncSeparate(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.Zero, BlendingFactor.One);
        gl.DepthMask(false);
        gl.Disable(EnableCap.CullFace);
    }

    public static void End(GL gl)
    {
        gl.Enable(EnableCap.CullFace);
        gl.DepthMask(true);
        gl.Disable(EnableCap.Blend);
    }
}
