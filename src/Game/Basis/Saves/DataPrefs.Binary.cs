using System;
using System.IO;
using Emberwold.Engine;

namespace Emberwold;

/// <content>
/// Single objects in the binary form of older builds, for whoever exchanges files with one. Failures reach the caller; a file
/// that couldn't be written stays as it was.
/// </content>
public static partial class DataPrefs
{
    public static void Save(string path, object data) => SafeFile.WriteBytes(path, LegacyWriter.Write(data));

    /// <summary>Asks the surrogate for the members of each value of its type.</summary>
    public static void Save<TValue>(string path, object data, ISurrogate surrogate)
    {
        SafeFile.WriteBytes(path, LegacyWriter.Write(data, typeof(TValue), surrogate));
    }

    /// <summary>None when there is no file.</summary>
    public static T? Load<T>(string path) => SafeFile.Exists(path) ? Read<T>(SafeFile.ReadBytes(path)) : default;

    public static T? Load<T>(TextAsset asset) => Read<T>(asset.Bytes);

    /// <summary>Has the surrogate make each value of its type.</summary>
    public static T? Load<T, TValue>(string path, ISurrogate surrogate)
    {
        return Read<T>(SafeFile.ReadBytes(path), typeof(TValue), surrogate);
    }

    private static T? Read<T>(byte[] file, Type? surrogateType = null, ISurrogate? surrogate = null)
    {
        return SaveJson.ReadTyped<T>(LegacySave.ToJson(new MemoryStream(file), surrogateType, surrogate));
    }
}
