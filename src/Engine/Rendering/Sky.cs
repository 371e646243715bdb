namespace Emberwold.Engine;

/// <summary>The sky of a scene with all that it does to the light: ambient colours, fog, clouds, exposure.</summary>
public sealed class Sky : Component
{
    [Authored] private SkyMood? _mood;

    /// <summary>Whether distance hides things.</summary>
    [Authored] private bool _hasFog = true;

    /// <summary>What is drawn now. Whoever drives the sky, such as the clock, writes into it.</summary>
    public SkyMood Present { get; } = new();

    public bool HasFog
    {
        get => _hasFog;
        set => _hasFog = value;
    }

    /// <summary>Shows a mood as it is.</summary>
    public void Show(SkyMood mood) => Present.SetBetween(mood, mood, 0f);

    protected internal override void OnCreated()
    {
        if (_mood != null)
        {
            Show(_mood!);
        }
    }

    protected internal override void OnEnabled() => World.Current.GetSystem<Drawing>().Skies.Add(this);

    protected internal override void OnDisabled() => World.Current.GetSystem<Drawing>().Skies.Remove(this);
}
