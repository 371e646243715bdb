/*
 * Registers callbacks on targets under a name and checks which of them a send reaches. The generic
 * argument is part of the address, so one name can serve several signatures. Callbacks note their
 * calls in a shared list, which the tests clear between sends. Registrations live in static state
 * outside the test world, so Dispose has to remove them as well.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class TargetEventTests : IDisposable
{
    private const string Name = "Impact";

    private readonly TestWorld _test = new();
    private readonly List<string> _calls = new();
    private readonly Recorder _crate;

    public TargetEventTests()
    {
        // The crate has a parent so that upward sends have somewhere to go.
        _crate = new Entity("Crate", new Entity("Stack")).Add<Recorder>();
    }

    [Fact]
    public void Callbacks_of_several_types_share_a_name()
    {
        zt_TargetEvent<Vector3>.Register(_crate, Name, TakeVector);
        zt_TargetEvent<float>.Register(_crate, Name, TakeFloat);
        // Registering twice isn't merged: one send calls the method twice, and one Unregister
        // takes away one of the two.
        zt_TargetEvent<float>.Register(_crate, Name, TakeFloat);

        zt_TargetEvent<float>.Send(_crate, Name, 2f);
        zt_TargetEvent<Vector3>.Send(_crate, Name, Vector3.UnitX);
        Assert.Equal(["2", "2", "vector"], _calls);

        _calls.Clear();
        zt_TargetEvent<float>.Unregister(_crate, Name, TakeFloat);
        zt_TargetEvent<float>.Send(_crate, Name, 3f);
        Assert.Equal(["3"], _calls);
        // The cast picks the overload that drops everything registered on this very object. Passed
        // as a component, it would be treated by its transform, as in a later test.
        zt_TargetEvent.Unregister((object)_crate);
        zt_TargetEvent<float>.Send(_crate, Name, 3f);
        // The list wasn't cleared, so the single entry is still the 3 from before.
        Assert.Single(_calls);
    }

    [Fact]
    public void The_last_answer_counts_and_errors_stay_with_the_receiver()
    {
        // Without a receiver the default value of the result type comes back.
        Assert.Equal(0, zt_TargetEventReturn<int>.Send(_crate, Name));
        zt_TargetEventReturn<int>.Register(_crate, Name, One);
        zt_TargetEventReturn<int>.Register(_crate, Name, Two);
        Assert.Equal(2, zt_TargetEventReturn<int>.Send(_crate, Name));

        zt_TargetEventReturn<int>.Register(_crate, Name, Fail);
        // The exception doesn't reach the sender, who gets 0 although two callbacks with answers
        // are registered before it. The one error names the calling method, hence the nameof.
        Assert.Equal(0, zt_TargetEventReturn<int>.Send(_crate, Name, (TargetEventOptions)3));
        Assert.EndsWith(
            $"TargetEventTests:{nameof(The_last_answer_counts_and_errors_stay_with_the_receiver)}) qk_TargetEvent 'Impact_' has no receiver!",
            Assert.Single(_test.TakeErrors()));
    }

    /// <summary>Where the callback hangs and what is switched off, and whether a plain and an upward send arrive.</summary>
    [Theory]
    [InlineData("component", "", true, true)]
    [InlineData("component", "component", false, false)]
    [InlineData("component", "object", false, false)]
    [InlineData("transform", "object", false, true)]
    [InlineData("parent", "", false, true)]
    public void Targets_have_to_be_switched_on(string place, string off, bool plain, bool upwards)
    {
        object target = place switch
        {
            "component" => _crate,
            "transform" => _crate.Transform,
            _ => _crate.Transform.Parent!,
        };
        // Registered while the crate is still on; switching off afterwards doesn't unregister
        // anything, it only decides whether a send arrives.
        zt_TargetEvent<float>.Register(target, Name, TakeFloat);
        _crate.ComponentEnabled = off != "component";
        _crate.Entity.SetActive(off != "object");

        zt_TargetEvent<float>.Send(_crate, Name, 1f);
        // A plain send looks at the given object alone, so a callback on the transform or the
        // parent is missed. The upward one also finds those, and it does so for the transform even
        // when the object is off.
        Assert.Equal(plain, _calls.Count == 1);
        _calls.Clear();
        zt_TargetEvent<float>.SendUpwards(_crate, Name, 1f);
        Assert.Equal(upwards, _calls.Count == 1);
        zt_TargetEvent<float>.SendUpwards(_crate, Name, 1f, TargetEventOptions.IncludeInactive);
        // The list isn't cleared after the previous send. Including inactive targets adds one call
        // in every row, so the total is 2 where the upward send had arrived and 1 where it hadn't.
        Assert.Equal(upwards ? 2 : 1, _calls.Count);
    }

    [Fact]
    public void A_component_takes_its_callbacks_from_its_transform()
    {
        zt_TargetEvent.Register(_crate.Transform, Name, _crate.Count);
        zt_TargetEvent.Register(_crate.Transform, Name, _crate.Count);
        zt_TargetEvent.Register(_crate.Transform, Name, None);
        // What goes is decided by the receiver: both entries for the crate's own Count leave its
        // transform, while None belongs to the test object and stays.
        zt_TargetEvent.Unregister(_crate);

        zt_TargetEvent.Send(_crate.Transform, Name);
        Assert.Equal(0, _crate.Counted);
        Assert.Equal(["none"], _calls);
        Assert.Equal(
            "--- TARGET EVENT DUMP ---\n\n" + $"{_crate.Transform}:\n        \"Impact\" -> "
                + "Emberwold.Tests.TargetEventTests -> void None()\n",
            zt_TargetEventHandler.Dump());
    }

    [Fact]
    public void Only_declared_methods_can_be_registered()
    {
        using var log = new LogNotes();
        // A lambda is refused with a log entry, not an exception, and so is a null target.
        zt_TargetEvent.Register(_crate, Name, () => _calls.Add("never"));
        zt_TargetEvent.Register(null, Name, None);

        Assert.EndsWith("-> qk_TargetEvent.Register) Target events can only be registered to declared methods.", log.Texts[0]);
        Assert.EndsWith("-> qk_TargetEvent.Register) Target object is null.", log.Texts[1]);
    }

    public void Dispose()
    {
        // Otherwise the callbacks would outlive this test and hold on to its objects.
        zt_TargetEventHandler.UnregisterAll();
        _test.Dispose();
    }

    private static int One() => 1;

    private static int Two() => 2;

    private static int Fail() => throw new InvalidOperationException("broken");

    private void None() => _calls.Add("none");

    private void TakeFloat(float value) => _calls.Add($"{value}");

    private void TakeVector(Vector3 value) => _calls.Add("vector");
}
