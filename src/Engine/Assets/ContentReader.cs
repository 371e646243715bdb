using System;
using System.Collections.Generic;
using System.IO;
using Newtonsoft.Json;

namespace Emberwold.Engine;

/// <summary>
/// Reads scenes, templates and data assets: JSON with comments, unquoted names and trailing commas, token by token.
/// Whatever doesn't fit is an error that names the file and the line. References are set when the whole file is read,
/// because they may point forward; see <see cref="Finish"/>.
/// </summary>
public sealed partial class ContentReader : IDisposable
{
    private readonly string _file;
    private readonly int _length;
    private readonly JsonTextReader _json;
    private readonly Dictionary<string, EngineObject> _ids = new();
    private readonly List<Action> _references = new();
    private readonly List<List<string>> _namesByDepth = new();
    private int _depth;

    /// <summary>What has the <see cref="Field"/> that is being read.</summary>
    private object? _owner;

    /// <summary>The file's name stands in the error messages.</summary>
    public ContentReader(string text, string file)
    {
        _file = file;
        NameNotes.Current?.Begin(file);
        _length = Math.Max(1, CountLines(text));
        _json = new JsonTextReader(new StringReader(text))
        {
            DateParseHandling = DateParseHandling.None,
            MaxDepth = null,
            PropertyNameTable = new GrowingNameTable(),
        };
    }

    internal float Progress => Math.Min(1f, (float)_json.LineNumber / _length);

    /// <summary>An error about the value that is being read.</summary>
    public ContentException Wrong(string what) => WrongAt(_json.LineNumber, what);

    public void Dispose() => _json.Close();

    /// <summary>Reads on to the next token that isn't a comment.</summary>
    private JsonToken Next()
    {
        return MoveOn() ? _json.TokenType : throw Wrong("the file ends too early");
    }

    private bool MoveOn()
    {
        try
        {
            bool hasToken = _json.Read();
            while (hasToken && _json.TokenType == JsonToken.Comment)
            {
                hasToken = _json.Read();
            }

            return hasToken;
        }
        catch (JsonException error)
        {
            throw new ContentException($"{_file}:{_json.LineNumber}: {error.Message}", error);
        }
    }

    private ContentException WrongAt(int line, string what) => new($"{_file}:{line}: {what}.");

    private ContentException Unexpected(string wanted)
    {
        string found = _json.TokenType switch
        {
            JsonToken.StartObject => "a record",
            JsonToken.StartArray => "a list",
            JsonToken.Null => "null",
            _ => $"'{_json.Value}'",
        };
        return Wrong($"here should be {wanted}, not {found}");
    }

    /// <summary>Calls back for each property with the reader at its value.</summary>
    private void ReadRecord(Action<string> property)
    {
        if (_json.TokenType != JsonToken.StartObject)
        {
            throw Unexpected("a record { … }");
        }

        if (_namesByDepth.Count == _depth)
        {
            _namesByDepth.Add(new List<string>());
        }

        List<string> names = _namesByDepth[_depth++];
        names.Clear();
        while (Next() != JsonToken.EndObject)
        {
            string name = (string)_json.Value!;
            if (names.Contains(name))
            {
                throw Wrong($"'{name}' stands twice");
            }

            names.Add(name);
            Next();
            property(name);
        }

        _depth--;
    }

    private static int CountLines(string text) => text.AsSpan().Count('\n');

    /// <summary>Sets all references, after everything in the file exists, and checks that nothing follows.</summary>
    internal void Finish()
    {
        foreach (Action reference in _references)
        {
            reference();
        }

        _references.Clear();
        if (MoveOn())
        {
            throw Wrong("the file goes on after its end");
        }
    }

    private sealed class GrowingNameTable : DefaultJsonNameTable
    {
        public override string? Get(char[] key, int start, int length)
        {
            return base.Get(key, start, length) ?? Add(new string(key, start, length));
        }
    }
}
