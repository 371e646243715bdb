/*
 * Runs small machines written as text and checks what their conditions, sums and log actions make
 * of the variables. Run writes the text to a content file, loads it, clones the machine and
 * updates it once, which is enough to enter "start" and follow its transition. Each test then
 * reads the clone or the log, and Dispose deletes the clone.
 */
using System;
using Emberwold.Engine;
using Emberwold.WorldMachine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What conditions and actions make of two variables, written as in machine files.</summary>
public sealed class VariableTests : IDisposable
{
    private const string Folder = "_Emberwold/State machines/";

    private readonly TestContent _content = new();
    private readonly TestWorld _test = new();

    /// <summary>
    /// A decimal point makes a variable a float. An integer first can be compared with a float, but
    /// "is" with a float first and an integer second logs an error and counts as not equal, so "is
    /// not" holds.
    /// </summary>
    [Theory]
    [InlineData("3", "is", "3.0", true)]
    [InlineData("3.0", "is", "3", false, "Can't compare")]
    [InlineData("3.0", "is not", "3", true, "Can't compare")]
    [InlineData("0.3", "is", "0.3", true)]
    [InlineData("2", "<", "2.5", true)]
    [InlineData("2.5", ">", "2", true)]
    [InlineData("2", "<=", "2", true)]
    [InlineData("3", "<=", "2", false)]
    [InlineData("1", ">=", "2", false)]
    [InlineData("yes", "is", "no", false)]
    public void Variables_are_compared_as_their_classes_say(string a, string comparison, string b, bool holds, string? error = null)
    {
        StateMachine copy = Run($"variables\n    a: {a}\n    b: {b}\n\n== start\nif a {comparison} b -> met\n\n== met\n");
        Assert.Equal(holds, copy.GetStateMachineObject<ActionsLayer>()!.CurrentNode!.NodeName == "met");
        Check(error);
    }

    /// <summary>
    /// The sum is worked out with fractions and cut towards zero only when stored in an integer: 5
    /// - 2.7 gives 2.3, stored as 2, and -7 / 2 gives -3. If the operation fails, "c" keeps the
    /// value it began with, here 1.
    /// </summary>
    [Theory]
    [InlineData("5", "+", "2.7", "0", "7")]
    [InlineData("5", "-", "2.7", "0", "2")]
    [InlineData("5", "-", "2.5", "0.0", "2.5")]
    [InlineData("-7", "/", "2", "0", "-3")]
    [InlineData("7.0", "/", "2", "0.0", "3.5")]
    [InlineData("7", "/", "0", "1", "1", "by zero")]
    [InlineData("7", "+", "yes", "1", "1", "Can't perform operation")]
    [InlineData("16777217", "+", "0", "0", "16777216")]
    public void Sums_go_by_the_first_operand_and_fit_the_result(
        string first, string operation, string second, string result, string expected, string? error = null)
    {
        StateMachine copy = Run(
            $"variables\n    a: {first}\n    b: {second}\n    c: {result}\n\n== start\nc = a {operation} b\n");
        Variable outcome = copy.Find<Variable>(variable => variable.VariableName == "c")!;
        // Both branches become float, so one expected number serves integer and float results.
        Assert.Equal(float.Parse(expected, System.Globalization.CultureInfo.InvariantCulture), outcome is IntegerVariable
            ? ((IntegerVariable)outcome).IntegerValue : ((FloatVariable)outcome).FloatValue);
        Check(error);
    }

    [Theory]
    [InlineData("\"Berg is here\"", "Berg is here")]
    [InlineData("a", "2.5")]
    [InlineData("yes", "yes")]
    public void The_log_gets_what_a_variable_holds(string variable, string text)
    {
        // Has to listen before Run, because the log action already runs in the first update.
        using var log = new LogNotes(LogLevel.Info);
        Run($"variables\n    a: 2.5\n\n== start\nlog {variable}\n");
        Assert.Contains(text, log.Texts);
    }

    public void Dispose()
    {
        // Requires exactly one live machine, so a test here must call Run once; the loaded machine
        // it clones does not count as live.
        Assert.Single(StateMachine.Live).Delete();
        _test.Dispose();
        _content.Dispose();
    }

    private StateMachine Run(string text)
    {
        _content.Write(Folder + "Sum.machine", "machine Sum\n\nnot saved\n\n" + text);
        StateMachine copy = Assets.Load<StateMachine>(Folder + "Sum")!.Clone(null);
        copy.Update();
        return copy;
    }

    /// <summary>
    /// Expects exactly one error containing the given text; a row without such a text is judged by
    /// its result alone.
    /// </summary>
    private void Check(string? error)
    {
        if (error is not null)
        {
            Assert.Contains(error, Assert.Single(_test.TakeErrors()));
        }
    }
}
