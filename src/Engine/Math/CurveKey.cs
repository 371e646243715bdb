namespace Emberwold.Engine;

/// <summary>A point of a <see cref="Curve"/> with the slopes (value per time) on both sides. An infinite slope makes a step.</summary>
public readonly record struct CurveKey(float Time, float Value, float SlopeIn, float SlopeOut);
