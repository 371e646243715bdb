using System.Collections.Generic;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// Draws for a <see cref="CameraPass"/>: things once more with another material, into the camera's picture or into a texture.
/// While a texture is drawn into, shaders can compare with the picture's depths in "sceneDepth".
/// </summary>
public sealed partial class PassPainter
{
    private readonly Drawing _drawing;
    private readonly DrawContext _context;
    private readonly DrawList _list = new();
    private DrawTarget? _picture;

    internal PassPainter(Drawing drawing, DrawContext context)
    {
        _drawing = drawing;
        _context = context;
    }

    /// <summary>The one that draws.</summary>
    public Camera Camera { get; private set; } = null!;

    /// <summary>Draws all parts of a thing with one material, or only one of them, if the camera sees it.</summary>
    public void Draw(Renderer renderer, Material material, int? only = null)
    {
        if (renderer is SkinnedMeshRenderer body)
        {
            DrawBody(body, material, only);
            return;
        }

        if (renderer is not MeshRenderer { Group: { } group } thing || !_context.View.Sees(group.Spheres[thing.PlaceInGroup]))
        {
            return;
        }

        _list.Clear();
        for (int i = only ?? 0; i < (only + 1 ?? group.Mesh.Parts.Count); i++)
        {
            if (group.Mesh.Parts[i].IndexCount > 0)
            {
                _list.AddOne(_context.View, group.Mesh, group.Mesh.Parts[i], material, group.Instances[thing.PlaceInGroup]);
            }
        }

        _list.Upload(_context.Gpu);
        Begin(material.Shader);
        _list.DrawAll(_context.Gpu, _context.Variant);
        End();
    }

    /// <summary>Covers all that is drawn into with a material whose shader is the content's.</summary>
    public void Cover(Material material)
    {
        BeginCover(material, "");
        Cover();
    }

    /// <summary>From now on draws into a texture, which is emptied first.</summary>
    public void UseTexture(RenderTexture texture)
    {
        Use(texture.GetTarget(_context.Gpu));
        GL gl = _context.Gpu.Gl;
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        BindSceneDepth();
    }

    /// <summary>Draws into the camera's picture again.</summary>
    public void UsePicture()
    {
        // Nothing may read the depths that are drawn into.
        _context.Gpu.Bind(_context.Gpu.White, SharedTextures.SceneDepth);
        Use(_picture!);
    }

    internal void Begin(Camera camera, DrawTarget picture)
    {
        Camera = camera;
        _picture = picture;
    }

    private void Use(DrawTarget target)
    {
        target.Use();
        _drawing.SetView(Camera, target);
    }

    private void BindSceneDepth()
    {
        _context.Gpu.Gl.ActiveTexture(TextureUnit.Texture0 + SharedTextures.SceneDepth);
        _context.Gpu.Gl.BindTexture(TextureTarget.Texture2D, _picture!.Depth);
    }

    private GpuProgram BeginCover(Material material, string switches)
    {
        GL gl = _context.Gpu.Gl;
        Begin(material.Shader);
        gl.Disable(EnableCap.CullFace);
        gl.Disable(EnableCap.DepthTest);
        GpuProgram program = _context.Gpu.GetProgram("FullScreen.vert", material.Shader.Fragment, switches);
        program.Use();
        program.Set(_context.Gpu, material);
        return program;
    }

    private void Cover()
    {
        GL gl = _context.Gpu.Gl;
        gl.BindVertexArray(_context.Gpu.EmptyVertexArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        gl.Enable(EnableCap.CullFace);
        End();
    }

    private void DrawBody(SkinnedMeshRenderer body, Material material, int? only)
    {
        if (!_drawing.Skins.Sees(body))
        {
            return;
        }

        Begin(material.Shader);
        GpuProgram program = _context.Gpu.GetProgram(material.Shader, _context.Variant | ShaderVariant.Grass | ShaderVariant.Body);
        program.Use();
        program.Set(_context.Gpu, material);
        _context.Gpu.Gl.Disable(EnableCap.CullFace);
        IReadOnlyList<MeshPart> parts = body.Mesh!.Levels[body.Level].Parts;
        for (int i = only ?? 0; i < (only + 1 ?? parts.Count); i++)
        {
            _drawing.Skins.Draw(_context.Gpu, body, body.Level, parts[i]);
        }

        _context.Gpu.Gl.Enable(EnableCap.CullFace);
        End();
    }

    /// <summary>As it always looks.</summary>
    private void DrawBody(SkinnedMeshRenderer body, int part)
    {
        if (_drawing.Skins.Sees(body))
        {
            _context.Gpu.Gl.Disable(EnableCap.CullFace);
            SkinPass.Draw(_drawing, _context, body, part);
            _context.Gpu.Gl.Enable(EnableCap.CullFace);
        }
    }

    private void Begin(MaterialShader shader)
    {
        GL gl = _context.Gpu.Gl;
        if (shader.IsSeenThrough)
        {
            gl.Disable(EnableCap.DepthTest);
        }

        if (shader.IsOverlay)
        {
            // The same triangles lie exactly where they lay.
            gl.DepthFunc(DepthFunction.Lequal);
            gl.Enable(EnableCap.PolygonOffsetFill);
            gl.PolygonOffset(-1f, -2f);
        }

        if (!shader.IsBlended)
        {
            return;
        }

        gl.DepthMask(false);
        if (shader.IsBelow)
        {
            _context.Gpu.BeginFillingGaps();
        }
        else if (shader.IsAdding)
        {
            _context.Gpu.BeginAddingLight();
        }
        else
        {
            _context.Gpu.BeginBlending();
        }
    }

    private void End()
    {
        GL gl = _context.Gpu.Gl;
        gl.Enable(EnableCap.DepthTest);
        gl.DepthFunc(DepthFunction.Less);
        gl.Disable(EnableCap.PolygonOffsetFill);
        gl.DepthMask(true);
        gl.Disable(EnableCap.Blend);
    }
}
