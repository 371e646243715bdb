using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using Emberwold.Engine;
using Newtonsoft.Json;

namespace Emberwold;

/// <summary>
/// Services without a network: the user of this computer, with files beside the game's data folder, so that they outlive it.
/// Names of saved games come from the player and are never a path: a file bears their bytes in hexadecimal.
/// </summary>
public sealed class LocalServices : IGameServices, IServiceUser
{
    private const string Suffix = ".save";

    /// <summary>Twice as many characters still fit into the name of a file.</summary>
    private const int LongestName = 120;

    private static readonly List<SavedGame> s_none = new();

    private readonly HashSet<string> achievements = new();

    /// <summary>The file has more than what is in memory: it was not opened yet, or can't be at present.</summary>
    private bool isUnread = true;
    private bool hasStarted;

    /// <summary>What was unlocked, by name.</summary>
    public IEnumerable<string> Achievements
    {
        get
        {
            ReadAchievements();
            return achievements.Order();
        }
    }

    public IServiceUser? LocalUser => hasStarted ? this : null;

    public string UserName => Environment.UserName;

    public Sprite? Image => Assets.Load<Sprite>("Interface/Icons/Head");

    public bool IsSignedIn { get; private set; }

    private static string Folder => PersistentData.Folder + " cloud";

    private static string AchievementsFile => Folder + "/achievements.json";

    public void Start()
    {
        hasStarted = true;
        IsSignedIn = true;
    }

    public void SignIn(Action<bool> onAnswer)
    {
        IsSignedIn = true;
        onAnswer(true);
    }

    public void ShowAchievements() => Assets.Load<Entity>("Interface/LocalAchievements")!.Copy();

    public void UnlockAchievement(string name)
    {
        ReadAchievements();
        if (!achievements.Add(name) || isUnread)
        {
            return;
        }

        try
        {
            SafeFile.WriteText(AchievementsFile, JsonConvert.SerializeObject(Achievements, Formatting.Indented));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Exception(error, AchievementsFile);
        }
    }

    public void FetchSavedGames(Action<IReadOnlyList<SavedGame>, string?> onFetched)
    {
        try
        {
            List<SavedGame> games = Directory.Exists(Folder)
                ? [.. new DirectoryInfo(Folder).EnumerateFiles("*" + Suffix).Select(Describe).OfType<SavedGame>()]
                : s_none;
            games.Sort(static (a, b) => b.ModificationTime.CompareTo(a.ModificationTime));
            onFetched(games, null);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            onFetched(s_none, error.Message);
        }
    }

    public void OpenSavedGame(string name, Action<SavedGame?, string?> onOpened)
    {
        int length = Encoding.UTF8.GetByteCount(name);
        if (length is 0 or > LongestName)
        {
            onOpened(null, length == 0 ? "It has no name." : "Its name is too long.");
            return;
        }

        onOpened(new SavedGame(name, DateTime.UtcNow), null);
    }

    public void WriteSavedGame(SavedGame game, byte[] data, Action<string?> onWritten)
    {
        onWritten(Try(() => SafeFile.WriteBytes(GetPath(game), data)));
    }

    public void ReadSavedGame(SavedGame game, Action<byte[], string?> onRead)
    {
        byte[] data = [];
        string? problem = Try(() => data = SafeFile.ReadBytes(GetPath(game)));
        onRead(data, problem);
    }

    public void DeleteSavedGame(SavedGame game)
    {
        if (Try(() => SafeFile.Delete(GetPath(game))) is { } problem)
        {
            Log.Error(problem);
        }
    }

    private static string GetPath(SavedGame game)
    {
        return $"{Folder}/{Convert.ToHexString(Encoding.UTF8.GetBytes(game.Name))}{Suffix}";
    }

    /// <summary>The saved game in a file, or none if the file is no save.</summary>
    private static SavedGame? Describe(FileInfo file)
    {
        try
        {
            string name = Encoding.UTF8.GetString(Convert.FromHexString(Path.GetFileNameWithoutExtension(file.Name)));
            return new SavedGame(name, file.LastWriteTimeUtc);
        }
        catch (FormatException)
        {
            return null;
        }
    }

    /// <summary>Whole names that stand in a line of their own, as they do in a file that was written here.</summary>
    private static IEnumerable<string> FindNames(string damaged)
    {
        return damaged.Split('\n').Select(line => line.Split('"')).Where(parts => parts.Length == 3).Select(parts => parts[1]);
    }

    private void ReadAchievements()
    {
        if (!isUnread)
        {
            return;
        }

        try
        {
            string text = File.Exists(AchievementsFile) ? SafeFile.ReadText(AchievementsFile) : "";
            achievements.UnionWith(Parse(text));
            isUnread = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Exception(error, AchievementsFile);
        }
    }

    /// <summary>A damaged file is kept beside the one that will replace it.</summary>
    private static IEnumerable<string> Parse(string text)
    {
        try
        {
            return JsonConvert.DeserializeObject<HashSet<string>>(text) ?? [];
        }
        catch (JsonException error)
        {
            Log.Exception(error, AchievementsFile);
            SafeFile.Copy(AchievementsFile, AchievementsFile + ".old");
            return FindNames(text);
        }
    }

    private static string? Try(Action action)
    {
        try
        {
            action();
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return error.Message;
        }
    }
}
