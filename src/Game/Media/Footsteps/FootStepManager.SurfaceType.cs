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
        public string SurfaceName = "";

        /// <summary>The one played last stands first.</summary>
        public List<AudioClip> Sounds = new();

        [Authored] private List<TextureZones> serializedRects = new();

        public bool IsApplicable(Texture? texture, Vector2 coordinate)
        {
            if (texture is null)
            {
                return false;
            }

            float x = Angles.Repeat(coordinate.X, 1f) % 1f;
            float y = 1f - (Angles.Repeat(coordinate.Y, 1f) % 1f);
            TextureZones? zones = serializedRects.Find(entry => ReferenceEquals(entry.Texture, texture));
            return zones is not null && zones.Rects.Exists(
                zone => x >= zone.X && x < zone.X + zone.Width && y > zone.Y && y <= zone.Y + zone.Height);
        }

        /// <summary>Any clip but the last one.</summary>
        internal AudioClip TakeSound()
        {
            int next = Sounds.Count == 1 ? 0 : Chance.Between(1, Sounds.Count);
            (Sounds[0], Sounds[next]) = (Sounds[next], Sounds[0]);
            return Sounds[0];
        }

        /// <summary>The parts of a texture that belong to this ground; (0, 0, 1, 1) is all of it.</summary>
        public sealed class TextureZones
        {
            public Texture? Texture;
            public List<Rect> Rects = new();
        }
    }
}
