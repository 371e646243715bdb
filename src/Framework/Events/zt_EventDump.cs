using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Text;

namespace Emberwold;

/// <summary>Writes down which methods are bound to the events of a character, for whoever looks for a missing one.</summary>
public static class zt_EventDump
{
    /// <summary>The kinds with their captions and the order in which their invokers are listed.</summary>
    private static readonly Dictionary<string, (string Caption, string[] Invokers)> s_kinds = new()
    {
        ["zt_Message"] = ("Messages:\n\n", ["Send"]),
        ["zt_Attempt"] = ("Attempts:\n\n", ["Try"]),
        ["zt_Value"] = ("Values:\n\n", ["Get", "Set"]),
        ["zt_Activity"] =
        (
            "Activities:\n\n",
            ["StartConditions", "StopConditions", "StartCallbacks", "StopCallbacks", "FailStartCallbacks", "FailStopCallbacks"]),
    };

    /// <summary>Lists the kinds that are named; with two or more, each under a caption.</summary>
    public static string Dump(zt_EventHandler handler, string[] eventTypes)
    {
        var text = new StringBuilder();
        foreach (string type in eventTypes)
        {
            if (s_kinds.TryGetValue(type, out (string Caption, string[] Invokers) kind))
            {
                text.Append(DumpEventsOfType(type, eventTypes.Length > 1 ? kind.Caption : "", handler));
            }
        }

        return text.ToString();
    }

    private static string DumpEventsOfType(string type, string caption, zt_EventHandler handler)
    {
        var text = new StringBuilder(caption.ToUpperInvariant());
        foreach (FieldInfo field in handler.GetFields())
        {
            if (!field.FieldType.Name.Contains(type) || field.GetValue(handler) is not zt_Event listed)
            {
                continue;
            }

            string lines = DumpEventListeners(listed, s_kinds[type].Invokers);
            if (lines.Length > 0)
            {
                text.Append($"\t\t{field.Name}\n{lines}\n");
            }
        }

        return text.ToString();
    }

    private static string DumpEventListeners(zt_Event listed, string[] invokers)
    {
        var text = new StringBuilder();
        foreach (string invoker in invokers)
        {
            string[] names = GetMethodNames(listed.GetInvoker(Array.IndexOf(listed.InvokerFieldNames, invoker)));
            text.Append($"\t\t\t\t{GetLabel(invoker)}:{(names.Length < 3 ? " " : "\n")}{DumpDelegateNames(names)}");
        }

        return text.ToString();
    }

    /// <summary>"StartConditions" is what <c>TryStart</c> asks, "StartCallbacks" what <c>Start</c> runs.</summary>
    private static string GetLabel(string invoker)
    {
        return invoker.EndsWith("Conditions", StringComparison.Ordinal)
            ? "Try" + invoker.Replace("Conditions", "")
            : invoker.Replace("Callbacks", "");
    }

    /// <summary>The default is left out, by an empty name in its place, as soon as anything else is bound.</summary>
    private static string[] GetMethodNames(Delegate? list)
    {
        Delegate[] operations = (list?.GetInvocationList() ?? []).Where(operation => operation.Method.Name[0] != '<').ToArray();
        string[] names = operations.Select(Describe).ToArray();
        if (names.Length > 1)
        {
            names[0] = "";
        }

        return names;
    }

    private static string Describe(Delegate operation)
    {
        return operation.Target is { } target ? $"({target}) {operation.Method.Name}" : operation.Method.Name;
    }

    private static string DumpDelegateNames(string[] names)
    {
        string indent = names.Length < 3 ? "" : new string('\t', 7);
        return string.Concat(names.Where(name => name.Length > 0).Select(name => indent + name + "\n"));
    }
}
