namespace Emberwold;

/// <content>How the files of a save slot are named.</content>
public partial class ApplicationManager
{
    /// <summary>"temp" for the game in progress (any negative number), "autosave" for 0, "save_3" for 3.</summary>
    public static string GetSaveName(int saveIndex)
    {
        return saveIndex switch
        {
            < 0 => "temp",
            0 => "autosave",
            _ => "save_" + saveIndex,
        };
    }
}
