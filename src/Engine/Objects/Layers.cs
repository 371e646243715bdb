using System;
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.Engine;

/// <summary>The 32 layers of the project: their names, and which pairs of them collide. Read once from project data.</summary>
public static class Layers
{
    public const int Count = 32;

    private static readonly string[] s_names = new string[Count];
    private static readonly uint[] s_collide = new uint[Count];

    static Layers()
    {
        Clear();
    }

    public static IEnumerable<string> Names => s_names.Where(name => name is { Length: > 0 });

    /// <summary>The number of a layer, or −1.</summary>
    public static int Find(string name) => Array.IndexOf(s_names, name);

    public static void SetName(int layer, string name) => s_names[layer] = name;

    public static bool Collide(int a, int b) => (s_collide[a] & (1u << b)) != 0;

    public static void SetCollide(int a, int b, bool collide)
    {
        s_collide[a] = collide ? s_collide[a] | (1u << b) : s_collide[a] & ~(1u << b);
        s_collide[b] = collide ? s_collide[b] | (1u << a) : s_collide[b] & ~(1u << a);
    }

    /// <summary>Back to nameless layers that all collide.</summary>
    public static void Clear()
    {
        Array.Fill(s_names, "");
        Array.Fill(s_collide, uint.MaxValue);
        s_names[0] = "Default";
    }
}
