using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class FootStepManager
{
    /// <summary>A kind of ground: what it sounds like, and by which textures it is known.</summary>
    public sealed class SurfaceType
    {
        public Vector2 RandomPitch = new(1f, 1.5f);
        [UsesName("surface")] public string SurfaceName = "";

        /// <summary>The one played last stands first.</summary>
        public List<AudioClip> Sounds = new();

        /// <summary>For whoever marks zones; only those count.</summary>
        public List<Texture> Textures = new();

        [Authored] private List<TextureZones> serializedRects = new();

        public bool IsApplicable(Texture? texture, Vector2 coordinate)
        {
            if (texture == null)
            {
                return false;
            }

            TextureZones? zones = FindZones(texture);
            if (zones is null)
            {
                return false;
            }

            // Zones are measured from the other side than coordinates; both edges of a texture are the same place.
            float x = Angles.Repeat(coordinate.X, 1f) % 1f;
            float y = (1f - Angles.Repeat(coordinate.Y, 1f)) % 1f;
            foreach (Rect zone in zones.Rects)
            {
                if (x >= zone.X && x < zone.X + zone.Width && y >= zone.Y && y < zone.Y + zone.Height)
                {
                    return true;
                }
            }

            return false;
        }

        /// <summary>Makes one more part of a texture sound like this.</summary>
        public void AddRect(Texture? texture, Rect rect)
        {
            if (texture == null)
            {
                return;
            }

            if (FindZones(texture) is { } zones)
            {
                zones.Rects.Add(rect);
                return;
            }

            serializedRects.Add(new TextureZones { Texture = texture, Rects = [rect] });
        }

        /// <summary>The list itself where the texture has zones, else a new one.</summary>
        public List<Rect> GetRects(Texture? texture)
        {
            return texture == null ? new List<Rect>() : FindZones(texture)?.Rects ?? new List<Rect>();
        }

        public void SetRects(Texture? texture, List<Rect> rects)
        {
            if (texture == null)
            {
                return;
            }

            if (FindZones(texture) is { } zones)
            {
                zones.Rects = rects;
                return;
            }

            serializedRects.Add(new TextureZones { Texture = texture, Rects = rects });
        }

        /// <summary>Any clip but the last one.</summary>
        internal AudioClip TakeSound()
        {
            int next = Sounds.Count == 1 ? 0 : Chance.Effects.Between(1, Sounds.Count);
            (Sounds[0], Sounds[next]) = (Sounds[next], Sounds[0]);
            return Sounds[0];
        }

        private TextureZones? FindZones(Texture texture)
        {
            foreach (TextureZones zones in serializedRects)
            {
                if (ReferenceEquals(zones.Texture, texture))
                {
                    return zones;
                }
            }

            return null;
        }

        /// <summary>The parts of a texture that belong to this ground; (0, 0, 1, 1) is all of it.</summary>
        public sealed class TextureZones
        {
            public Texture? Texture;
            public List<Rect> Rects = new();
        }
    }
}
