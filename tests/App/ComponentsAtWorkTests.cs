/*
 * Compares the component classes found by reflection with the names that occur in content files
 * and source code, and fails with a list of those that occur in neither. NamesIn reads the files
 * and pulls names out with one of two patterns. The match is by simple class name, without the
 * namespace.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed partial class ComponentsAtWorkTests
{
    /// <summary>
    /// A component that neither the game nor a yard uses is one that nobody has seen at work: whoever writes one finds it a place,
    /// or takes it out.
    /// </summary>
    [Fact]
    public void Every_component_can_be_met_in_some_level_or_is_made_by_code()
    {
        HashSet<string> used = [.. NamesIn(ContentFolders.Find(), [".scene", ".object", ".asset"], InContent()),
            .. NamesIn([Path.Combine(Project.Root, "src")], [".cs"], InCode())];
        // Each of the five types stands for its assembly; naming an assembly twice would do no
        // harm.
        Type[] components = [.. new[] { typeof(Component), typeof(zt_Component), typeof(Player), typeof(UIManager), typeof(Program) }
            .SelectMany(static type => type.Assembly.GetTypes()).Where(static type => type.IsSubclassOf(typeof(Component)))];
        // Abstract classes are left out, and a base class counts as used when a class derived from
        // it is.
        IEnumerable<string> unused =
            from type in components
            where !type.IsAbstract && !components.Any(other => (other == type || other.IsSubclassOf(type)) && used.Contains(other.Name))
            select type.Name;
        Assert.Empty(unused);
    }

    private static IEnumerable<string> NamesIn(IEnumerable<string> folders, string[] endings, Regex names)
    {
        return from folder in folders
            from file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            where endings.Contains(Path.GetExtension(file))
            from Match match in names.Matches(File.ReadAllText(file))
            select match.Groups["name"].Value;
    }

    /// <summary>
    /// Takes Light from $type: "Vantrel.Light" and from $type: "Light". One prefix with a dot is
    /// allowed, not two.
    /// </summary>
    [GeneratedRegex("""\$type: "(\w+\.)?(?<name>\w+)""")]
    private static partial Regex InContent();

    /// <summary>
    /// Three ways by which code makes or names a component, such as Add&lt;Canvas&gt;,
    /// typeof(Canvas) or a property that ends in FindOrMake. The group has the same name in each,
    /// so NamesIn needn't know which one matched.
    /// </summary>
    [GeneratedRegex(@"\b(Add|GetBehaviour)<(?<name>\w+)>|typeof\((?<name>\w+)\)|(?<name>\w+) Instance => FindOrMake")]
    private static partial Regex InCode();
}
