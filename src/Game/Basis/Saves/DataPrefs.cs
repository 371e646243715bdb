using System;
using System.Collections.Generic;
using System.IO;
using System.Runtime.Serialization;
using Emberwold.Engine;
using Newtonsoft.Json;

namespace Emberwold;

/// <summary>
/// The files behind the save store: one line of typed JSON each, see <see cref="SaveJson"/>. Where there is none yet, the
/// binary file of an older build is read in its place.
/// </summary>
public static partial class DataPrefs
{
    public const string JsonSuffix = ".jss.enc";

    private const string FormerJsonSuffix = ".jss";

    /// <summary>What all JSON of saved data is converted with. Add converters here.</summary>
    public static IList<JsonConverter> ConvertersToUse => new List<JsonConverter>
    {
        new Vantrel.RelationInfoSerializer(),
        new MetaSerializer(),
    };

    /// <summary>Replaces the file as a whole or, after an error, which is logged, not at all. True if it did.</summary>
    public static bool SaveWithTypes(string path, object data)
    {
        try
        {
            SafeFile.WriteText(path + JsonSuffix, SaveJson.WriteTyped(data));
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"Error: {error}");
            return false;
        }
    }

    /// <summary>
    /// The content of a file; none when there is no file or it can't be read, which is logged. One that another program holds
    /// is an error: nobody may go on as if there were none.
    /// </summary>
    public static T? LoadWithTypes<T>(string path)
        where T : class
    {
        return SafeFile.Exists(path + JsonSuffix) ? LoadJson<T>(path) : LoadLegacy<T>(path);
    }

    private static T? LoadJson<T>(string path)
        where T : class
    {
        try
        {
            string text = SafeFile.ReadText(path + JsonSuffix);
            Log.Debug(text);
            var data = (T)(SaveJson.ReadTyped<object>(text) ?? throw new JsonSerializationException("The file is empty."));
            DeleteFormer(path + FormerJsonSuffix);
            return data;
        }
        catch (Exception error) when (!SafeFile.IsHeld(error))
        {
            Log.Error($"Error while loading save: {error}");
            return null;
        }
    }

    /// <summary>Whether it can be deleted says nothing about the save.</summary>
    private static void DeleteFormer(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning(error.Message);
        }
    }

    private static T? LoadLegacy<T>(string path)
        where T : class
    {
        if (!File.Exists(path))
        {
            return null;
        }

        try
        {
            using var file = new MemoryStream(SafeFile.ReadBytes(path));
            return SaveJson.ReadTyped<T>(LegacySave.ToJson(file));
        }
        catch (SerializationException error)
        {
            Log.Error((error.InnerException ?? error).ToString());
            return null;
        }
        catch (Exception error) when (!SafeFile.IsHeld(error))
        {
            Log.Error($"Error: {error}");
            return null;
        }
    }
}
