using System.Collections.Generic;
using Newtonsoft.Json;

namespace Emberwold;

/// <summary>Reads and writes the dictionaries of the save store as files.</summary>
public static class DataPrefs
{
    /// <summary>What all JSON of saved data is converted with. Add converters here; the one of relation sets goes first.</summary>
    public static IList<JsonConverter> ConvertersToUse => new List<JsonConverter>
    {
        new MetaSerializer(),
    };
}
