using System.Globalization;

namespace Emberwold;

/// <summary>The way of the rest of the game to saving, loading and changing levels.</summary>
public sealed partial class ApplicationManager : Singleton<ApplicationManager>
{
    /// <summary>The file name of a slot: below 0 the working save, 0 the autosave, from 1 on those of the player.</summary>
    public static string GetSaveName(int saveIndex)
    {
        return saveIndex switch
        {
            < 0 => SaveInfo.TempSave,
            0 => SaveInfo.DefaultName,
            _ => "save_" + saveIndex.ToString(CultureInfo.InvariantCulture),
        };
    }
}
