namespace Emberwold.Engine;

/// <summary>What the passes of one camera share.</summary>
internal sealed class DrawContext(Gpu gpu, View view, DrawList meshes)
{
    public Gpu Gpu => gpu;

    public View View => view;

    public DrawList Meshes => meshes;

    /// <summary>Whether the sky is seen where nothing else is.</summary>
    public bool HasSky { get; set; }

    /// <summary>Whether passes without anything to draw prepare themselves for it; see <see cref="Drawing.WarmUp"/>.</summary>
    public bool WarmsUp { get; set; }

    /// <summary>Whose shadows and grass the camera sees.</summary>
    public Vicinity? Vicinity { get; set; }

    /// <summary>The share of the grass that is drawn.</summary>
    public float Grass { get; set; } = 1f;

    public PictureEffects Effects { get; set; }

    /// <summary>Takes the place of all materials and of the ground's colours; none for their own.</summary>
    public Material? Replacement { get; set; }

    /// <summary>Whether a torch shines somewhere in this view.</summary>
    public bool HasTorch { get; set; }

    /// <summary>What every lit program has to do in this view.</summary>
    public ShaderVariant Variant { get; set; }

    public bool Has(PictureEffects effect) => (Effects & effect) != 0;
}
