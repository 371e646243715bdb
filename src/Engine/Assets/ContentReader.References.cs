/*
 * Turns the text of references into objects, in two steps. While the file is read, ReadReference
 * and ReadCalls only queue actions in _references; when those run, FindReferred looks up ids or
 * loads assets, and Wire picks the method for an event's call. This lets a reference point to
 * something further down the file. The line number is kept at reading, because the reader has
 * moved on by the time an error can show.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Newtonsoft.Json;

namespace Emberwold.Engine;

/// <content>References to other objects, and the calls of their methods that events make.</content>
public sealed partial class ContentReader
{
    /// <summary>"#id" points into this file, "#crate1/lid" into a placed template; all else is the path of an asset.</summary>
    private void ReadReference(Type type, Action<object?> set)
    {
        // Nothing has to be looked up for null, so it is set at once and not queued.
        if (_json.TokenType == JsonToken.Null)
        {
            set(null);
            return;
        }

        string text = TryReadText(out string read) ? read : throw Unexpected($"a reference to a {type.Name}");
        int line = _json.LineNumber;
        // While names are being noted, a picture, model or sound whose file exists is not queued:
        // it isn't loaded, and the field keeps what it had. One whose file is missing is queued
        // and fails as usual.
        if (NameNotes.Current is null || !Assets.IsPicturedOrHeard(text, type))
        {
            _references.Add(() => set(FindReferred(text, type, line)));
        }
    }

    private object FindReferred(string text, Type type, int line)
    {
        if (!text.StartsWith('#'))
        {
            return Assets.Load(text, type) as object ?? throw WrongAt(line, $"there is no {type.Name} '{text}'");
        }

        // "#crate1/lid" is looked up as "crate1/lid", the key that ReadEntity made.
        EngineObject named = _ids.GetValueOrDefault(text[1..]) ?? throw WrongAt(line, $"nothing has the id '{text[1..]}'");
        if (type.IsInstanceOfType(named))
        {
            return named;
        }

        // An id on an entity also serves for its parts: "#door" gives the entity, its transform or
        // one of its components, depending on the type asked for. An id on a component doesn't
        // lead back to its entity.
        if (named is Entity entity)
        {
            if (type.IsInstanceOfType(entity.Transform))
            {
                return entity.Transform;
            }

            if (entity.Get(type) is { } component)
            {
                return component;
            }
        }

        throw WrongAt(line, $"'{text}' has no {type.Name}");
    }

    private void ReadCalls(GameEventBase calls)
    {
        // Calls in the file replace those the event came with, for instance from a copied
        // template.
        calls.Wired.Clear();
        ReadList(() =>
        {
            int line = _json.LineNumber;
            string target = "", call = "";
            object? argument = null;
            bool hasArgument = false;
            ReadRecord(property =>
            {
                switch (property)
                {
                    case "target":
                        target = Read<string>();
                        break;
                    case "call":
                        call = Read<string>();
                        break;
                    case "with":
                        // Kept as the file has it; what it must become is known only when Wire has
                        // found the method.
                        argument = _json.TokenType is JsonToken.StartObject or JsonToken.StartArray
                            ? throw Wrong("an argument is a plain value or a reference")
                            : _json.Value;
                        // Tells "with": null, which passes null, from a call without "with".
                        hasArgument = true;
                        break;
                    default:
                        throw Wrong($"a call has no '{property}'. It has: target, call, with");
                }
            });
            int place = calls.Wired.Count;
            // Holds the place, so that the calls keep the order of the file and the queued action
            // can fill its own by index.
            calls.Wired.Add(null!);
            _references.Add(() => calls.Wired[place] = Wire(calls, target, call, hasArgument, argument, line));
        });
    }

    /// <summary>
    /// Finds the method "Lamp.SwitchTo" on the target, and turns the argument into what it takes. A property that can be set is
    /// as good: "Image.FillAmount".
    /// </summary>
    private WiredCall Wire(GameEventBase calls, string target, string call, bool hasArgument, object? argument, int line)
    {
        // In "Lamp.SwitchTo" the dot is at 4, which gives the class "Lamp" and the method
        // "SwitchTo". Without a dot the whole text is the method, and the target may be any
        // EngineObject.
        int dot = call.LastIndexOf('.');
        string method = call[(dot + 1)..];
        Type type = dot < 0 ? typeof(EngineObject)
            : call[..dot] == nameof(Entity) ? typeof(Entity)
            : TypeNames.Find(call[..dot], typeof(EngineObject)) ?? throw WrongAt(line, $"there is no class '{call[..dot]}'");
        var subject = (EngineObject)FindReferred(target, type, line);
        // A fixed argument wins over the one the event is raised with.
        Type? given = hasArgument ? null : calls.ArgumentType;
        ClassInfo known = ClassInfo.Of(subject.GetType());
        // The first candidate that fits is taken, and methods come before property setters.
        foreach (MethodInfo candidate in known.FindMethods(method).Concat(known.FindMethods("set_" + method)))
        {
            ParameterInfo[] parameters = candidate.GetParameters();
            if (candidate.ReturnType != typeof(void) || parameters.Length > 1)
            {
                continue;
            }

            // Fits even where the event has an argument, which is then not passed on.
            if (parameters.Length == 0 && !hasArgument)
            {
                return new WiredCall(subject, candidate, false, null);
            }

            if (parameters.Length == 1 && given is not null && parameters[0].ParameterType.IsAssignableFrom(given))
            {
                return new WiredCall(subject, candidate, false, null);
            }

            if (parameters.Length == 1 && hasArgument)
            {
                // A value that can't be converted ends the search with an error; no further
                // overload is tried.
                object? value = ToArgument(argument, parameters[0].ParameterType, line);
                return new WiredCall(subject, candidate, true, value);
            }
        }

        throw WrongAt(line, $"{subject.GetType().Name} has no method '{method}' that can be called so");
    }

    private object? ToArgument(object? value, Type type, int line)
    {
        if (IsReference(type))
        {
            return value is null ? null : FindReferred(value.ToString()!, type, line);
        }

        return ToPlain(value, type, line);
    }

    /// <summary>
    /// Serves for arguments and for the keys of tables. The invariant culture makes "1.5" mean the
    /// same on every machine, and 300 for a byte is reported as wrong content with its line.
    /// </summary>
    private object? ToPlain(object? value, Type type, int line)
    {
        try
        {
            return type.IsEnum
                ? Enum.Parse(type, value?.ToString() ?? "")
                : Convert.ChangeType(value, type, System.Globalization.CultureInfo.InvariantCulture);
        }
        catch (Exception error) when (error is FormatException or InvalidCastException or ArgumentException or OverflowException)
        {
            throw WrongAt(line, $"'{value}' is no {type.Name}");
        }
    }
}
