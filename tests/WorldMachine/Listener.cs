/*
 * Keeps each reported change as a pair of layer and step, in the order of the calls, until a test
 * clears the list.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.Tests;

/// <summary>Hears which steps a machine reaches.</summary>
internal sealed class Listener : Component, IStateChangeListener
{
    public List<(string Layer, string Step)> Steps { get; } = new();

    public static Entity Make() => new Entity("Listener").Add<Listener>().Entity;

    public void OnStateUpdated(StateMachine stateMachine, string layerName, string? stateName)
    {
        // A missing step name is kept as an empty string.
        Steps.Add((layerName, stateName ?? ""));
    }
}
