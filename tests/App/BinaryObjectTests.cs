/*
 * Writes objects with DataPrefs into a temporary file and reads them back, with and without
 * surrogates, then tries what must be refused. TestSaves provides the folder for the one file that
 * all tests use. Refusals matter as much as round trips: a save that fails must leave the former
 * file whole, and a load must reject wrong types, unknown classes and data that would swell in
 * memory.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Runtime.Serialization;
using System.Text;
using Emberwold.Engine;
using Newtonsoft.Json;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Files in the binary form of older builds.</summary>
public sealed class BinaryObjectTests : IDisposable
{
    /// <summary>
    /// Has to exist before File is used, and is disposed after each test.
    /// </summary>
    private readonly TestSaves _saves = new();

    /// <summary>
    /// Hides System.IO.File within this class, so files are read through SafeFile here.
    /// </summary>
    private static string File => PersistentData.Folder + "/object.bin";

    /// <summary>The last is what a save has of things: choices among names, tags, and more things within.</summary>
    public static TheoryData<object> Objects => new(
        (object)"Перед боем",
        7,
        new List<string> { "a", "b" },
        new[] { 0.5f, 1e9f },
        new HashSet<long> { 1L << 40 },
        new List<object> { new byte[] { 1, 2 }, new List<byte> { 3 } },
        new Dictionary<string, object?> { ["int"] = 7L, ["float"] = 3.5, ["flag"] = true, ["none"] = null, ["at"] = Vector3.One },
        new Transfer(new SceneReference("Levels/Farm.scene"), Vector3.One, Quaternion.Identity),
        new Vantrel.GunScript.GunState[] { new(), new() },
        TestItems.OneOfEach().ConvertAll(static item => new SerializedItem(item)));

    /// <summary>
    /// The rows are made when the test runs and not at discovery, as xUnit can't store objects like
    /// these in a test case.
    /// </summary>
    [Theory]
    [MemberData(nameof(Objects), DisableDiscoveryEnumeration = true)]
    public void What_is_written_comes_back(object data)
    {
        DataPrefs.Save(File, data);
        // Both sides are compared as typed JSON, which spares the many classes in the rows an
        // equality of their own.
        Assert.Equal(SaveJson.WriteTyped(data), SaveJson.WriteTyped(DataPrefs.Load<object>(File)));
    }

    /// <summary>A place on the map, which its surrogate writes as one word.</summary>
    [Fact]
    public void A_surrogate_decides_what_is_written_of_its_type()
    {
        // The vector lies in a list within a dictionary, so the surrogate must be asked at any
        // depth and not for the outermost object alone.
        var places = new Dictionary<string, object> { ["gate"] = new List<Vector2> { new(1f, 2f) } };
        DataPrefs.Save<Vector2>(File, places, new Word());
        Assert.Contains("1;2", Encoding.ASCII.GetString(SafeFile.ReadBytes(File)));
        Assert.Equal(places, DataPrefs.Load<Dictionary<string, object>, Vector2>(File, new Word()));
    }

    /// <summary>
    /// Vectors are written with a surrogate and read without, the quaternion the other way round.
    /// Both pass only if the surrogates use the same members as the plain form.
    /// </summary>
    [Fact]
    public void The_usual_surrogates_write_what_is_read_without_them()
    {
        DataPrefs.Save<Vector2>(File, new Vector2(1f, 2f), new SurrogateVector2());
        Assert.Equal(new Vector2(1f, 2f), DataPrefs.Load<Vector2>(File));
        DataPrefs.Save<Vector3>(File, new Vector3(1f, 2f, 3f), new SurrogateVector3());
        Assert.Equal(new Vector3(1f, 2f, 3f), DataPrefs.Load<Vector3>(File));
        DataPrefs.Save(File, new Quaternion(1f, 2f, 3f, 4f));
        Assert.Equal(new Quaternion(1f, 2f, 3f, 4f), DataPrefs.Load<Quaternion, Quaternion>(File, new SurrogateQuaternion()));
    }

    /// <summary>
    /// A missing file loads as null. After that, two saves fail on content that can't be written, a
    /// FileInfo and an array of arrays, and "kept" must still be there: nothing may touch the file
    /// before the whole object is known to be writable. Last, a text asked for as a Transfer throws
    /// instead of giving null.
    /// </summary>
    [Fact]
    public void Failures_reach_the_caller_and_cost_no_file()
    {
        Assert.Null(DataPrefs.Load<string>(File));
        DataPrefs.Save(File, "kept");
        Assert.Throws<JsonSerializationException>(() => DataPrefs.Save(File, new List<object> { new FileInfo("a") }));
        Assert.Throws<JsonSerializationException>(() => DataPrefs.Save(File, new[] { new[] { 1 } }));
        Assert.Equal("kept", DataPrefs.Load<string>(File));
        Assert.ThrowsAny<JsonException>(() => DataPrefs.Load<Transfer>(File));
    }

    /// <summary>Lists that name the next one twice, and a long text in the last.</summary>
    [Fact]
    public void A_small_file_stands_for_no_huge_object()
    {
        object data = new string('a', 100_000);
        // Each round doubles what the object stands for: after ten there are 2^10 = 1024 ways to
        // the one text, or 102,400,000 characters if each were counted, while memory holds the
        // text once.
        for (int i = 0; i < 10; i++)
        {
            data = new List<object> { data, data };
        }

        DataPrefs.Save(File, data);
        Assert.Throws<SerializationException>(() => DataPrefs.Load<object>(File));
    }

    /// <summary>The save of an older build holds a record that no longer exists.</summary>
    [Fact]
    public void Content_is_read_like_a_file_and_names_no_class()
    {
        using var content = new TestContent();
        DataPrefs.Save(File, "found");
        content.Write("Found.bytes", SafeFile.ReadBytes(File));
        content.Write("Old.bytes", SafeFile.ReadBytes(Path.Combine(Project.Root, "tests/App/OldSave.bytes")));

        Assert.Equal("found", DataPrefs.Load<string>(Assets.Load<TextAsset>("Found")!));
        // Reading as object leaves the type to the file, so a name that fits no known class has to
        // end in an exception.
        Assert.Throws<JsonSerializationException>(() => DataPrefs.Load<object>(Assets.Load<TextAsset>("Old")!));
    }

    public void Dispose() => _saves.Dispose();

    /// <summary>
    /// Turns a Vector2 into one text and back: (1, 2) becomes "1;2", is split at the semicolon into
    /// 1 and 2 and makes an equal vector. Both methods must agree on the member name "word".
    /// </summary>
    private sealed class Word : ISurrogate
    {
        public void GetObjectData(object value, IDictionary<string, object?> members)
        {
            // The invariant culture keeps a comma out of the numbers, whatever the machine's
            // language.
            members.Add("word", string.Create(CultureInfo.InvariantCulture, $"{((Vector2)value).X};{((Vector2)value).Y}"));
        }

        public object SetObjectData(IReadOnlyDictionary<string, object?> members)
        {
            float[] numbers = [.. ((string)members["word"]!).Split(';').Select(float.Parse)];
            return new Vector2(numbers[0], numbers[1]);
        }
    }
}
