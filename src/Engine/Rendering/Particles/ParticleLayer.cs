using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// One kind of particle of an effect. Pairs are the least and the most, of which chance takes one; curves go from 0 to 1 over
/// a particle's life; all is in metres, seconds and degrees.
/// </summary>
public sealed class ParticleLayer
{
    internal const int Steps = 64;

    [GivesName("layer of an effect")] public string name = "";
    public ParticleLook look = ParticleLook.Puff;

    /// <summary>Solid pieces instead of pictures.</summary>
    public Mesh? mesh;

    // When.
    public float start;

    /// <summary>For how long it makes new ones; 0 for ever.</summary>
    public float length;

    /// <summary>How many a second.</summary>
    public float rate;

    /// <summary>How many at once.</summary>
    public Vector2 burst;

    /// <summary>From one burst to the next; 0 for one only.</summary>
    public Vector2 every;
    public int most = 64;
    public Vector2 life = new(1f, 1f);

    // Where.
    public Vector3 offset;

    /// <summary>Half the size of the drum or, with 0 as height, the disc in which they begin.</summary>
    public Vector3 area;

    /// <summary>Only at the rim of it.</summary>
    public bool rim;

    /// <summary>They are part of the entity's space and go where it goes.</summary>
    public bool local;

    // Which way.
    public Vector2 speed;

    /// <summary>How far they spread from the entity's forward axis; 180 is everywhere.</summary>
    public float cone = 180f;

    /// <summary>From the upright axis instead.</summary>
    public bool up;

    /// <summary>Away from the middle of the area instead.</summary>
    public bool outward;

    /// <summary>Metres a second in the world, added to that.</summary>
    public Vector3 push;

    // What happens on the way.
    /// <summary>Upwards, in metres per second squared; a stone has −9.8.</summary>
    public float lift;
    public float drag;

    /// <summary>How much the air whirls, in metres per second squared.</summary>
    public float swirl;

    /// <summary>How much of the wind takes it along.</summary>
    public float drift;

    /// <summary>Degrees a second round the entity's upright axis.</summary>
    public float orbit;

    /// <summary>Towards the entity, in metres per second squared.</summary>
    public float pull;

    /// <summary>The share of its speed that is left when it meets the ground; below 0 it falls through.</summary>
    public float bounce = -1f;

    /// <summary>How many rays a second try the ways of its particles, for those who ask what they touched.</summary>
    public float touches;

    /// <summary>Layers of what these rays meet. A particle that was thrown back meets everything.</summary>
    public LayerMask touched = Physics.SeenLayers;

    // What it looks like.
    public Vector2 size = new(0.1f, 0.1f);
    public Curve? grow;
    public ColorGradient? color;
    public Curve? glow;
    public float flicker;

    /// <inheritdoc cref="Billboard.Hides"/>
    public float hides = 1f;

    /// <summary>In half widths; see <see cref="Billboard.Nearer"/>.</summary>
    public float nearer = 0.5f;

    /// <summary>A streak as long as its way in so many seconds.</summary>
    public float stretch;

    /// <summary>Stands upright, so many times as high as wide.</summary>
    public float tall;

    /// <summary>Lies on the ground.</summary>
    public bool flat;
    public Vector2 turn = new(0f, 360f);
    public Vector2 spin;

    /// <summary>A layer of the same effect that these leave behind them, and how often a second.</summary>
    [UsesName("layer of an effect")] public string sheds = "";
    public float shedRate;

    private ParticleStage[]? _stages;

    internal BillboardShape Shape => stretch > 0f || tall > 0f ? BillboardShape.Streak
        : flat ? BillboardShape.Lies : BillboardShape.FacesEye;

    /// <summary>From birth to death; one more than there are steps.</summary>
    internal ParticleStage[] Stages => _stages ??= MakeStages();

    private ParticleStage[] MakeStages()
    {
        var stages = new ParticleStage[Steps + 1];
        for (int i = 0; i <= Steps; i++)
        {
            float life = i / (float)Steps;
            Color tint = color?.Evaluate(life) ?? Color.White;
            stages[i] = new ParticleStage(tint.ToVector(), grow?.Evaluate(life) ?? 1f, glow?.Evaluate(life) ?? 0f);
        }

        return stages;
    }
}
