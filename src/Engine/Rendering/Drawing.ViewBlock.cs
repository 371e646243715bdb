using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <content>What the shaders are told of each view: the camera, the sky's light and the lamps near it.</content>
public sealed partial class Drawing
{
    private readonly SkyMood _plainMood = new();
    private readonly List<(Light Light, float Rank)> _nearLights = new();
    private uint _viewBuffer;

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

    /// <summary>Takes the lamps that matter most at the eye. The last ones fade in and out as others take their place.</summary>
    private void ChooseLights(Vector3 eye)
    {
        _nearLights.Clear();
        foreach (Light light in Lights)
        {
            Vector3 place = light.Transform.Position;
            if (light.Kind == LightKind.Sun || light.Intensity <= 0f || !_view.Sees(new Vector4(place, light.Range)))
            {
                continue;
            }

            // Between storeys lies a floor, so height counts for more.
            Vector3 way = (place - eye) * new Vector3(1f, 4f, 1f);
            _nearLights.Add((light, way.Length() - light.Range));
        }

        _nearLights.Sort(static (a, b) => a.Rank.CompareTo(b.Rank));
        for (int i = 0; i < Math.Min(_nearLights.Count, ViewBlock.LightCount); i++)
        {
            _view.AddLight(_nearLights[i].Light.Transform.Position, _nearLights[i].Light.Range);
        }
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
        float hazeLength = mood.haze.Y - mood.haze.X;
        var block = new ViewBlock
        {
            ToClip = toClip,
            ToShadow = _vicinity!.Shadow.ToMap,
            Eye = new Vector4(transform.Position, (float)(World.Clock.Now % 10000.0)),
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
            Fog = hasFog ? new Vector4(mood.fog.X, mood.fog.Y, 0f, mood.fog.Z) : new Vector4(0f, 0.05f, 0f, 0f),
            ShadowTone = new Vector4(mood.shadowTone, 0f),
            Clouds = new Vector4(mood.clouds, 0f),
            CloudLit = new Vector4(mood.cloudLit, mood.haze.X),
            CloudDark = new Vector4(mood.cloudDark, hasFog && hazeLength > 0f ? 1f / hazeLength : 0f),
            Wind = new Vector4(0f, 0f, 0.22f, 0f),
        };
        SetLights(ref block);
        if (FindReflections() is { Picture: not null } probe)
        {
            block.ProbePlace = new Vector4(probe.Transform.Position, probe.Intensity * Surroundings.Brightest);
            block.ProbeSize = new Vector4(probe.Size * 0.5f, 1f);
        }

        return block;
    }

    private void SetLights(ref ViewBlock block)
    {
        for (int i = 0; i < _view.LightCount; i++)
        {
            (Light light, float rank) = _nearLights[i];
            float share = 1f;
            if (_nearLights.Count > ViewBlock.LightCount)
            {
                share = Math.Clamp((_nearLights[ViewBlock.LightCount].Rank - rank) / 3f, 0f, 1f);
            }

            block.LightPlaces[i] = new Vector4(light.Transform.Position, light.Range);
            if (light.Kind == LightKind.Spot)
            {
                float edge = MathF.Cos(light.Angle * 0.5f * Angles.ToRadians);
                float middle = MathF.Cos(light.Angle * 0.25f * Angles.ToRadians);
                block.LightColors[i] = new Vector4(light.Brightness * share, 1f / MathF.Max(middle - edge, 1e-4f));
                block.LightBeams[i] = new Vector4(light.Transform.Forward, edge);
            }
            else
            {
                block.LightColors[i] = new Vector4(light.Brightness * share, 1f);
                block.LightBeams[i] = new Vector4(0f, 1f, 0f, -2f);
            }
        }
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
