using System;
using Jitter2.Collision;
using Jitter2.DataStructures;

namespace Emberwold.Engine;

/// <summary>Gathers what a query of the tree finds in an array that grows and is used again.</summary>
internal struct ShapeSink(IDynamicTreeProxy[] found) : ISink<IDynamicTreeProxy>
{
    public IDynamicTreeProxy[] Found = found;
    public int Count;

    public void Add(in IDynamicTreeProxy item)
    {
        if (Count == Found.Length)
        {
            Array.Resize(ref Found, Count * 2);
        }

        Found[Count++] = item;
    }
}
