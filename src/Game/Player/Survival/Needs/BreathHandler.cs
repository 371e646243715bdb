using Emberwold.Engine;

namespace Emberwold;

/// <summary>One hears by his breath how well he is.</summary>
public sealed class BreathHandler : Component
{
    /// <summary>Both over the share of his health.</summary>
    [Authored] private Curve volumeOverHP = Curve.Constant(0f);
    [Authored] private Curve pitchOverHP = Curve.Constant(1f);

    private AudioSource? source;

    protected override void OnCreated() => source = Entity.Get<AudioSource>();

    protected override void OnFrame()
    {
        if (source == null || Player.Instance == null)
        {
            return;
        }

        FPPlayerDamageHandler body = Player.Instance.DamageHandler;
        float ratio = body.CurrentHealth / body.MaxHealth;
        source.Volume = body.IsAlive ? volumeOverHP.Evaluate(ratio) : 0f;
        source.Pitch = pitchOverHP.Evaluate(ratio);
    }
}
