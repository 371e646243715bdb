using System;
using System.Collections.Generic;
using System.Threading.Tasks;

namespace Emberwold.ContentBuilder;

/// <summary>Sounds that belong together: each has a path, a loudness and a recipe, and they are made side by side.</summary>
internal abstract class SoundFamily : IContentMaker
{
    private readonly List<Action<ContentOutput>> _recipes = new();

    public void Make(ContentOutput output)
    {
        AddAll();
        Parallel.ForEach(_recipes, recipe => recipe(output));
    }

    protected abstract void AddAll();

    /// <summary>Several of a kind, numbered from 1, because what is heard often must not be the same each time.</summary>
    protected static void Variants(int count, Action<int> add)
    {
        for (int i = 1; i <= count; i++)
        {
            add(i);
        }
    }

    /// <summary>A sound as it comes from its recipe.</summary>
    protected void Add(string path, float loudness, Func<Track> recipe, float fade = 0.05f)
    {
        _recipes.Add(output => Track.Write(output, path, recipe().Level(loudness, fade: fade)));
    }

    /// <summary>A sound somewhere: a share of the place's answer belongs to it, up to some time after its end.</summary>
    protected void AddIn(Echoes place, float share, string path, float loudness, Func<Track> recipe, float longer = 0.35f)
    {
        _recipes.Add(output =>
        {
            Track sound = recipe();
            Track.Write(output, path, place.Around(sound, share).Until(sound.Length + longer)
                .Level(loudness, fade: longer * 0.6f, ceiling: 0.94f));
        });
    }

    /// <summary>One without a beginning. Two channels make a bed that is all around.</summary>
    protected void AddLoop(string path, float loudness, params Func<Track>[] channels)
    {
        _recipes.Add(output =>
            Track.Write(output, path, Array.ConvertAll(channels, recipe => recipe().Level(loudness, loops: true))));
    }
}
