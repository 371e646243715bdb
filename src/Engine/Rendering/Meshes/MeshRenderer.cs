namespace Emberwold.Engine;

/// <summary>Shows a mesh at the place of its entity. All renderers with the same mesh and materials are drawn together.</summary>
public sealed class MeshRenderer : Renderer
{
    [Authored] private Mesh? _mesh;

    public Mesh? Mesh
    {
        get => _mesh;
        set
        {
            _mesh = value;
            OnLookChanged();
        }
    }

    /// <summary>Where the drawing keeps it; none while it isn't shown.</summary>
    internal MeshGroup? Group { get; set; }

    internal int PlaceInGroup { get; set; }

    /// <summary>The distance from which on the mesh isn't drawn.</summary>
    internal float Farthest { get; set; } = float.MaxValue;

    public override int PartCount => _mesh == null ? 0 : _mesh!.Parts.Count;

    protected internal override void OnEnabled() => World.Current.GetSystem<Drawing>().Show(this);

    protected internal override void OnDisabled() => World.Current.GetSystem<Drawing>().Hide(this);

    protected override Material? GetDefaultMaterial(int part)
    {
        return _mesh != null && part < _mesh!.Parts.Count ? _mesh.Parts[part].Material : null;
    }

    protected override void OnLookChanged()
    {
        if (Group is not null || (!IsDead && IsLive))
        {
            Drawing drawing = World.Current.GetSystem<Drawing>();
            drawing.Hide(this);
            drawing.Show(this);
        }
    }
}
