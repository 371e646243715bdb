namespace Emberwold.Engine;

/// <summary>What a step of a <see cref="CommandBuffer"/> does.</summary>
public enum DrawCommandKind
{
    TakeTemporary,
    ReleaseTemporary,
    UseTarget,
    Clear,
    Blit,
    Draw,
    SetColor,
    SetTexture,
}
