using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>What a quest brings, by the words of its own file and of the talks that speak of it.</summary>
internal sealed partial class Errand
{
    private const string Quests = "_Emberwold/Quests/";
    private const string Talks = "_Emberwold/Dialogues/";

    private Errand(string path, List<string> answers)
    {
        Name = Path.GetFileName(path);
        string text = Read(path, ".quest");
        Points = FindNumbers(SkillPoints(), text).DefaultIfEmpty().Max();
        Wages = FindNumbers(Pay(), text);
        Gifts = Stack.Unpack(Gift().Matches(text).Select(static gift => Inventory.AllItems.Find(item => item.PrefabName == gift.Groups[1].Value))
            .OfType<BaseItem>());
        Rewards = [.. answers.Where(answer => answer.Contains(Name + '.')).SelectMany(static answer => FindNumbers(Pay(), answer))];
        Enemies = [.. Pack().Matches(text).SelectMany(static pack => Enumerable.Repeat(
            new Beast(Assets.Load<Entity>(pack.Groups[2].Value)!), int.Parse(pack.Groups[1].ValueSpan, CultureInfo.InvariantCulture)))];
        DaysUntilNext = text.Contains(Name + " is not active") ? FindNumbers(Pause(), text).DefaultIfEmpty().Max() : 0;
    }

    public string Name { get; }

    public int Points { get; }

    /// <summary>What it pays itself: one of them each time.</summary>
    public int[] Wages { get; }

    /// <summary>What somebody pays for it in a talk: one of them, once.</summary>
    public int[] Rewards { get; }

    public Stack[] Gifts { get; }

    /// <summary>Whom one has to beat for it, unless one is paid for letting them.</summary>
    public Beast[] Enemies { get; }

    /// <summary>0 for what happens once.</summary>
    public int DaysUntilNext { get; }

    public static List<Errand> ReadAll()
    {
        List<string> answers = [.. Assets.ListPaths(Talks, ".talk").SelectMany(static path => Answer().Split(Read(path, ".talk")))];
        return [.. Assets.ListPaths(Quests, ".quest").Select(path => new Errand(path, answers))];
    }

    private static string Read(string path, string extension) => File.ReadAllText(Assets.FindFile(path, extension)!);

    private static int[] FindNumbers(Regex phrase, string text)
    {
        return [.. phrase.Matches(text).Select(static match => int.Parse(match.Groups[1].ValueSpan, CultureInfo.InvariantCulture))];
    }

    [GeneratedRegex(@"^ *pay (\d+) coins", RegexOptions.Multiline)]
    private static partial Regex Pay();

    [GeneratedRegex(@"^ *give (\d+) skill points", RegexOptions.Multiline)]
    private static partial Regex SkillPoints();

    [GeneratedRegex(@"^ *give (?:\d+ )?([A-Z]\w+)", RegexOptions.Multiline)]
    private static partial Regex Gift();

    [GeneratedRegex(@"^ *send (\d+) (\S+) to \w+ counting", RegexOptions.Multiline)]
    private static partial Regex Pack();

    [GeneratedRegex(@"^ *set next to (\d+) days from now", RegexOptions.Multiline)]
    private static partial Regex Pause();

    /// <summary>A step of a talk, or an answer in it, begins.</summary>
    [GeneratedRegex("^(?===|You)", RegexOptions.Multiline)]
    private static partial Regex Answer();
}
