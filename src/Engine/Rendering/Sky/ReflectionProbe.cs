using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// What smooth surfaces mirror of the things round them: it looks about when it is asked to and keeps that picture. The sky
/// between the things is mirrored as it is now. The last probe of a scene counts.
/// </summary>
public sealed class ReflectionProbe : Component
{
    /// <summary>The mirrored things are taken to stand at the walls of this box round the probe; in metres.</summary>
    [Authored] private Vector3 _size = new(10f);

    /// <summary>How bright the things are now, as a share of what they were when it looked about.</summary>
    [Authored] private float _intensity = 1f;

    public Vector3 Size
    {
        get => _size;
        set => _size = value;
    }

    public float Intensity
    {
        get => _intensity;
        set => _intensity = value;
    }

    /// <summary>None until it has looked about, and where there is no window.</summary>
    internal Texture? Picture { get; private set; }

    /// <summary>Looks about, now.</summary>
    public void Render()
    {
        Drawing drawing = World.Current.GetSystem<Drawing>();
        if (drawing.Gpu is not null)
        {
            Picture = Surroundings.Draw(Transform.Position);
        }
    }

    protected internal override void OnEnabled() => World.Current.GetSystem<Drawing>().Probes.Add(this);

    protected internal override void OnDisabled() => World.Current.GetSystem<Drawing>().Probes.Remove(this);
}
