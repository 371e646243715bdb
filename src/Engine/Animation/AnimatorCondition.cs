/*
 * Turns a condition's text into a test of one slot in an animator's parameters: Parse looks the
 * slot up once, Holds compares its value, and UseUp, which AnimatorTransition calls only after all
 * its conditions hold, sets a trigger back to 0.
 */
using System;
using System.Globalization;

namespace Emberwold.Engine;

/// <summary>A test of one parameter: "Speed &gt; 0.1", "Stance = 2", "Fire", "!Run".</summary>
internal readonly record struct AnimatorCondition(int Parameter, char Test, float Value, bool IsTrigger)
{
    public static AnimatorCondition Parse(string text, AnimatorController controller)
    {
        int sign = text.AsSpan().IndexOfAny('<', '>', '=');
        if (sign < 0)
        {
            bool isNegated = text.StartsWith('!');
            int place = controller.FindParameter(text.TrimStart('!').Trim());
            // A bare name holds while its value isn't 0 and a negated one while it is 0: "Fire"
            // becomes '!' with 0, "!Run" becomes '=' with 0.
            return new AnimatorCondition(place, isNegated ? '=' : '!', 0f, controller.Kinds[place] == ParameterKind.Trigger);
        }

        // "Stance != 2" is found by its '=', so the '!' before it must be cut off the name, too.
        bool isDifferent = text[sign] == '=' && sign > 0 && text[sign - 1] == '!';
        if (!float.TryParse(text.AsSpan(sign + 1), CultureInfo.InvariantCulture, out float value))
        {
            throw new FormatException($"'{text}' is no condition.");
        }

        string name = text[..(isDifferent ? sign - 1 : sign)].Trim();
        return new AnimatorCondition(controller.FindParameter(name), isDifferent ? '!' : text[sign], value, false);
    }

    public bool Holds(float[] parameters)
    {
        float value = parameters[Parameter];
        return Test switch
        {
            '>' => value > Value,
            '<' => value < Value,
            '=' => value == Value,
            _ => value != Value,
        };
    }

    public void UseUp(float[] parameters)
    {
        if (IsTrigger)
        {
            parameters[Parameter] = 0f;
        }
    }
}
