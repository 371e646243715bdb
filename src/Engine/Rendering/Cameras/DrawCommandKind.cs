namespace Emberwold.Engine;

/// <summary>What a step of a <see cref="CommandBuffer"/> does.</summary>
public enum DrawCommandKind
{
    TakeTemporary,
    ReleaseTemporary,
    UseTarget,
    Clear,
    ClearDepths,
    Blit,
    Draw,
    SetColor,
    SetTexture,
}
