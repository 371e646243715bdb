using System;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Remembers the highest id that was ever handed out, so that none is used twice.</summary>
public sealed class IDInfo : DataAsset
{
    [Authored] private int maxKey;

    /// <summary>The highest number that was given so far; it never falls below those of the pairs.</summary>
    public int MaxKey
    {
        get => maxKey = Math.Max(maxKey, IDMapper.AllPairs.Select(pair => pair.Id).DefaultIfEmpty().Max());
        set => maxKey = value;
    }
}
