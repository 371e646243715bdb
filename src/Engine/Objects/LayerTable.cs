using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>The project's layers as its content states them. All layers collide but the pairs that are named.</summary>
public sealed class LayerTable : DataAsset
{
    /// <summary>The one table of the project.</summary>
    public const string ProjectPath = "Project/Layers";

    [Authored] private Dictionary<int, string> _names = new();

    /// <summary>Pairs of names.</summary>
    [Authored] private List<string[]> _apart = new();

    /// <summary>Fills <see cref="Layers"/> from the project's content, before anything that names a layer is read.</summary>
    public static void ApplyProject()
    {
        if (Assets.Load<LayerTable>(ProjectPath) is { } table)
        {
            table.Apply();
        }
    }

    private void Apply()
    {
        Layers.Clear();
        foreach ((int number, string name) in _names)
        {
            if (number is < 0 or > 31)
            {
                throw new ContentException($"{Name}: layers go from 0 to 31, not {number}.");
            }

            Layers.SetName(number, name);
        }

        foreach (string[] pair in _apart)
        {
            if (pair.Length != 2)
            {
                throw new ContentException($"{Name}: two layers are apart, not {pair.Length}.");
            }

            Layers.SetCollide(Find(pair[0]), Find(pair[1]), false);
        }
    }

    private int Find(string name)
    {
        int layer = Layers.Find(name);
        return layer >= 0 ? layer : throw new ContentException($"{Name}: there is no layer '{name}'.");
    }
}
