using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.WorldMachine;

/// <summary>
/// The translations beside a machine file: each English text with the other languages indented below it. The English text is the
/// key, so nobody types ids, and one that was changed shows up as untranslated instead of saying something else.
/// </summary>
internal sealed class MachineTexts
{
    private static readonly (string Code, Language Language)[] s_others =
        [("ru", Language.Russian), ("pt", Language.Portuguese), ("es", Language.Spanish)];

    private readonly Dictionary<string, Entry> _entries = new();
    private readonly List<string> _missing = new();
    private readonly string _name;

    public MachineTexts(string name, string? file)
    {
        _name = name + ".texts";
        Entry? entry = null;
        int number = 0;
        foreach (string raw in file is null ? [] : File.ReadLines(file))
        {
            number++;
            string text = raw.Trim();
            if (text.Length == 0 || text.StartsWith("//", StringComparison.Ordinal))
            {
                continue;
            }

            if (raw[0] != ' ')
            {
                entry = new Entry(number);
                if (!_entries.TryAdd(text, entry))
                {
                    throw new ContentException($"{_name}:{number}: this text stands here twice.");
                }

                continue;
            }

            (string code, Language language) = s_others.FirstOrDefault(
                other => text.StartsWith(other.Code + " ", StringComparison.Ordinal));
            if (entry is null || code is null || !entry.Texts.TryAdd(language, text[3..].Trim()))
            {
                throw new ContentException($"{_name}:{number}: here should be ru, pt or es and a text, each once.");
            }
        }
    }

    public LocalizedStringBundle FindBundle(string english)
    {
        var texts = new List<LocalizedString> { new(english, Language.English) };
        Entry? entry = _entries.GetValueOrDefault(english);
        foreach ((_, Language language) in s_others)
        {
            if (entry is not null && entry.Texts.TryGetValue(language, out string? text))
            {
                texts.Add(new LocalizedString(text, language));
            }
        }

        if (entry is not null)
        {
            entry.IsUsed = true;
        }

        if (texts.Count <= s_others.Length && !_missing.Contains(english))
        {
            _missing.Add(english);
        }

        return new LocalizedStringBundle(texts.ToArray());
    }

    /// <summary>Something to be said, with a picture where there is one at the path.</summary>
    public DialogueTextStatement MakeStatement(string english, StateMachine machine, string? picture = null)
    {
        DialogueTextStatement made;
        if (picture is not null && Assets.Load<Sprite>(picture) is { } sprite)
        {
            var pictured = machine.CreateStateMachineObject<ImageAndTextDialogueStatement>()!;
            pictured.Sprite = sprite;
            made = pictured;
        }
        else
        {
            made = machine.CreateStateMachineObject<DialogueTextStatement>()!;
            if (picture is not null)
            {
                Log.Error($"There is no picture '{picture}' for \"{english}\"");
            }
        }

        made.SetPairs(FindBundle(english).ToLanguageStringPair());
        return made;
    }

    /// <summary>
    /// Says what lacks a language, ready to be pasted, and what nobody says any more. Until then the English text stands in, so
    /// that something new can be played at once.
    /// </summary>
    public void Report()
    {
        foreach ((string english, Entry entry) in _entries)
        {
            if (!entry.IsUsed)
            {
                Log.Warning($"{_name}:{entry.Line}: nobody says this any more: {english}");
            }
        }

        if (_missing.Count == 0)
        {
            return;
        }

        var paste = new StringBuilder($"{_name}: {_missing.Count} texts lack a language:\n");
        foreach (string english in _missing)
        {
            paste.Append(english).Append('\n');
            foreach ((string code, _) in s_others)
            {
                paste.Append("  ").Append(code).Append(" \n");
            }
        }

        Log.Warning(paste.ToString());
    }

    private sealed class Entry(int line)
    {
        public int Line { get; } = line;

        public Dictionary<Language, string> Texts { get; } = new();

        public bool IsUsed { get; set; }
    }
}
