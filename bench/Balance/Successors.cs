using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>Who comes to a place when those who had it are dead, by the words of the machine that sends them.</summary>
internal sealed partial class Successors
{
    private const string Machines = "_Emberwold/State machines/";

    private Successors(string layer)
    {
        Pack = new Pack([.. Sent().Matches(layer).Select(static sent => Assets.Load<Entity>(sent.Groups[1].Value)!)]);
        Days = Pause().Match(layer) is { Success: true } pause ? int.Parse(pause.Groups[1].ValueSpan, CultureInfo.InvariantCulture) : 0;
    }

    public Pack Pack { get; }

    /// <summary>Since he was last where they lived.</summary>
    public int Days { get; }

    public static IEnumerable<Successors> ReadAll(string machine)
    {
        string text = File.ReadAllText(Assets.FindFile(Machines + Path.GetFileName(machine), ".machine")!);
        return Layer().Split(text).Where(static layer => Sent().IsMatch(layer)).Select(static layer => new Successors(layer));
    }

    [GeneratedRegex("^layer ", RegexOptions.Multiline)]
    private static partial Regex Layer();

    [GeneratedRegex(@"^ *send (\S+) to", RegexOptions.Multiline)]
    private static partial Regex Sent();

    [GeneratedRegex(@"^ *set next\w* to (\d+) days from now", RegexOptions.Multiline)]
    private static partial Regex Pause();
}
