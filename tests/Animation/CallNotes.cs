/*
 * Keeps in Texts, in the order of the calls, which overload of Note was picked and with what, so
 * that a test can compare one joined string.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>Writes down what clips and states call.</summary>
public sealed class CallNotes : Component
{
    public List<string> Texts { get; } = new();

    public void Note() => Texts.Add("nothing");

    public void Note(string text) => Texts.Add(text);

    public void Note(int number) => Texts.Add($"{number}");

    public void Note(MixerGroup group) => Texts.Add(group.parameter);

    /// <summary>
    /// Invariant, so that 0.5 has its point under any culture.
    /// </summary>
    public void Note(AssetWithNumber both) => Texts.Add(FormattableString.Invariant($"{((MixerGroup)both.Asset).parameter}:{both.Number}"));
}
