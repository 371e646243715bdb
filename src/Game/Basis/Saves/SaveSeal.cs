using System;
using System.Collections.Generic;
using System.Linq;
using System.Security.Cryptography;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The checksums of the files of saves, by which a damaged one is told from a whole one, even where it could still be read. They
/// are kept among the preferences.
/// </summary>
internal static class SaveSeal
{
    /// <summary>Notes the file as it is now.</summary>
    public static void Set(string file) => Preferences.SetText(PlayerSaveManager.HashPath + file, Compute(file));

    public static bool Fits(string file) => FindNotes(file).Contains(Compute(file));

    /// <summary>True as well for a file that was never noted, as those of former versions.</summary>
    public static bool MayFit(string file) => FindNotes(file).All(note => note.Length == 0) || Fits(file);

    private static string Compute(string file)
    {
        return file.EndsWith(DataPrefs.JsonSuffix, StringComparison.Ordinal)
            ? PlayerSaveManager.CalculateMD5Hash(SafeFile.ReadText(file))
            : Convert.ToHexString(MD5.HashData(SafeFile.ReadBytes(file)));
    }

    /// <summary>
    /// Notes have the full path, and the data folder may be carried from one machine to another and back. What was noted here may
    /// then be older than the file, so the rest of the path tells which notes are meant.
    /// </summary>
    private static IEnumerable<string> FindNotes(string file)
    {
        Preferences.ReadAgain();
        string end = file[PersistentData.Folder.Length..];
        return Preferences.Keys
            .Where(key => key.StartsWith(PlayerSaveManager.HashPath, StringComparison.Ordinal)
                && key.EndsWith(end, StringComparison.Ordinal))
            .Select(key => Preferences.GetText(key));
    }
}
