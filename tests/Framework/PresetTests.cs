/*
 * Reads, applies and writes component presets, which are texts with a ComponentType line followed
 * by one field per line. Loading collects values and reports bad lines, and Apply then copies the
 * values to a component if its type fits. The tests compare both the resulting values and the
 * exact messages, which they take from the test world or from a log listener. A last test writes
 * real files in a temporary folder and reads them back.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class PresetTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly Figure _figure;

    public PresetTests()
    {
        // Presets name their component as text, so the types of this assembly have to be known by
        // name before one is loaded.
        TypeNames.AddAssembly(typeof(PresetTests).Assembly);
        _figure = new Entity("Player").Add<Figure>();
    }

    /// <summary>Lines after "ComponentType Figure", a field with the value that it gets, and what is reported.</summary>
    public static TheoryData<string, string, object?, string> Lines => new()
    {
        { "Speed 0.12 // slow", "Speed", 0.12f, "" },
        { "Speed 0,12", "Speed", 12f, "" },
        { "Speed 1\nSpeed -2.5e1", "Speed", -25f, "" },
        { "Speed 0.1 0.2", "Speed", 0f, "(at 2) Wrong number of fields for 'Speed'" },
        { "\n// none\nSpeed fast", "Speed", 0f, "(at 4) Illegal value: 'fast'" },
        { "Count 3.5", "Count", 0, "(at 2) Illegal value: '3.5'" },
        { "Flag TRUE", "Flag", true, "" },
        { "Flag yes", "Flag", false, "(at 2) Illegal value: 'yes'" },
        { "Pair 1 2", "Pair", new Vector2(1f, 2f), "" },
        { "Pair 1 2 3", "Pair", Vector2.Zero, "(at 2) Wrong number of fields for 'Pair'" },
        { "Place 1 x 3", "Place", Vector3.Zero, "(at 2) Illegal value: '1, x, 3'" },
        { "Text  a \t b  ", "Text", "a b", "" },
        { "/* Speed 1\n2 */ Speed 3 //\nCount 4", "Count", 4, "" },
        { "/* Speed 3", "Speed", null, "" },
        { "Tint #FF0000", "Tint", null, "" },
        { "speed 3", "speed", null, "(at 2) 'Figure' has no such field: 'speed'" },
        { "Measured 3", "Measured", null, "(at 2) 'Figure' has no such field: 'Measured'" },
    };

    /// <summary>
    /// Lines are counted from the ComponentType line, and blank and comment lines count too: 'Speed
    /// fast' after an empty line and a comment is reported at 4. Numbers are read with a point as
    /// decimal sign, so the comma in '0,12' only groups digits and 12 comes out. An unclosed block
    /// comment swallows the rest. An expected null means that the preset holds no such field. The
    /// rows are enumerated when the test runs, so their vectors needn't be serialized for
    /// discovery.
    /// </summary>
    [Theory]
    [MemberData(nameof(Lines), DisableDiscoveryEnumeration = true)]
    public void Lines_set_fields(string lines, string field, object? value, string report)
    {
        var preset = new zt_ComponentPreset();
        preset.LoadFromTextAsset(new TextAsset { Name = "Slow", Text = "ComponentType Figure\r\n" + lines });

        Assert.Equal(value, preset.GetFieldValue(field));
        Assert.Equal(report.Length > 0 ? ["Preset Error: Slow " + report] : [], _test.TakeErrors());
        // A bad line costs only its own field; the preset as a whole can still be applied.
        Assert.True(zt_ComponentPreset.Apply(_figure, preset));
    }

    [Theory]
    [InlineData("ComponentType Nobody\nSpeed 3", "Preset Error: Slow (at 1) No such ComponentType: 'Nobody'")]
    [InlineData("Speed 3", "Preset Error: Slow (at 1) Unknown ComponentType.")]
    public void Without_its_type_a_preset_is_nothing(string text, string report)
    {
        var preset = new zt_ComponentPreset();
        preset.LoadFromTextAsset(new TextAsset { Name = "Slow", Text = text });
        Assert.False(zt_ComponentPreset.Apply(_figure, preset));

        IReadOnlyList<string> errors = _test.TakeErrors();
        // Loading reports first, then Apply adds its own complaint about the missing type, so the
        // order of the two errors is fixed.
        Assert.Equal(report, errors[0]);
        Assert.StartsWith("Error: Preset ComponentType was null in '", errors[1]);
    }

    [Fact]
    public void Fields_that_moved_are_named_and_other_types_are_refused()
    {
        using var log = new LogNotes();
        var preset = new zt_ComponentPreset();
        // The key is type and old field, the value is component and new field. The same component
        // means a rename; another one means a move, for which the new name may stay empty.
        preset.MovedParameters["Figure.Pace"] = ["Figure", "Speed"];
        preset.MovedParameters["Figure.Look"] = ["Eyes", ""];
        preset.LoadFromTextAsset(new TextAsset { Name = "Old", Text = "ComponentType Figure\nPace 3\nLook 1" });

        Assert.Equal(
            [
                "Preset Warning: Old (at 2) The parameter 'Pace' has been renamed to 'Speed'. Please update your presets.",
                "Preset Warning: Old (at 3) The parameter 'Look' has been moved to the 'Eyes' component. Please update your presets.",
            ],
            log.Texts);
        Assert.False(zt_ComponentPreset.Apply(new Entity("Other").Add<Recorder>(), preset));
        Assert.StartsWith("Error: Applied a 'Figure' preset to a 'Recorder' component in '", _test.TakeErrors()[0]);
    }

    [Fact]
    public void A_written_preset_reads_back_and_is_never_overwritten()
    {
        CultureInfo former = CultureInfo.CurrentCulture;
        string folder = Directory.CreateTempSubdirectory("emberwold-presets-").FullName;
        string file = Path.Combine(folder, "Slow.txt");
        try
        {
            // German writes a decimal comma. Under this culture the file still has to contain a
            // point, or presets would differ between machines.
            CultureInfo.CurrentCulture = new CultureInfo("de-DE");
            (_figure.Speed, _figure.Place, _figure.Text) = (0.123456789f, new Vector3(0.9f, 60f, -1f), "a b");
            Assert.Equal("", zt_ComponentPreset.Save(_figure, file));
            // An empty string means success. For an existing file the question comes back instead,
            // and the file keeps its content.
            Assert.Equal("'Slow.txt' already exists.\n\nDo you want to replace it?", zt_ComponentPreset.Save(_figure, file));
            Assert.Contains("\nSpeed 0.1234568", File.ReadAllText(file).ReplaceLineEndings("\n"));

            (_figure.Speed, _figure.Place, _figure.Text) = (0f, default, "");
            Assert.True(zt_ComponentPreset.Load(_figure, file));
            // Seven digits are written, so 0.123456789 returns as 0.1234568.
            Assert.Equal((0.1234568f, new Vector3(0.9f, 60f, -1f), "a b"), (_figure.Speed, _figure.Place, _figure.Text));

            zt_ComponentPreset before = zt_ComponentPreset.CreateFromComponent(_figure);
            var onDisk = new zt_ComponentPreset();
            onDisk.LoadFromTextAsset(new TextAsset { Text = "ComponentType Figure\nCount 8\nSpeed 9" });
            // Of the two fields on disk, Speed has changed since the snapshot and gets its new
            // value 4, not the 9 on disk. Count hasn't changed, so its 8 is carried over from
            // disk.
            _figure.Speed = 4f;
            string changes = Path.Combine(folder, "Changes.txt");
            Assert.Equal("", zt_ComponentPreset.SaveDifference(before, _figure, changes, onDisk));
            Assert.EndsWith("\n\nComponentType Figure\nSpeed 4\nCount 8\n", File.ReadAllText(changes).ReplaceLineEndings("\n"));
        }
        finally
        {
            // The culture belongs to the thread and would leak into later tests if an assertion
            // failed before this.
            CultureInfo.CurrentCulture = former;
            Directory.Delete(folder, recursive: true);
        }
    }

    public void Dispose() => _test.Dispose();
}
