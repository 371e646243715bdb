/*
 * Reads the XML comment files beside the assemblies and gives the summary of a class or field as a
 * single line of text. Add has to run for an assembly before Find can answer for its members. Find
 * builds its keys in the form that those files use, T: for types and F: for fields.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Emberwold;

/// <summary>What comments say of classes and fields. The compiler puts them into a file beside each program.</summary>
internal sealed partial class Summaries
{
    private readonly Dictionary<string, string> _texts = new();

    public void Add(Assembly assembly)
    {
        foreach (XElement member in XDocument.Load(Path.ChangeExtension(assembly.Location, ".xml")).Descendants("member"))
        {
            if (member.Element("summary") is { } summary)
            {
                string text = string.Concat(summary.Nodes().Select(Write));
                _texts[member.Attribute("name")!.Value] = Spaces().Replace(text, " ").Trim();
            }
        }
    }

    /// <summary>None where there is no comment.</summary>
    public string? Find(Type type) => _texts.GetValueOrDefault("T:" + GetName(type));

    public string? Find(FieldInfo field) => _texts.GetValueOrDefault($"F:{GetName(field.DeclaringType!)}.{field.Name}");

    private static string GetName(Type type)
    {
        // The XML file has a dot where reflection has a plus, so Outer+Inner becomes Outer.Inner,
        // and a generic type is listed by its definition.
        Type plain = type.IsGenericType ? type.GetGenericTypeDefinition() : type;
        return plain.FullName!.Replace('+', '.');
    }

    private static string Write(XNode node)
    {
        // A reference without text of its own shrinks to its last name: 'M:A.B.Run(System.String)'
        // gives Run in backticks.
        return node switch
        {
            XText text => text.Value,
            XElement { Value.Length: > 0 } code => $"`{code.Value}`",
            XElement link => $"`{Regex.Match(link.FirstAttribute?.Value ?? "", @"(\w+)(`\d+)?(\(.*\))?$").Groups[1].Value}`",
            _ => "",
        };
    }

    [GeneratedRegex(@"\s+")]
    private static partial Regex Spaces();
}
