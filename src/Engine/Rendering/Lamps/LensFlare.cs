namespace Emberwold.Engine;

/// <summary>
/// What the glass before an eye makes of a far light that shines along the forward axis of its entity: a glow round it, and
/// faint discs across the picture. Things and clouds before the light take it away.
/// </summary>
public sealed class LensFlare : Component
{
    [Authored] private float _brightness = 1f;
    [Authored] private Color _color = Color.White;

    public float Brightness
    {
        get => _brightness;
        set => _brightness = value;
    }

    public Color Color
    {
        get => _color;
        set => _color = value;
    }

    /// <summary>How much of it was seen lately, 0 to 1.</summary>
    internal float Seen { get; set; }

    protected internal override void OnEnabled() => World.Current.GetSystem<Drawing>().Flares.Add(this);

    protected internal override void OnDisabled() => World.Current.GetSystem<Drawing>().Flares.Remove(this);
}
