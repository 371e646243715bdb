namespace Emberwold.Engine;

/// <summary>The texture units of what all programs of the 3D view share; materials use those below.</summary>
internal static class SharedTextures
{
    public const int Noise = 8;
    public const int Shadow = 9;
    public const int PlantColors = 10;
    public const int PlantNormals = 11;
    public const int Reflections = 12;
    public const int Lamps = 13;
    public const int LampShadows = 14;

    /// <summary>How far away the things in a camera's picture are; for passes that the game adds.</summary>
    public const int SceneDepth = 15;

    public static int? FindUnit(string sampler) => sampler switch
    {
        "noise" => Noise,
        "shadowMap" => Shadow,
        "plantColors" => PlantColors,
        "plantNormals" => PlantNormals,
        "reflections" => Reflections,
        "lampMap" => Lamps,
        "lampShadows" => LampShadows,
        "sceneDepth" => SceneDepth,
        _ => null,
    };
}
