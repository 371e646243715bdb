/*
 * Packs a set of layers into one int, layer n at bit n, so that membership is a single bit test.
 * The set is built from layer numbers in code, or from content as a ready number or a list of
 * names looked up in Layers.
 */
using System;

namespace Emberwold.Engine;

/// <summary>A set of layers. In content: a list of names, or the number.</summary>
public readonly record struct LayerMask(int Bits) : IContentValue
{
    public static readonly LayerMask All = new(-1);
    public static readonly LayerMask None = new(0);

    public static implicit operator LayerMask(int bits) => new(bits);

    public static implicit operator int(LayerMask mask) => mask.Bits;

    public static LayerMask Of(params ReadOnlySpan<int> layers)
    {
        int bits = 0;
        foreach (int layer in layers)
        {
            bits |= 1 << layer;
        }

        return new LayerMask(bits);
    }

    public static object ReadContent(ContentReader reader, Type type)
    {
        if (reader.TryReadNumber(out double number))
        {
            // The detour through long keeps the low 32 bits: 4294967295 becomes -1, the same as
            // All.
            return new LayerMask(unchecked((int)(long)number));
        }

        int bits = 0;
        reader.ReadList(() =>
        {
            string name = reader.Read<string>();
            int layer = Layers.Find(name);
            // Find gives -1 for an unknown name, and 1 << -1 would quietly set bit 31.
            if (layer < 0)
            {
                throw reader.Wrong($"there is no layer '{name}'");
            }

            bits |= 1 << layer;
        });
        return new LayerMask(bits);
    }

    public bool Contains(int layer) => (Bits & (1 << layer)) != 0;
}
