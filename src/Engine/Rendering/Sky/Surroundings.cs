using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Draws all things above the horizon of a place into one round picture: the zenith in its middle, the horizon at its rim.
/// The colours are light as Shaders/Mirror.glsl reads it; alpha is 0 where the sky is.
/// </summary>
internal static class Surroundings
{
    /// <summary>The light that full colours stand for: as much as white things throw back in the sun.</summary>
    public const float Brightest = 4f;

    private const int FaceSize = 256;
    private const int Size = 256;

    /// <summary>Pitch and yaw of the views.</summary>
    private static readonly Vector3[] s_faces = [new(0f, 0f, 0f), new(0f, 90f, 0f), new(0f, 180f, 0f), new(0f, 270f, 0f), new(-90f, 0f, 0f)];

    public static Texture Draw(Vector3 place)
    {
        SkyMood? sky = Sky.Current?.Present;
        var mood = new SkyMood();
        if (sky is not null)
        {
            mood.SetBetween(sky, sky, 0f);
            (sky.saturation, sky.shadowTone, sky.vignette) = (1f, Vector3.Zero, 0f);
        }

        var faces = new byte[s_faces.Length][];
        var entity = new Entity("Surroundings");
        entity.SetActive(false);
        Camera camera = entity.Add<Camera>();
        var target = new RenderTexture(FaceSize, FaceSize);
        try
        {
            camera.FieldOfView = 90f;
            camera.Background = CameraBackground.Color;
            camera.BackgroundColor = new Color(0f, 0f, 0f, 0f);
            camera.SmoothsEdges = false;
            camera.Target = target;
            camera.Transform.Position = place;
            for (int i = 0; i < faces.Length; i++)
            {
                camera.Transform.EulerAngles = s_faces[i];
                camera.Render();
                faces[i] = target.Pixels.ToArray();
            }
        }
        finally
        {
            Objects.Destroy(entity);
            Objects.Destroy(target);
            sky?.SetBetween(mood, mood, 0f);
        }

        return new Texture(Size, Size, Join(faces, mood));
    }

    private static byte[] Join(byte[][] faces, SkyMood mood)
    {
        var turns = new Quaternion[faces.Length];
        for (int i = 0; i < turns.Length; i++)
        {
            turns[i] = Quaternion.Inverse(Angles.ToRotation(s_faces[i]));
        }

        // Between the things lies their haze, so that their edges have no dark seam.
        var air = new Vector4(Encode(mood.horizon), 0f);
        var pixels = new byte[Size * Size * 4];
        for (int i = 0; i < Size * Size; i++)
        {
            Vector3 direction = GetDirection(new Vector2((i % Size) + 0.5f, (i / Size) + 0.5f) * (2f / Size) - Vector2.One);
            Vector4 color = Look(faces, turns, direction);
            color = color.W < 0.5f ? air : new Vector4(Encode(GetLight(color.AsVector3(), mood.exposure)), 1f);
            for (int channel = 0; channel < 4; channel++)
            {
                pixels[(i * 4) + channel] = (byte)((color[channel] * 255f) + 0.5f);
            }
        }

        return pixels;
    }

    /// <summary>Of a point of the round picture, whose rim is at 1.</summary>
    private static Vector3 GetDirection(Vector2 at)
    {
        float square = MathF.Min(at.LengthSquared(), 1f);
        Vector2 flat = at * (2f / (1f + at.LengthSquared()));
        return Vector3.Normalize(new Vector3(flat.X, (1f - square) / (1f + square), flat.Y));
    }

    private static Vector4 Look(byte[][] faces, Quaternion[] turns, Vector3 direction)
    {
        for (int i = faces.Length - 1; i >= 0; i--)
        {
            Vector3 seen = Vector3.Transform(direction, turns[i]);
            if (seen.Z < MathF.Max(MathF.Abs(seen.X), MathF.Abs(seen.Y)) - 1e-4f)
            {
                continue;
            }

            int x = Math.Clamp((int)(((seen.X / seen.Z) + 1f) * 0.5f * FaceSize), 0, FaceSize - 1);
            int y = Math.Clamp((int)((1f - (seen.Y / seen.Z)) * 0.5f * FaceSize), 0, FaceSize - 1);
            ReadOnlySpan<byte> pixel = faces[i].AsSpan(((y * FaceSize) + x) * 4, 4);
            return new Vector4(pixel[0], pixel[1], pixel[2], pixel[3]) / 255f;
        }

        return Vector4.Zero;
    }

    /// <summary>Undoes what develop in Shaders/View.glsl makes of light.</summary>
    private static Vector3 GetLight(Vector3 color, float exposure)
    {
        Vector3 light = default;
        for (int i = 0; i < 3; i++)
        {
            float y = MathF.Min(color[i] * color[i], 0.98f);
            float a = 2.51f - (2.43f * y);
            float b = 0.03f - (0.59f * y);
            light[i] = (MathF.Sqrt((b * b) + (4f * a * 0.14f * y)) - b) / (2f * a) / exposure;
        }

        return light;
    }

    private static Vector3 Encode(Vector3 light) => Vector3.SquareRoot(Vector3.Clamp(light / Brightest, Vector3.Zero, Vector3.One));
}
