using System.Numerics;

namespace Emberwold.Engine;

/// <summary>What a particle looks like at one moment of its life, worked out once for all of its kind.</summary>
internal readonly record struct ParticleStage(Vector4 Color, float Size, float Glow);
