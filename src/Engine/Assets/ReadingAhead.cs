using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Text.RegularExpressions;

namespace Emberwold.Engine;

/// <summary>
/// Reads all that a scene or template refers to, the innermost first, so that each step is short: whoever asks for an asset
/// meanwhile waits for no more than one.
/// </summary>
internal sealed partial class ReadingAhead
{
    private readonly HashSet<string> _seen = new();
    private readonly List<Action> _steps = new();

    public static IEnumerator Read(string path)
    {
        var reading = new ReadingAhead();
        reading.Visit(path);
        foreach (Action step in reading._steps)
        {
            try
            {
                step();
            }
            catch (ContentException)
            {
                // An error here isn't told: whoever really needs the file will meet it again.
            }

            yield return null;
        }
    }

    /// <summary>Texts in quotes with a slash in them; whether they are paths is told by the files.</summary>
    [GeneratedRegex("\"([^\"#:]+/[^\"#:]+)(?:#[^\"]*)?\"")]
    private static partial Regex Paths { get; }

    private void Visit(string path)
    {
        if (!_seen.Add(path))
        {
            return;
        }

        if (Assets.FindFile(path, Assets.SceneExtension, Assets.TemplateExtension, Assets.DataExtension) is not { } file)
        {
            return;
        }

        string text = File.ReadAllText(file);
        bool hasClips = text.Contains(nameof(AnimatorController), StringComparison.Ordinal);
        foreach (Match match in Paths.Matches(text))
        {
            string referred = match.Groups[1].Value;
            if (hasClips && Assets.FindFile(referred, ".glb") is { } clips && _seen.Add(clips))
            {
                _steps.Add(() => ClipReader.ReadAhead(clips));
            }

            Visit(referred);
        }

        switch (Path.GetExtension(file))
        {
            case Assets.TemplateExtension:
                _steps.Add(() => Assets.Load(path, typeof(Entity)));
                break;
            case Assets.DataExtension:
                _steps.Add(() => (Assets.Load(path, typeof(DataAsset)) as Terrain)?.Prepare());
                break;
        }
    }
}
