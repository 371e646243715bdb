namespace Emberwold.Engine;

/// <summary>What a clip hands over when its call needs both, such as a sound and how loud it is.</summary>
public sealed record AssetWithNumber(EngineObject Asset, float Number);
