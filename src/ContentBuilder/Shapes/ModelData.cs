/*
 * Fills one primitive of a glTF mesh from typed arrays. Both public methods copy their values into
 * a buffer view through View, describe them with a new accessor and hang that on the primitive.
 * The root is reached through the primitive, so it must already belong to a mesh of a model.
 */
using System;
using System.Numerics;
using System.Runtime.InteropServices;
using SharpGLTF.Memory;
using SharpGLTF.Schema2;

namespace Emberwold.ContentBuilder;

/// <summary>Writes what a part of a glTF mesh is made of.</summary>
internal static class ModelData
{
    /// <summary>One value for each corner. Four whole numbers are a colour as light, or the numbers of bones.</summary>
    public static void Put<T>(this MeshPrimitive primitive, string attribute, T[] values)
        where T : unmanaged
    {
        // The array's type alone picks the layout. Four ushorts are normalized, so 65535 is read
        // as 1, while four bytes stay whole numbers. Any other type throws before the model is
        // touched.
        AttributeFormat format = values switch
        {
            float[] => new AttributeFormat(DimensionType.SCALAR),
            Vector2[] => new AttributeFormat(DimensionType.VEC2),
            Vector3[] => new AttributeFormat(DimensionType.VEC3),
            Vector4[] => new AttributeFormat(DimensionType.VEC4),
            (ushort, ushort, ushort, ushort)[] => new AttributeFormat(DimensionType.VEC4, EncodingType.UNSIGNED_SHORT, true),
            (byte, byte, byte, byte)[] => new AttributeFormat(DimensionType.VEC4, EncodingType.UNSIGNED_BYTE),
            _ => throw new ArgumentException($"glTF has no {typeof(T).Name}."),
        };
        ModelRoot root = primitive.LogicalParent.LogicalParent;
        Accessor accessor = root.CreateAccessor();
        accessor.SetVertexData(View(root, values, BufferMode.ARRAY_BUFFER), 0, values.Length, format);
        primitive.SetVertexAccessor(attribute, accessor);
    }

    /// <summary>Three for each triangle, in as few bytes as the number of corners allows.</summary>
    public static void PutIndices(this MeshPrimitive primitive, int corners, uint[] indices)
    {
        ModelRoot root = primitive.LogicalParent.LogicalParent;
        // glTF keeps the highest value of an index type for restarting a primitive. With 65535
        // corners the last index is 65534 and 16 bits do; with 65536 it would be 65535, so 32 bits
        // are used.
        bool isSmall = corners <= ushort.MaxValue;
        BufferView view = isSmall
            ? View(root, Array.ConvertAll(indices, index => (ushort)index), BufferMode.ELEMENT_ARRAY_BUFFER)
            : View(root, indices, BufferMode.ELEMENT_ARRAY_BUFFER);
        Accessor accessor = root.CreateAccessor();
        accessor.SetIndexData(view, 0, indices.Length, isSmall ? IndexEncodingType.UNSIGNED_SHORT : IndexEncodingType.UNSIGNED_INT);
        primitive.SetIndexAccessor(accessor);
    }

    private static BufferView View<T>(ModelRoot root, T[] values, BufferMode use)
        where T : unmanaged
    {
        // ToArray copies the bytes, so later changes to the array don't reach the model.
        return root.UseBufferView(MemoryMarshal.AsBytes(values.AsSpan()).ToArray(), 0, null, 0, use);
    }
}
