using System;
using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <content>What the shaders are told of each view: the camera and the sky's light.</content>
public sealed partial class Drawing
{
    private readonly SkyMood _plainMood = new();
    private uint _viewBuffer;

    /// <summary>
    /// What all plants, smoke and ash follow: how far they lean to the east and north, and how restless they are. It is that of
    /// the sky's mood, unless the level has a wind of its own.
    /// </summary>
    public Vector3 Wind => LevelWind ?? (Sky.Current?.Present ?? _plainMood).wind;

    /// <summary>Takes the place of the sky's wind; none for that.</summary>
    public Vector3? LevelWind { get; set; }

    /// <summary>Turns all that faces the eye towards the sun instead, for the shadow map.</summary>
    internal void SetShadowView(in Matrix4x4 toClip, Vector3 towardsSun)
    {
        Quaternion rotation = Angles.Look(-towardsSun);
        var block = new ViewBlock
        {
            ToClip = toClip,
            Right = new Vector4(Vector3.Transform(Vector3.UnitX, rotation), 0f),
            Up = new Vector4(Vector3.Transform(Vector3.UnitY, rotation), 0f),
        };
        SetViewBlock(block);
    }

    /// <summary>Looks north at something that stands at 0, without perspective, for its flat picture.</summary>
    internal void SetPortraitView(float halfWidth, float height)
    {
        var block = new ViewBlock
        {
            ToClip = Matrix4x4.CreateTranslation(0f, -height * 0.5f, 0f) * Matrix4x4.CreateScale(1f / halfWidth, 2f / height, 0.02f),
            Right = Vector4.UnitX,
            Up = Vector4.UnitY,
        };
        SetViewBlock(block);
    }

    private ReflectionProbe? FindReflections() => Probes.Count > 0 ? Probes[^1] : null;

    private Light? FindSun()
    {
        foreach (Light light in Lights)
        {
            if (light.Kind == LightKind.Sun)
            {
                return light;
            }
        }

        return null;
    }

    private ViewBlock MakeViewBlock(Camera camera, in Matrix4x4 toClip, DrawTarget target)
    {
        Transform transform = camera.Transform;
        float height = camera.IsFlat ? 1f : MathF.Tan(camera.FieldOfView * 0.5f * Angles.ToRadians);
        Light? sun = FindSun();
        Sky? sky = Sky.Current;
        SkyMood mood = camera.OwnLight ?? (sky is null ? _plainMood : sky.Present);
        Vector3 sunLight = camera.OwnLight is not null ? mood.sun : sun is null ? Vector3.Zero : sun.Brightness * mood.sun;
        Material air = sky is null ? Sky.PlainMaterial : sky.Material;
        bool hasFog = (sky is null || sky.HasFog) && !camera.IsFlat && camera.OwnLight is null;
        float exposure = mood.exposure * GetEyeGain(camera);

        // What a telescope brings near is as clear as what is near, or one would see it through a white veil.
        float nearer = MathF.Max(_view.Zoom, 1f), hazeLength = (mood.haze.Y - mood.haze.X) * nearer;
        var block = new ViewBlock
        {
            ToClip = toClip,
            ToShadow = _vicinity!.Shadow.ToMap,
            ShadowEdge = _vicinity.Shadow.FindEdge(camera.IsFlat ? null : transform.Position),
            Eye = new Vector4(transform.Position, (float)(World.Clock.Now % MarkList.ClockLength)),
            Right = new Vector4(transform.Right * (height * camera.Aspect), 1f / target.Width),
            Up = new Vector4(transform.Up * height, 1f / target.Height),
            Ahead = new Vector4(transform.Forward, target.IsUpsideDown ? -1f : 1f),
            SunDirection = new Vector4(GetSunDirection(camera), exposure),
            SunColor = new Vector4(sunLight, mood.lamps),
            AmbientUp = new Vector4(mood.ambientUp, mood.saturation),
            AmbientDown = new Vector4(mood.ambientDown, mood.vignette),
            Horizon = new Vector4(mood.horizon, MathF.Cos(air.GetFloat(Sky.SunSize))),
            Zenith = new Vector4(mood.zenith * air.GetColor(Sky.Tint).ToLight() * air.GetFloat(Sky.Exposure), 0f),
            Glow = new Vector4(mood.glow, air.GetFloat(Sky.Rotation) * Angles.ToRadians),
            Fog = hasFog ? new Vector4(mood.fog.X / nearer, mood.fog.Y, 0f, mood.fog.Z / nearer) : new Vector4(0f, 0.05f, 0f, 0f),
            ShadowTone = new Vector4(mood.shadowTone, camera.OwnLight is null ? LevelSnow : 0f),
            Clouds = new Vector4(mood.clouds, LevelHeat),
            CloudLit = new Vector4(mood.cloudLit, mood.haze.X * nearer),
            CloudDark = new Vector4(mood.cloudDark, hasFog && hazeLength > 0f ? 1f / hazeLength : 0f),
            Wind = new Vector4(Wind, 0f),
        };
        if (!camera.IsFlat && camera.OwnLight is null)
        {
            Submerge(ref block, transform.Position);
        }

        SetLamps(ref block);
        SetRoofs(ref block, transform.Position);
        if (FindReflections() is { Picture: not null } probe)
        {
            block.ProbePlace = new Vector4(probe.Transform.Position, probe.Intensity * Surroundings.Brightest);
            block.ProbeSize = new Vector4(probe.Size * 0.5f, 1f);
        }

        return block;
    }

    private unsafe void SetViewBlock(in ViewBlock block)
    {
        GL gl = _gpu!.Gl;
        gl.BindBuffer(BufferTargetARB.UniformBuffer, _viewBuffer);
        fixed (ViewBlock* start = &block)
        {
            gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)Unsafe.SizeOf<ViewBlock>(), start, BufferUsageARB.StreamDraw);
        }
    }
}
