/*
 * Turns lists of placed things, written as text, into Thing values, and checks that the templates
 * they name exist. Read goes through one list line by line: Split cuts a line into words, and
 * ReadLine makes one thing of them or hands over to a group. Errors in a line start as
 * FormatException, and Read adds file and line number to them. Spots and Groups have to be filled
 * before Read, since lines look names up there. FindUnknownTemplates works apart from that,
 * straight on the files, and needs the built templates on disk.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Reads what stands where from Content/Sources/Places/NAME.place. A line is a template, its x, z and yaw, and whatever else it
/// needs: "Props/Crate 4 -7.5 20 shade 0.6 from Camp as CampCrate". Who reads says which places lines may be measured from, and
/// what the names without a folder stand for: groups of things that code arranges.
/// </summary>
internal sealed class ThingList
{
    private const string Folder = "Content/Sources/Places";

    public Dictionary<string, Vector2> Spots { get; init; } = new();

    public Dictionary<string, Func<Vector2, float, IEnumerable<Thing>>> Groups { get; init; } = new();

    /// <summary>
    /// With forward slashes and relative to the content's root, as errors show it too.
    /// </summary>
    public static string GetFile(string name) => $"{Folder}/{name}.place";

    /// <summary>
    /// The lines of all lists whose template isn't there. Only once everything is made can that be said: other makers write some
    /// of the templates.
    /// </summary>
    public static IEnumerable<SourceException> FindUnknownTemplates(string root)
    {
        // A template may lie in either folder, so it is unknown only if both lack it.
        string[] folders = [Path.Combine(root, "Content/Loadable"), Path.Combine(root, "Content/Built")];
        foreach (string path in Directory.EnumerateFiles(Path.Combine(root, Folder), "*.place").Order(StringComparer.Ordinal))
        {
            string[] lines = File.ReadAllLines(path);
            for (int i = 0; i < lines.Length; i++)
            {
                // An empty line gives "", which has no slash and is passed over, just as the names
                // of groups are.
                string template = Split(lines[i]).FirstOrDefault("");
                if (template.Contains('/') && !folders.Any(folder => File.Exists(Path.Combine(folder, template + ".object"))))
                {
                    // Only templates from the same folder are offered as a correction: for
                    // "Props/Crat" those in Props. Either root may lack that folder, and listing a
                    // missing one would throw.
                    IEnumerable<string> known = folders.Select(folder => Path.Combine(folder, Path.GetDirectoryName(template)!))
                        .Where(Directory.Exists).SelectMany(folder => Directory.EnumerateFiles(folder, "*.object"))
                        .Select(file => $"{Path.GetDirectoryName(template)}/{Path.GetFileNameWithoutExtension(file)}");
                    // Yielded rather than thrown, so that one pass reports all unknown templates.
                    // The search runs only as the caller enumerates it.
                    yield return new SourceException(GetFile(Path.GetFileNameWithoutExtension(path)), i + 1,
                        $"there is no template '{template}'{Spelling.Suggest(template, known)}");
                }
            }
        }
    }

    public Thing[] Read(ContentOutput output, string name)
    {
        string file = GetFile(name);
        string[] lines = File.ReadAllLines(output.GetSource(file));
        var things = new List<Thing>();
        for (int i = 0; i < lines.Length; i++)
        {
            try
            {
                string[] words = Split(lines[i]);
                // AddRange goes through the things at once, inside the try. So a FormatException
                // that a group throws while it yields gets its line number as well.
                things.AddRange(words.Length == 0 ? [] : ReadLine(words));
            }
            catch (FormatException error)
            {
                throw new SourceException(file, i + 1, error.Message);
            }
        }

        return things.ToArray();
    }

    /// <summary>
    /// Everything after "//" is a remark. The single slash in a template's name doesn't cut the
    /// line.
    /// </summary>
    private static string[] Split(string line)
    {
        return line.Split("//")[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
    }

    private IEnumerable<Thing> ReadLine(string[] words)
    {
        // Four words and then whole pairs make an even count: "Props/Crate 4 -7.5 20 shade" has
        // five and is refused.
        if (words.Length < 4 || words.Length % 2 != 0)
        {
            throw new FormatException("a line is a template, x, z and yaw, and then pairs such as 'shade 0.6'");
        }

        Vector2 from = default;
        var thing = new Thing(words[0], 0f, 0f, ReadNumber(words[3]));
        // Pairs may come in any order, and the last one wins if a key is repeated.
        for (int i = 4; i < words.Length; i += 2)
        {
            string value = words[i + 1];
            switch (words[i])
            {
                case "shade":
                    thing = thing with { Shade = ReadNumber(value) };
                    break;
                case "clearing":
                    thing = thing with { Clearing = ReadNumber(value) };
                    break;
                case "from":
                    from = Find(Spots, value, "place to measure from");
                    break;
                case "as":
                    thing = thing with { Name = value };
                    break;
                default:
                    throw new FormatException($"'{words[i]}' should be shade, clearing, from or as");
            }
        }

        // Added up only after all pairs are read, as "from" may stand anywhere among them. With
        // Camp at (10, 2), "4 -7.5" becomes (14, -5.5). A group gets this place and the yaw, and
        // arranges its things from there.
        Vector2 at = from + new Vector2(ReadNumber(words[1]), ReadNumber(words[2]));
        return thing.Template.Contains('/') ? [thing with { X = at.X, Z = at.Y }]
            : Find(Groups, thing.Template, "group of things")(at, thing.Yaw);
    }

    private static float ReadNumber(string text)
    {
        // The invariant culture reads "7.5" alike on every machine, whatever its decimal sign.
        return float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number
            : throw new FormatException($"'{text}' should be a number");
    }

    private static T Find<T>(Dictionary<string, T> known, string name, string kind)
    {
        return known.TryGetValue(name, out T? found) ? found
            : throw new FormatException($"there is no {kind} '{name}'{Spelling.Suggest(name, known.Keys)}");
    }
}
