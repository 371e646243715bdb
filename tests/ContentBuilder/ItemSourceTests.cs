/*
 * Spoils one word in a copy of the game's item sources and checks that DatabaseMaker refuses it
 * with the file, the line and a helpful complaint. Each case copies the real project folders into
 * its own temporary root, replaces the right word by the wrong one and runs the maker on that
 * root. The right words must therefore stay in the shipped files, or the cases have nothing to
 * spoil.
 */
extern alias builder;

using System;
using System.IO;
using builder::Emberwold.ContentBuilder;
using Xunit;

namespace Emberwold.Tests;

public sealed class ItemSourceTests : IDisposable
{
    /// <summary>
    /// These paths serve twice: below the root to find the copy, and word for word at the start of
    /// the expected message. Hence the forward slashes.
    /// </summary>
    private const string Drugs = "Content/Sources/Items/DrugItem.json", Specials = "Content/Sources/Items/SpecialItem.json";
    private const string Weapons = "Content/Sources/Items/WeaponItem.json", Containers = "Content/Sources/Items/Containers.json";

    /// <summary>
    /// xUnit makes a new instance for each case, so no case sees the file another has spoilt.
    /// </summary>
    private readonly string _root = Directory.CreateTempSubdirectory("emberwold-items-").FullName;

    public void Dispose() => Directory.Delete(_root, recursive: true);

    [Theory]
    [InlineData(Drugs, "script: \"Bandage\"", "script: \"Bandge\"", "there is no item script 'Bandge'. Did you mean 'Bandage'?")]
    [InlineData(Drugs, "QuickSelect", "QuickSelct", "there is no WearTypes 'QuickSelct'. Did you mean 'QuickSelect'?")]
    [InlineData(Specials, "positive weight", "positive wieght", "there is no feature 'wieght'. Did you mean 'weight'?")]
    [InlineData(Weapons, "ammo: \"Cartridges357\"", "ammo: \"Cartridge357\"", "there is no ammunition 'Cartridge357'. Did you mean 'Cartridges357'?")]
    [InlineData(Specials, "key: \"CarryFrame\"", "key: \"Sledge\"", "Sledge: it has no model.")]
    [InlineData(Specials, "key: \"CarryFrame\"", "key: \"Bread\"", "Bread: another item has this key.")]
    [InlineData(Drugs, "id: 2, ", "id: 1, ", ": another item has the id 1.")]
    [InlineData(Containers, "  11: {", "  10: {", "already exists in the current JSON object. Path '10', line 9, position 5.")]
    public void A_wrong_word_is_refused_with_file_and_line(string file, string right, string wrong, string complaint)
    {
        CopyProject();
        string path = Path.Combine(_root, file);
        string text = File.ReadAllText(path);
        int line = text[..text.IndexOf(right, StringComparison.Ordinal)].Split('\n').Length;
        File.WriteAllText(path, text.Replace(right, wrong));
        IContentMaker maker = new DatabaseMaker();
        var error = Assert.Throws<SourceException>(
            () => maker.Make(new ContentOutput(_root, Path.Combine(_root, "Content/Built"), maker.Sources)));
        Assert.StartsWith($"{file}({line}): error: ", error.Message);
        Assert.EndsWith(complaint, error.Message);
    }

    /// <summary>The catalogue of the game, and the folders whose files it names.</summary>
    private void CopyProject()
    {
        // The project is two levels above the first content folder.
        string project = Path.GetFullPath(Path.Combine(Engine.ContentFolders.Find()[0], "../.."));
        foreach (string folder in (string[])["Content/Sources/Items", "Content/Loadable/Item scripts", "Content/Loadable/Levels"])
        {
            Directory.CreateDirectory(Path.Combine(_root, folder));
            // Takes only the files directly in the folder, not those in folders below it.
            foreach (string file in Directory.GetFiles(Path.Combine(project, folder)))
            {
                File.Copy(file, Path.Combine(_root, folder, Path.GetFileName(file)));
            }
        }
    }
}
