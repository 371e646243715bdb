using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Draws codes, one for each key. They hold until a save is loaded; by then notes tell the new ones, too.</summary>
public sealed class CodesGenerator : Component
{
    /// <summary>No code has a 9.</summary>
    private const int Digits = 9;

    private static CodesGenerator? s_found;

    private readonly Dictionary<string, string> codes = new();

    /// <summary>Asks the generator of the game. Without one there is no code.</summary>
    public static string GetCode(string key, int length)
    {
        if (s_found == null)
        {
            s_found = Objects.FindFirst<CodesGenerator>();
        }

        return s_found == null ? "" : s_found.GetNumericCode(key, length);
    }

    /// <summary>The length only counts when the code is drawn.</summary>
    public string GetNumericCode(string key, int length)
    {
        if (!codes.TryGetValue(key, out string? code))
        {
            code = string.Create(length, 0, static (digits, _) =>
            {
                foreach (ref char digit in digits)
                {
                    digit = (char)('0' + Chance.Below(Digits));
                }
            });
            codes.Add(key, code);
        }

        return code;
    }

    protected override void OnStarted() => EventManager.Instance.OnLevelReloadStart += codes.Clear;

    protected override void OnRemoved() => EventManager.Instance.OnLevelReloadStart -= codes.Clear;
}
