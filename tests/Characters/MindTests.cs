/*
 * Puts behaviours into one character's idle slot and over it, and checks which is current
 * afterwards and in what order they ended. The constructor builds the character and runs a frame.
 * The steps of a case are carried out one by one on NotedStep behaviours, which GetStep makes on
 * first use and which add their letter to the shared Ended text when they end. A second test sends
 * the state of the mind through JSON and back.
 */
using System;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Which behaviour is current, who ends whom, and what locks.</summary>
public sealed class MindTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly BaseScript _mind;

    public MindTests()
    {
        TypeNames.AddAssembly(typeof(BaseScript).Assembly);
        UpdateManager.Init();
        new Entity("Register").Add<ControllerScript>();
        var person = new Entity("He");
        // He is inactive while he is put together, so that his mind has its custom types before it
        // is switched on.
        person.SetActive(false);
        person.Add<NavigationAgent>();
        person.Add<TargetScript>();
        _mind = person.Add<BaseScript>();
        _mind.myAIType = BaseScript.AIType.Custom;
        _mind.myIdleBehaviour = BaseScript.IdleBehaviour.Custom;
        person.SetActive(true);
        _test.Run();
    }

    /// <summary>
    /// Steps: a letter puts that behaviour into the idle slot, "+" over the slots, "!" there and locked, "-" has it end itself,
    /// and "." is a frame. What is left is the current one and what has ended, in order.
    /// </summary>
    [Theory]
    [InlineData("A", "A", "")]
    [InlineData("A B", "B", "A")]
    [InlineData("A +B", "B", "A")]
    [InlineData("A +B +C", "C", "AB")]
    [InlineData("A +B C", "C", "AB")]
    [InlineData("A !B +C", "B", "A")]
    [InlineData("A !B C", "B", "A")]
    [InlineData("A !B C -B .", "C", "AB")]
    [InlineData("A !B -A", "B", "AA")]
    [InlineData("A +B -B", "none", "AB")]
    [InlineData("A +B -B .", "A", "AB")]
    public void Slots_and_what_is_put_over_them(string steps, string current, string ended)
    {
        // The text is static and would still hold the letters of the case before.
        NotedStep.Ended = "";
        foreach (string step in steps.Split(' '))
        {
            if (step == ".")
            {
                // It takes a frame to bring the idle behaviour back: "A +B -B" leaves none, and
                // with "." after it A is current again.
                _test.Run();
                continue;
            }

            // The letter is last and the sign first; a bare "A" is both, and falls to the default
            // branch.
            NotedStep behaviour = GetStep(step[^1]);
            switch (step[0])
            {
                case '+':
                    _mind.SetOverrideBehaviour(behaviour, cantOverride: false);
                    break;
                case '!':
                    _mind.SetOverrideBehaviour(behaviour, cantOverride: true);
                    break;
                case '-':
                    // In "A !B -A" A ends twice, once when B displaces it and once here, and B
                    // stays current.
                    behaviour.KillBehaviour();
                    break;
                default:
                    _mind.SetIdleBehaviour(behaviour);
                    break;
            }
        }

        Assert.Equal(current, (_mind.currentBehaviour as NotedStep)?.Letter.ToString() ?? "none");
        Assert.Equal(ended, NotedStep.Ended);
    }

    [Fact]
    public void What_was_put_over_the_slots_is_saved_with_him()
    {
        _mind.runOnAlert = false;
        _mind.SetOverrideBehaviour(_mind.GetBehaviour<Patrol>(), cantOverride: true);
        object saved = SaveJson.ReadTyped<object>(SaveJson.WriteTyped(_mind.SaveInfo))!;
        // Behaviour and flag are undone before the restore, so what is asserted can come only from
        // the saved text.
        _mind.currentBehaviour!.KillBehaviour();
        _mind.runOnAlert = true;
        _mind.Restore(saved);
        Assert.True(_mind is { BehaviourName: "Patrol", canOverrideBehaviour: false, runOnAlert: false });

        // A name from a file is looked for among what he has.
        _mind.currentBehaviour!.KillBehaviour();
        _mind.Restore(new BaseScript.BaseScriptState { currentOverrideBehaviour = typeof(System.IO.File).FullName! });
        Assert.Equal("none", _mind.BehaviourName);
    }

    public void Dispose() => _test.Dispose();

    private NotedStep GetStep(char letter)
    {
        // There is one component per letter, so that "-A" ends the same A that was put in before.
        NotedStep? step = _mind.Entity.GetAll<NotedStep>().Find(step => step.Letter == letter);
        if (step is null)
        {
            step = _mind.Entity.Add<NotedStep>();
            step.Letter = letter;
            step.Initiate();
        }

        return step;
    }

    public sealed class NotedStep : CustomAIBehaviour
    {
        public static string Ended { get; set; } = "";

        public char Letter { get; set; }

        public override void OnEndBehaviour() => Ended += Letter;
    }
}
