namespace Emberwold.Engine;

/// <summary>As long as this is on, snow lies on the level, or a fire below it dries and cracks its ground.</summary>
public sealed class GroundWeather : Component
{
    /// <summary>0 to 1.</summary>
    [Authored] private float _snow;

    /// <inheritdoc cref="_snow"/>
    [Authored] private float _heat;

    protected internal override void OnEnabled() => Add(_snow, _heat);

    protected internal override void OnDisabled() => Add(-_snow, -_heat);

    private static void Add(float snow, float heat)
    {
        Drawing drawing = World.Current.GetSystem<Drawing>();
        drawing.LevelSnow += snow;
        drawing.LevelHeat += heat;
    }
}
