using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>One graph of a machine, independent of the others.</summary>
public abstract class Layer : StateMachineObject
{
    private Group? parentGroup;

    [Authored] private string layerName = "Layer";

    protected Layer()
    {
        Viewport = new Viewport(LayerSize);
    }

    /// <summary>Saves name layers by it. That of an event layer is the event that runs it.</summary>
    public string LayerName
    {
        get => layerName;
        set => layerName = string.IsNullOrEmpty(value) ? "Layer" : value;
    }

    /// <summary>What of the canvas a drawing tool shows; nodes stay inside the canvas.</summary>
    public Viewport Viewport { get; }

    public virtual Rect LayerSize => new(-2000f, -2000f, 4000f, 4000f);

    public Group? ParentGroup
    {
        get => FindHolder(ref parentGroup, static (group, layer) => group.Contains(layer, includeChildren: false));
    }
}
