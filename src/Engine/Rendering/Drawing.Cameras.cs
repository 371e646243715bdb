/*
 * Turns cameras into pictures. DrawCameras does so for all of them once a frame, while Render
 * draws a single one in between; both refresh the scene with BeginRound, go through DrawCamera and
 * end with FinishTargets, which completes the targets and fills the window. For each camera
 * DrawView sets up the shared _view, gathers what is visible in _meshes, binds a target, uploads
 * the view block and runs the sorted passes. These shared objects are refilled by the next camera,
 * so they describe only the one being drawn. Until Prepare has made the Gpu, views are gathered
 * but nothing is drawn.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

public sealed partial class Drawing
{
    /// <summary>High behind the left shoulder, from where maps are lit.</summary>
    private static readonly Vector3 s_towardsOwnLight = Vector3.Normalize(new Vector3(-0.45f, 0.75f, -0.8f));

    private readonly View _view = new();
    private readonly DrawList _meshes = new();
    private readonly List<DrawPass> _passes = new();
    /// <summary>
    /// Targets used since the last FinishTargets. The first use in a round sets a target up anew;
    /// later cameras add to the same picture.
    /// </summary>
    private readonly List<DrawTarget> _drawnTargets = new();
    private DrawContext? _context;
    private DrawTarget? _windowTarget;
    private Vicinities? _vicinities;
    private Vicinity? _vicinity;
    private PassPainter? _passPainter;
    private Texture? _noise;
    /// <summary>
    /// Where the main camera was at the last AdaptEye. GetEyeGain also uses it to recognise cameras
    /// that stand close to the player's eye.
    /// </summary>
    private Vector3 _lastEye;
    private float _eyeGain = 1f;

    /// <summary>Calls and triangles of the last camera that drew.</summary>
    public (int Calls, long Triangles) LastCost => (_meshes.CallCount, _meshes.TriangleCount);

    /// <summary>
    /// The player's eye: shadows and grass are best round it, it gets used to rooms, and its picture counts as one of full size.
    /// It is the camera that is marked as such, or else the first that draws into the window.
    /// </summary>
    internal Camera? MainCamera
    {
        get
        {
            Camera? found = null;
            foreach (Camera camera in Cameras)
            {
                if (camera.IsMain)
                {
                    return camera;
                }

                // A camera for the window replaces a found one that draws into a texture, but not
                // one that draws into the window. With a texture camera A and window cameras B and
                // C, none of them marked, the result is B; with A alone it is A, and without
                // cameras null.
                if (found is null || (found.Target is not null && camera.Target is null))
                {
                    found = camera;
                }
            }

            return found;
        }
    }

    /// <summary>Whether things throw shadows in the sun.</summary>
    internal bool HasSunShadows => FindSun() is { Shadows: true };

    /// <summary>
    /// Leaves out the steps DrawCameras takes for the main camera, so eye gain and lamp shadows are
    /// those of the last full frame.
    /// </summary>
    internal void Render(Camera camera)
    {
        BeginRound();
        DrawCamera(camera);
        FinishTargets();
    }

    /// <summary>Towards the sun, or towards a camera's own light.</summary>
    internal Vector3 GetSunDirection(Camera camera)
    {
        if (camera.OwnLight is not null)
        {
            return camera.Transform.DirectionToWorld(s_towardsOwnLight);
        }

        // A light's Forward is the way its rays go, hence the minus. Without a sun the light comes
        // from straight above.
        return FindSun() is { } sun ? -sun.Transform.Forward : Vector3.UnitY;
    }

    /// <summary>The land above or below which a place lies.</summary>
    internal TerrainPicture? FindLand(Vector3 place)
    {
        foreach (TerrainRenderer renderer in Terrains)
        {
            if (renderer.Picture is { } land && land.Contains(place.X, place.Z))
            {
                return land;
            }
        }

        return null;
    }

    /// <summary>Something that stands still and throws a shadow has come, gone or changed.</summary>
    internal void NoteShadowChange(Vector4 sphere)
    {
        _vicinities?.NoteShadowChange(sphere);
        _lampShadows?.NoteChange(sphere);
    }

    /// <summary>A land is no longer shown.</summary>
    internal void Forget(TerrainPicture land) => _vicinities?.Forget(land);

    private void Prepare(GL gl)
    {
        _gpu = new Gpu(gl) { Globals = Globals };
        _painter = new OverlayPainter(_gpu);
        // The context gets the same view and list objects that DrawView refills, so they must be
        // cleared and set, not replaced.
        _context = new DrawContext(_gpu, _view, _meshes);
        _windowTarget = new DrawTarget(_gpu, isUpsideDown: false);
        _vicinities = new Vicinities(_gpu, this);
        _lampShadows = new LampShadows(_gpu);
        _lampMap = new LampMap(_gpu);
        _noise = new Texture(NoiseTexture.Size, NoiseTexture.Size, NoiseTexture.Pixels);
        _passes.AddRange(
        [
            new MeshPass(this),
            new SkinPass(this),
            new GrassPass(Terrains),
            new TerrainPass(Terrains),
            new FlatPlantPass(Terrains),
            new SkyPass(),
            new MarkPass(this),
            new BandPass(this, _particles),
            new BlendedPass(),
            new BillboardPass(this),
            new HaloPass(Lights),
            new FlarePass(Flares),
        ]);
        // List.Sort doesn't keep the order of equal elements, so passes that must follow each
        // other need different values of Order.
        _passes.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        _viewBuffer = gl.GenBuffer();
        // The binding is made once and lasts, because SetViewBlock refills this same buffer rather
        // than making another.
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, ViewBlock.Binding, _viewBuffer);
        gl.Enable(EnableCap.DepthTest);
        gl.Enable(EnableCap.CullFace);
    }

    private void DrawCameras()
    {
        BeginRound();
        // This has to precede the drawing: GetEyeGain reads what AdaptEye stores, and ChooseLamps
        // and SetLamps ask the lamp shadows for their strengths and the torch.
        if (_gpu is not null && MainCamera is { } main)
        {
            AdaptEye(main.Transform.Position);
            _vicinities!.Follow(main);
            PrepareLampShadows(main);
        }

        foreach (Camera camera in Cameras)
        {
            DrawCamera(camera);
        }

        FinishWarmUp();
        FinishTargets();
        TellWhoIsSeen();
    }

    /// <summary>A camera may draw in the middle of a frame, and things have moved since others did.</summary>
    private void BeginRound()
    {
        foreach (MeshGroup group in Groups)
        {
            group.Refresh(World.Clock.FrameNumber);
        }

        Skins.BeginRound();
        _vicinities?.BeginRound();
        if (_gpu is not { } gpu)
        {
            return;
        }

        foreach (TerrainRenderer terrain in Terrains)
        {
            terrain.GetPicture(gpu);
        }
    }

    /// <summary>Who walks into a room sees better after a moment. After a leap there is nothing to get used to.</summary>
    private void AdaptEye(Vector3 eye)
    {
        const float Leap = 3f, Pace = 2.5f;
        float wanted = FindShelter(eye, out _)?.EyeGain ?? 1f;
        bool hasLeapt = Vector3.DistanceSquared(eye, _lastEye) > Leap * Leap;
        // The exponential makes the pace independent of the frame rate: after one second e^-2.5,
        // about 8 %, of the difference is left, so a gain on its way from 1 to 2 stands at about
        // 1.92. Moving more than 3 units since the last call takes the wanted gain at once.
        _eyeGain = hasLeapt ? wanted : float.Lerp(wanted, _eyeGain, MathF.Exp(-Pace * World.Clock.RealFrame));
        _lastEye = eye;
    }

    /// <summary>How much brighter a camera sees than an eye outside: the player's gets used to a room, others are.</summary>
    private float GetEyeGain(Camera camera)
    {
        const float Near = 2f;
        if (camera.OwnLight is not null || camera.IsFlat || !camera.Entity.IsActive)
        {
            return 1f;
        }

        Vector3 eye = camera.Transform.Position;
        // Within 2 units of the player's eye a camera shares its slowly changing gain, so both see
        // a room alike. Elsewhere the gain of the shelter there counts at once, or 1 outside.
        return Vector3.DistanceSquared(eye, _lastEye) < Near * Near ? _eyeGain : FindShelter(eye, out _)?.EyeGain ?? 1f;
    }

    /// <summary>How large things look to a camera: 1 at an angle of 60° in a picture of full size.</summary>
    private float GetMagnification(Camera camera)
    {
        const float FullHeight = 720f;
        bool hasFullSize = camera.Target is null || camera.Target == MainCamera?.Target;
        // Pictures for textures count by their height: one of 180 rows gives a quarter, one of
        // 1440 is held at 1. Those that go to the main camera's target count in full.
        return camera.GetSizeFactor() * (hasFullSize ? 1f : MathF.Min(camera.Height / FullHeight, 1f));
    }

    private void DrawCamera(Camera camera)
    {
        // Handlers run before DrawView reads the camera, so what they change on it still counts
        // for this picture.
        camera.BeforeDrawing.Raise();
        DrawView(camera);
        camera.AfterDrawing.Raise();
    }

    private void DrawView(Camera camera)
    {
        Matrix4x4 toClip = camera.GetToClip();
        Vector3 eye = camera.Transform.Position;
        float magnification = GetMagnification(camera);
        _view.Set(toClip, eye, camera.CullingMask, magnification);
        _view.Detail = Quality.detail;
        // The main camera never goes below 1, while small pictures may sink to 0.35: a
        // magnification of 0.25 becomes 0.35 for them and 1 for the main camera.
        _view.Zoom = Math.Clamp(magnification, camera == MainCamera ? 1f : 0.35f, 4f);
        _view.FlatSize = camera.IsFlat ? camera.FlatSize : 0f;
        _view.SetLayerDistances(camera.LayerDistances);
        // Needs the view set above, since it asks which lamps are seen, and writes lights into
        // that view before the meshes are added with it.
        ChooseLamps(camera);
        WarmUpLamps();
        _meshes.Clear();
        (_meshes.MaximumLevel, _meshes.Replacement) = (MaximumShaderLevel, camera.Replacement);
        foreach (MeshGroup group in Groups)
        {
            _meshes.Add(_view, group.Mesh, group.Materials, group.Spheres, group.Instances, group.Renderers);
        }

        camera.AddShown(_meshes, _view);
        if (_gpu is not { } gpu)
        {
            return;
        }

        // MakeViewBlock reads the shadow map of this vicinity, so it must be chosen before
        // SetView.
        _vicinity = _vicinities!.Choose(camera);
        AddPlants(_meshes, _view);
        AddEffects(_meshes, _view);
        DrawTarget target = UseTarget(camera);
        GL gl = gpu.Gl;
        Clear(camera);
        // Needs the target at its final size, because the block holds the size of a pixel.
        // SetShadowView and SetPortraitView write to the same buffer, so neither may run between
        // this and the passes.
        SetView(camera, target);
        gpu.Bind(_noise!, SharedTextures.Noise);
        // White stands in when there is no probe or it has no picture yet, so that the slot
        // doesn't keep a texture from elsewhere.
        gpu.Bind(FindReflections()?.Picture ?? gpu.White, SharedTextures.Reflections);
        gl.ActiveTexture(TextureUnit.Texture0 + SharedTextures.Shadow);
        gl.BindTexture(TextureTarget.Texture2D, _vicinity.Shadow.Texture);
        BindLamps();
        _meshes.Upload(gpu);
        _context!.Grass = Quality.grass;
        _context.Vicinity = _vicinity;
        _context.Replacement = camera.Replacement;
        _context.Effects = camera.OwnLight is null ? Effects : Effects & ~PictureEffects.Glow;
        _context.HasSky = camera.Background == CameraBackground.Sky;
        _context.Variant = HasSunShadows && camera.CullingMask != LayerMask.None ? ShaderVariant.Shadows : ShaderVariant.Plain;
        _context.Variant |= BendsReflections && _context.Has(PictureEffects.Ripples) ? ShaderVariant.Plain : ShaderVariant.Undistorted;
        _context.HasTorch = _lampShadows!.Torch is not null;
        WarmUpPasses(_context);
        foreach (DrawPass pass in _passes)
        {
            // As the passes are sorted, all with a lower Order are done here. The camera's
            // AfterSolid passes depend on there being a pass with exactly this Order.
            if (pass.Order == DrawPass.Blended)
            {
                DrawOwnPasses(camera, target, PassMoment.AfterSolid);
            }

            pass.Draw(_context);

            // Without a graphics card, this is what lets the next pass be prepared while the last one is being filled in.
            gl.Flush();
        }

        DrawOwnPasses(camera, target, PassMoment.AfterAll);
    }

    /// <summary>Tells all programs how a camera sees the world when it draws into a target.</summary>
    internal void SetView(Camera camera, DrawTarget target)
    {
        Matrix4x4 toClip = camera.GetToClip();
        if (target.IsUpsideDown)
        {
            toClip *= Matrix4x4.CreateScale(1f, -1f, 1f);
        }

        // Mirroring the picture turns the winding of every triangle round, so the front side has
        // to change with it, or culling would take the wrong faces.
        _gpu!.Gl.FrontFace(target.IsUpsideDown ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        SetViewBlock(MakeViewBlock(camera, toClip, target));
    }

    private void DrawOwnPasses(Camera camera, DrawTarget target, PassMoment moment)
    {
        foreach (CameraPass pass in camera.Passes)
        {
            if (pass.Moment == moment)
            {
                // Made at first need; _context exists by then, because DrawView gets here only
                // with a Gpu.
                _passPainter ??= new PassPainter(this, _context!);
                _passPainter.Begin(camera, target);
                pass.Draw(_passPainter);
                _passPainter.UsePicture();
            }
        }
    }

    internal void AddPlants(DrawList list, View view)
    {
        foreach (TerrainRenderer terrain in Terrains)
        {
            // The layer is checked first, so a land that this view doesn't show isn't asked for
            // its picture. Callers need a Gpu.
            if (!view.Mask.Contains(terrain.Entity.Layer) || terrain.GetPicture(_gpu!) is not { } picture)
            {
                continue;
            }

            foreach (PlantField plants in picture.Plants)
            {
                plants.AddTo(list, view);
            }
        }
    }

    private DrawTarget UseTarget(Camera camera)
    {
        DrawTarget target;
        if (camera.Target is { } texture)
        {
            target = texture.GetTarget(_gpu!);
        }
        else
        {
            target = _windowTarget!;
            // Only the first camera of a round sets the window picture's size, since a resize
            // would throw away what others have drawn. A window of 1920 × 1080 at a scale of 0.5
            // gives 960 × 540; at least one pixel is kept for a window without area.
            if (!_drawnTargets.Contains(target))
            {
                float scale = camera.RenderScale * _renderScale;
                target.Resize(
                    Math.Max(1, (int)(World.Window.Width * scale)),
                    Math.Max(1, (int)(World.Window.Height * scale)));
            }
        }

        if (!_drawnTargets.Contains(target))
        {
            _drawnTargets.Add(target);
            target.WantsSmoothEdges = false;
            target.Lens = Vector2.Zero;
        }

        // One camera that wants smooth edges is enough for the whole target, whereas the lens
        // comes from the main camera alone.
        target.WantsSmoothEdges |= SmoothEdges && camera.SmoothsEdges;
        target.Lens = camera == MainCamera ? FindLens() : target.Lens;
        target.Use();
        return target;
    }

    /// <summary>The strongest vignette and colour fringes that any volume wants.</summary>
    private Vector2 FindLens()
    {
        Vector2 lens = default;
        foreach (EffectVolume volume in EffectVolumes)
        {
            // Each part is compared by itself: volumes with (0.4, 0) and (0.1, 0.3) give (0.4,
            // 0.3).
            lens = Vector2.Max(lens, new Vector2(volume.Vignette, volume.Fringes));
        }

        return lens;
    }

    private void TellWhoIsSeen()
    {
        // Going backwards lets a renderer leave the list during its call without another being
        // skipped.
        for (int i = WatchedRenderers.Count - 1; i >= 0; i--)
        {
            WatchedRenderers[i].TellWhetherSeen();
        }
    }

    private void Clear(Camera camera)
    {
        GL gl = _gpu!.Gl;
        if (camera.Background == CameraBackground.Color)
        {
            Color color = camera.BackgroundColor;
            gl.ClearColor(color.R, color.G, color.B, color.A);
            gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
            // Resize and FinishTargets clear without setting a colour, so they count on this being
            // put back.
            gl.ClearColor(0f, 0f, 0f, 0f);
            return;
        }

        // The colour stays, so a camera can draw over the picture of an earlier one in the same
        // target.
        gl.Clear(ClearBufferMask.DepthBufferBit);
    }

    private void FinishTargets()
    {
        if (_gpu is not { } gpu)
        {
            return;
        }

        foreach (DrawTarget target in _drawnTargets)
        {
            // Targets are finished before the window one is shown, as Show copies its picture as
            // it is at that moment.
            target.Finish();
        }

        if (_drawnTargets.Contains(_windowTarget!))
        {
            _windowTarget!.Show(World.Window.Width, World.Window.Height);
        }
        else
        {
            // Nobody drew for the window in this round, so it is emptied directly.
            gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
            gpu.Gl.Clear(ClearBufferMask.ColorBufferBit);
        }

        _drawnTargets.Clear();
    }
}
