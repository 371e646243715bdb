using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Darkens the rim of what the camera beside it sees, and gives it fringes of colour. For makers of levels: see TravelYard.
/// </summary>
public sealed class VignetteAndChromaticAberration : Component
{
    private const float Peak = 1500f;
    private const float HalfTime = 0.5f;

    private Pass? pass;

    /// <summary>From 0, which shows nothing, to 1500.</summary>
    public float chromaticAberration { get; set; }

    /// <summary>Rises to its strongest and goes again.</summary>
    public Tween Pulse()
    {
        return Tweens.Sequence(this)
            .Append(Change(Peak))
            .Append(Change(0f))
            .Start();
    }

    protected override void OnEnabled() => Entity.Get<Camera>()!.AddPass(pass ??= new Pass(this));

    protected override void OnDisabled() => Entity.Get<Camera>()?.RemovePass(pass!);

    private Tween Change(float strength)
    {
        return Tweens.Change(this, () => chromaticAberration, value => chromaticAberration = value, strength, HalfTime);
    }

    private sealed class Pass(VignetteAndChromaticAberration effect) : CameraPass
    {
        private readonly Material material = new() { ShaderName = "Shaders/Fringes" };

        public override PassMoment Moment => PassMoment.AfterAll;

        public override void Draw(PassPainter painter)
        {
            if (effect.chromaticAberration > 0f)
            {
                material.SetFloat("_Strength", effect.chromaticAberration / Peak);
                painter.Cover(material);
            }
        }
    }
}
