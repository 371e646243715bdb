using System;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Remembers the highest id that was ever handed out, so that none is used twice.</summary>
public sealed class IDInfo : DataAsset
{
    [Authored] private int maxKey;

    /// <summary>Never behind the pairs that exist.</summary>
    public int MaxKey
    {
        get => maxKey = Math.Max(maxKey, IDMapper.AllPairs.Select(pair => pair.Id).DefaultIfEmpty().Max());
        set => maxKey = value;
    }
}
