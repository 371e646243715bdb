using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>A value that a program takes from materials.</summary>
internal readonly record struct GpuUniform(string Name, int Place, UniformType Type, int TextureUnit);
